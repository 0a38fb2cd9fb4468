import { useReduxState } from '@/core/centralStore/centralStore';
import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { selectPieInvestWithdraw } from './pieInvestWithdrawSlice';

/** What the pie's own cash pays of the amount. */
export function PieCashItem() {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const formatPercent = usePercentFormatter('max-precision', 2);
  const state = useReduxState(selectPieInvestWithdraw);
  if (!state.open || !state.usedPieCash) return null;
  const { change, percent } = state.usedPieCash;
  return (
    <CoreRow justifyContent="space-between" gap={12} minHeight={50} paddingHorizontal={20}>
      <CoreText.ContentLight flexShrink={1}>{translate('AutoInvest.addTakeOutFunds.pieCash')}</CoreText.ContentLight>
      <CoreText.ContentTitle plain monospacedDigits numberOfLines={1} testID="pie-cash-item">
        {`${format(change)} (${formatPercent(percent)})`}
      </CoreText.ContentTitle>
    </CoreRow>
  );
}
