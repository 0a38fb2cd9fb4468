import type { TradingType } from '@/core/schemas/accountKinds';
import { useAccountTradingDataFailedWithNoData, useAccountTradingDataHasData } from '@/store/account/accountTradingData';
import { useCashTotal } from '@/store/account/cash';
import { useAccountTradingType, useAccountType, useIsAccountReadyToTrade } from '@/store/customer/customer';
import { useGetAccountProgress } from '@/store/onboarding/accountProgress';

export const widgetGroups = ['account-progress', 'account-value', 'account-breakdown', 'plugs', 'support-chat', 'withdrawals'] as const;
export type WidgetGroupId = (typeof widgetGroups)[number];

type Account = { tradingType: TradingType | undefined; hasSteps: boolean; hasMoney: boolean };

/** In their order, without those that the account has no use for. */
export const getWidgetGroupIds = ({ tradingType, hasSteps, hasMoney }: Account): WidgetGroupId[] =>
  widgetGroups.filter((id) => {
    if (id === 'account-progress') return hasSteps;
    // Who is still setting up sees what to do next, and no row of zeros.
    if (id === 'account-value') return !hasSteps || hasMoney;
    if (id === 'account-breakdown') return (!hasSteps || hasMoney) && tradingType !== 'CASH_ISA';
    return true;
  });

function useHasSteps(): boolean {
  const isReadyToTrade = useIsAccountReadyToTrade();
  return useAccountType() === 'LIVE' && !isReadyToTrade;
}

export const useWidgetGroupIds = (): WidgetGroupId[] => {
  const hasMoney = !!useCashTotal();
  return getWidgetGroupIds({ tradingType: useAccountTradingType(), hasSteps: useHasSteps(), hasMoney });
};

/** A failure counts too: widgets have their own way to say it. */
export function useIsHomeWidgetsBaseInfoLoaded(): boolean {
  const hasSteps = useHasSteps();
  const { data: progress, error } = useGetAccountProgress(hasSteps ? {} : null);
  const hasData = useAccountTradingDataHasData();
  const hasFailed = useAccountTradingDataFailedWithNoData();
  return (hasData || hasFailed) && (!hasSteps || progress !== null || error !== null);
}
