import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import type { HistorySummaryRow } from '../historyRecords';
import { HistoryText } from '../records/HistoryText';

/** What all records of a kind come to. */
export function EquityHistoryRecordsListHeaderItem({ data: { description, value } }: { data: HistorySummaryRow }) {
  const format = useCurrencyFormatter('precision-2', value.currency, 'always');
  const amount = value.amount ?? 0;
  return (
    <CoreRow gap={12} paddingVertical={8}>
      <HistoryText text={description} lineHeight="compact" flex={1} />
      <ValueText
        Text={CoreText.ContentTitle}
        lineHeight="compact"
        monospacedDigits
        textAlign="right"
        color={getThemeColorNameForNumber(amount, 2, 'text2')}
        testID="history-summary-amount"
      >
        {value.amount === null ? '-' : format(amount)}
      </ValueText>
    </CoreRow>
  );
}

export const SummaryRowPlaceholder = () => (
  <CoreRow justifyContent="space-between" height={40} testID="history-summary-placeholder">
    <Skeleton.Wurst width={150} height={16} />
    <Skeleton.Wurst width={84} height={16} />
  </CoreRow>
);
