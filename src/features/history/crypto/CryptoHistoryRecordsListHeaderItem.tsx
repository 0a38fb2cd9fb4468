/*
 * Draws one line of the summary, with the description on the left and the amount in its own
 * currency on the right. An amount of null shows as '-', which keeps it apart from a real zero.
 */
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import type { Palette } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import type { HistorySummaryRow } from '../historyRecords';
import { HistoryText } from '../records/HistoryText';

export function CryptoHistoryRecordsListHeaderItem({ data: { description, value }, testID }: { data: HistorySummaryRow; testID?: string }) {
  const colors = useColors();
  // Called even when the amount is null, because hooks must run on every render. 'exceptZero' is a
  // sign display of `Intl.NumberFormat`: a sign on amounts above and below zero, none on zero.
  const format = useCurrencyFormatter('precision-2', value.currency, 'exceptZero');
  return (
    <CoreRow gap={12} paddingVertical={6} testID={testID}>
      <HistoryText text={description} Text={CoreText.Caption} lineHeight="compact" flex={1} />
      <ValueText
        Text={CoreText.DescriptionRegular}
        lineHeight="compact"
        monospacedDigits
        textAlign="right"
        // One that this version doesn't have is as if there were none.
        color={colors[(value.color ?? 'text1') as keyof Palette] ?? colors.text1}
      >
        {value.amount === null ? '-' : format(value.amount)}
      </ValueText>
    </CoreRow>
  );
}
