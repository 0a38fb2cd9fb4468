import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Widget } from '@/core/ui/Widget';
import { Dash } from '@/core/util/symbols';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { useGetSippContributions } from '@/features/payments/sippContributions';
import { isTradingTypeIsa, useAccountTradingType } from '@/store/customer/customer';
import { isaAllowanceWidgetFlyout, sippContributionsFlyout } from './isa/wrapperFlyouts';

// What an ISA and a pension show on home

/** What may still be paid into this one. */
export function IsaAllowanceWidget({ forceLoading }: { forceLoading: boolean }) {
  const tradingType = useAccountTradingType();
  const format = useAccountCurrencyFormatter('precision-2');
  const { data: allowance, error, isLoadingWithNoData, refresh } = useGetIsaAllowance({});
  const left = isTradingTypeIsa(tradingType) ? allowance?.totalAccountRemaining[tradingType as 'ISA'] : undefined;
  return (
    <Widget.KeyValueTile
      title={useTranslate()('isa.allowance-left')}
      description={left === undefined ? Dash : format(left)}
      loading={forceLoading || isLoadingWithNoData}
      failed={error !== null && !allowance}
      onRetry={refresh}
      onPress={isaAllowanceWidgetFlyout.useOpen()}
      testID="isa-allowance-tile-widget"
    />
  );
}

export function SippContributedWidget({ forceLoading }: { forceLoading: boolean }) {
  const format = useAccountCurrencyFormatter('precision-2');
  const { data: contributions, error, isLoadingWithNoData, refresh } = useGetSippContributions({});
  return (
    <Widget.KeyValueTile
      title={useTranslate()('label.contributed')}
      description={contributions ? format(contributions.depositedAmount) : ''}
      loading={forceLoading || isLoadingWithNoData}
      failed={error !== null && !contributions}
      onRetry={refresh}
      onPress={sippContributionsFlyout.useOpen()}
      testID="sipp-contributed-tile-widget"
    />
  );
}
