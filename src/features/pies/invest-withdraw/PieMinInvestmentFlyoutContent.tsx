/*
 * Shows a short explanation and, once the pie's limits are known, two rows with the smallest
 * amounts in the account's currency. The pie's minimum is worked out from the slices passed in,
 * while the minimum per instrument comes ready-made from whoever opens the flyout.
 */
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { usePieMinInvestmentFromSlices } from '../pieInvestmentLimits';
import type { PieMinInvestmentFlyoutParams } from '../pieMinInvestmentFlyout';

export function PieMinInvestmentFlyoutContent({
  descriptionKey,
  minInstrumentBuy,
  pieSlices,
}: FlyoutContentProps<PieMinInvestmentFlyoutParams>) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('monetary-precision');
  // Both rows wait for this, even the instrument's minimum that is already at hand, so they appear
  // together; until then, or without data, only the description stands there.
  const { data: limits } = usePieMinInvestmentFromSlices(pieSlices);
  return (
    <CoreView paddingHorizontal={20} paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <CoreText.ContentLight marginBottom={10}>{translate(descriptionKey)}</CoreText.ContentLight>
      {limits && (
        <>
          <KeyValueItem.HorizontalV2 keyText={translate('AutoInvest.minInvestment.pie')} valueText={format(limits.min)} />
          <KeyValueItem.HorizontalV2 keyText={translate('AutoInvest.minInvestment.instrument')} valueText={format(minInstrumentBuy)} />
        </>
      )}
    </CoreView>
  );
}
