import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';

const columns = [
  ['history.column.name', 5, undefined],
  ['history.column.what', 5, undefined],
  ['history.result', 2, 'right'],
  ['history.column.amount', 3, 'right'],
] as const;

/** Over rows that are drawn as a table. */
export function HistoryTableHead() {
  const t = useTranslate();
  const { text2 } = useColors();
  return (
    <CoreView flexDirection="row" gap={12} paddingHorizontal={20} paddingVertical={6} aria-hidden>
      {columns.map(([key, flex, textAlign], index) => (
        // The first stands over the pictures, too.
        <CoreView key={key} flex={flex} marginRight={index === 0 ? -44 : 0} paddingRight={index === 0 ? 44 : 0}>
          <CoreText.Caption color={text2} textAlign={textAlign}>
            {t(key)}
          </CoreText.Caption>
        </CoreView>
      ))}
    </CoreView>
  );
}
