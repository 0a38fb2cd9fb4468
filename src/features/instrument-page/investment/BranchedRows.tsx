import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import type { Paint } from '@/core/ui/palettes';
import { EquityInstrumentInvestmentLinesIndent } from './EquityInstrumentInvestmentLinesIndent';

type Row = { keyText: string | undefined; valueText: string; valueColor?: Paint };

const ROW_HEIGHT = 40;

/** A figure, and under it what it is made of. */
export function BranchedRows({ total, parts }: { total: Row; parts: readonly Row[] }) {
  return (
    <CoreView paddingHorizontal={20} paddingBottom={20}>
      <KeyValueItem.HorizontalV2 {...total} />
      <CoreView flexDirection="row" gap={10}>
        <EquityInstrumentInvestmentLinesIndent linesCount={parts.length} lineHeight={ROW_HEIGHT} width={16} marginLeft={6} />
        <CoreView flex={1}>
          {parts.map((part) => (
            <KeyValueItem.HorizontalV2 key={part.keyText} {...part} />
          ))}
        </CoreView>
      </CoreView>
    </CoreView>
  );
}
