import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { HistoryColumns } from './HistoryRecordRow';

const columns = [
  ['history.column.name', HistoryColumns.name, undefined],
  ['history.column.what', HistoryColumns.what, undefined],
  ['history.result', HistoryColumns.result, 'right'],
  ['history.column.amount', HistoryColumns.amount, 'right'],
] as const;

/** Over rows that are drawn as a table. */
export function HistoryTableHead() {
  const t = useTranslate();
  return (
    <CoreView flexDirection="row" gap={12} paddingHorizontal={20} paddingVertical={6} aria-hidden>
      <CoreView width={32} />
      {columns.map(([key, flex, textAlign], index) => (
        // The first stands over the pictures, too.
        <CoreView key={key} flex={flex}>
          <CoreText.Caption color="text2" textAlign={textAlign} marginLeft={index === 0 ? -44 : undefined}>
            {t(key)}
          </CoreText.Caption>
        </CoreView>
      ))}
    </CoreView>
  );
}
