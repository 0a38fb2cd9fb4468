/*
 * Lists an order's value, its fx fee and the total cost of closing, read from the ticket's store.
 * One formatter writes all the amounts, so they share the same currency treatment and precision.
 */
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useCfdTradeFxFee, useCfdTradeOrderValue, useCfdTradeTotalClosingCost } from '../ticket/cfdTradeStore';
import { cfdIndicativeClosingCostsFlyout } from './cfdIndicativeClosingCostsFlyout';
import { CfdOrderInfoFlyoutContentLayout, CfdOrderInfoFlyoutItem } from './orderInfo';

/** What it would cost to close again, beside what that is a cost of. */
export function CfdIndicativeClosingCostsFlyoutContent() {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  // Undefined and 0 both drop the fee's row, so an order without a fee shows two rows.
  const fxFee = useCfdTradeFxFee();
  const value = useCfdTradeOrderValue();
  const cost = useCfdTradeTotalClosingCost();
  // Value and total are compared with undefined, not tested for truth: a real 0 is formatted as an
  // amount, while an unknown one reaches its row without text.
  return (
    <CfdOrderInfoFlyoutContentLayout
      footerFinePrint={translate('cfd-order-details-flyout.closing-costs-are-estimates')}
      onClosePress={cfdIndicativeClosingCostsFlyout.closeAll}
    >
      <CfdOrderInfoFlyoutItem keyText={translate('UIControls.value')} valueText={value === undefined ? undefined : format(value)} />
      {!!fxFee && <CfdOrderInfoFlyoutItem keyText={translate('cfd.result-breakdown.fx-fee.title')} valueText={format(fxFee)} />}
      <CfdOrderInfoFlyoutItem
        keyText={translate('label.indicative-closing-costs')}
        valueText={cost === undefined ? undefined : format(cost)}
        testID="cfd-indicative-closing-costs-total"
      />
    </CfdOrderInfoFlyoutContentLayout>
  );
}
