import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { round } from '@/core/util/rounding';
import { cfdIndicativeClosingCostsFlyout } from '../cfdIndicativeClosingCostsFlyout';
import { useCfdTradeFxFee, useCfdTradeTotalClosingCost } from '../ticket/cfdTradeStore';
import { CfdOrderInfoFlyoutContentLayout, CfdOrderInfoFlyoutItem } from './orderInfo';

/** Closing costs the spread, and a fee where the result is converted. */
export function CfdIndicativeClosingCostsFlyoutContent() {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const total = useCfdTradeTotalClosingCost() ?? 0;
  const fxFee = useCfdTradeFxFee();
  return (
    <CfdOrderInfoFlyoutContentLayout
      footerFinePrint={translate('cfd-order-details-flyout.closing-costs-are-estimates')}
      onClosePress={cfdIndicativeClosingCostsFlyout.closeAll}
    >
      {!!fxFee && (
        <>
          <CfdOrderInfoFlyoutItem keyText={translate('cfd-trade.fact.spread')} valueText={format(round(total - fxFee, 2))} />
          <CfdOrderInfoFlyoutItem keyText={translate('cfd.result-breakdown.fx-fee.title')} valueText={format(fxFee)} />
        </>
      )}
      <CfdOrderInfoFlyoutItem
        keyText={translate('label.indicative-closing-costs')}
        valueText={format(total)}
        testID="cfd-indicative-closing-costs-total"
      />
    </CfdOrderInfoFlyoutContentLayout>
  );
}
