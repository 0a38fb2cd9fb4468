/*
 * Introduces the pension in a flyout: it looks up the interest rate and the currency fee, hands
 * them to the feature list as text, and closes with true when the customer continues.
 */
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { CoreView } from '@/core/ui/CoreView';
import { useFxFee } from '@/features/wallets/useFxFee';
import { useGetInterestRatesV3 } from '@/features/wallets/useGetInterestRatesV3';
import { SippFeatureList } from './SippFeatureList';

export function SippIntroFlyoutContent({ close }: FlyoutContentProps<{}, boolean>) {
  const translate = useTranslate();
  const format = useNumberFormatter('max-precision', 2);
  const rates = useGetInterestRatesV3({ query: { dealer: 'KORAUK', tradingType: 'SIPP' } }).data;
  // Undefined until the rates are there, or if none is for GBP. A rate of 0 is kept apart from
  // that and is formatted.
  const rate = rates?.find(({ currency }) => currency === 'GBP')?.higherPercentage;
  // The fee loses its percent sign and the space before it, so "0.15 %" becomes "0.15". A truthy
  // result of refuseUnreadPress keeps the flyout open.
  return (
    <CoreView paddingHorizontal={20}>
      <SippFeatureList
        aerPercent={rate === undefined ? undefined : format(rate)}
        fxFeePercent={useFxFee().replace(/\s*%/, '')}
        marginVertical={10}
      />
      <FlyoutActions primaryButton={{ text: translate('UIControls.continue'), onPress: () => refuseUnreadPress() || close(true) }} />
    </CoreView>
  );
}
