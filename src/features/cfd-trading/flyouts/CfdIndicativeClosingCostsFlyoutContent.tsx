/*
 * Lists an order's value, its fx fee and the total cost of closing, read from the ticket's store
 * and written by one account-currency formatter. A value or total that the store doesn't have is
 * shown as an amount of zero.
 */
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { cfdIndicativeClosingCostsFlyout } from '../cfdIndicativeClosingCostsFlyout';
import { useCfdTradeFxFee, useCfdTradeOrderValue, useCfdTradeTotalClosingCost } from '../ticket/cfdTradeStore';
import { CfdOrderInfoFlyoutContentLayout, CfdOrderInfoFlyoutItem } from './orderInfo';

/** What it would cost to close again, beside what that is a cost of. */
export function CfdIndicativeClosingCostsFlyoutContent() {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const fxFee = useCfdTradeFxFee();
  // Both hooks inside the JSX run on each render and must stay outside any condition. The fee is
  // read above because its row is conditional: a fee of 0 or undefined drops the row.
  return (
    <CfdOrderInfoFlyoutContentLayout
      footerFinePrint={translate('cfd-order-details-flyout.closing-costs-are-estimates')}
      onClosePress={cfdIndicativeClosingCostsFlyout.closeAll}
    >
      <CfdOrderInfoFlyoutItem keyText={translate('UIControls.value')} valueText={format(useCfdTradeOrderValue() ?? 0)} />
      {!!fxFee && <CfdOrderInfoFlyoutItem keyText={translate('cfd.result-breakdown.fx-fee.title')} valueText={format(fxFee)} />}
      <CfdOrderInfoFlyoutItem
        keyText={translate('label.indicative-closing-costs')}
        valueText={format(useCfdTradeTotalClosingCost() ?? 0)}
        testID="cfd-indicative-closing-costs-total"
      />
    </CfdOrderInfoFlyoutContentLayout>
  );
}
