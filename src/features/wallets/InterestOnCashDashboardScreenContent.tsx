import { useCallback, useEffect, useState } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { fetchWalletsLoader, interestOnCashFetchPaymentsLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useExecuteOnInterval } from '@/core/layout/useExecuteOnInterval';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { isToday } from '@/core/util/calendarDate';
import { useValueDidUpdate } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import {
  InterestOnCashDashboardProvider,
  useInterestOnCashContext,
  useInterestOnCashCurrencies,
  useSelectInterestOnCashDashboardCurrency,
} from './interest/interestOnCashDashboard';
import { InterestOnCashOverviewTab } from './interest/InterestOnCashOverviewTab';
import { InterestOnCashPaymentsTab } from './interest/InterestOnCashPaymentsTab';
import { selectInterestPayments, selectIsDashboardOpen, interestOnCashSlice } from './interest/interestOnCashSlice';
import { useGetInterestConfig } from './interestEndpoints';
import type { InterestOnCashDashboardParams } from './interestOnCashScreens';
import { getAreWalletsFetched, getIsEligibleForWallets, getWalletsError, walletsSlice } from './walletsSlice';

/** Also a main tab of accounts that hold nothing but cash. */
export const InterestOnCashDashboardScreenContent = ({ targetCurrency }: Partial<InterestOnCashDashboardParams>) => (
  <InterestOnCashDashboardProvider>
    <Dashboard targetCurrency={targetCurrency} />
  </InterestOnCashDashboardProvider>
);

/** The one that was asked for, where there is interest in it; accounts without wallets have only their own. */
function useInitialCurrency(targetCurrency: string | undefined): void {
  const hasWallets = useReduxState(getIsEligibleForWallets);
  const accountCurrency = useAccountCurrencyCode();
  const { currencies } = useInterestOnCashCurrencies();
  const seed = useReduxAction(walletsSlice.actions.seedWallets);
  const isSeeding = useReduxState(selectIsLoading(fetchWalletsLoader));
  const error = useReduxState(getWalletsError);
  const areFetched = useReduxState(getAreWalletsFetched);
  useFetchAgain(hasWallets && !areFetched && error !== null && !isSeeding, () => seed({ loader: fetchWalletsLoader }));
  const { selectedCurrency } = useInterestOnCashContext();
  const select = useSelectInterestOnCashDashboardCurrency();
  const initial = !hasWallets ? accountCurrency : (currencies.find((code) => code === targetCurrency) ?? currencies[0]);
  useEffect(() => {
    if (!selectedCurrency && initial) select(initial);
  }, [selectedCurrency, initial, select]);
}

const tabs = ['overview', 'payments'] as const;

function Dashboard({ targetCurrency }: { targetCurrency?: string }) {
  const t = useTranslate();
  const [tab, setTab] = useState<(typeof tabs)[number]>('overview');
  const fetchPayments = useReduxAction(interestOnCashSlice.actions.fetchPayments);
  const close = useReduxAction(interestOnCashSlice.actions.closed);
  useInitialCurrency(targetCurrency);
  const refreshPayments = useCallback(() => fetchPayments({ isRefreshing: true }), [fetchPayments]);
  useEffect(() => {
    refreshPayments();
    // It may have been switched on another device.
    useGetInterestConfig.invalidate({});
    return () => close();
  }, [refreshPayments, close]);
  // Another dashboard above this one has taken the payments along as it closed.
  const isOpen = useReduxState(selectIsDashboardOpen);
  useValueDidUpdate(isOpen, () => void (isOpen || refreshPayments()));
  const { info, hasFetchFailed } = useReduxState(selectInterestPayments);
  const isLoading = useReduxState(selectIsLoading(interestOnCashFetchPaymentsLoader));
  useFetchAgain(hasFetchFailed && !info && !isLoading, refreshPayments);
  // A main tab stays for days.
  useExecuteOnInterval(Time.HOUR, () => {
    const newest = info?.transactions[0];
    if (!newest || !isToday(newest.executionDate)) refreshPayments();
  });
  return (
    <CoreView flex={1}>
      <TavoSegmentedControl
        segments={tabs.map((id) => ({ id, value: t(`interest-on-cash.tab.${id}`) }))}
        selectedSegmentId={tab}
        onValueChanged={setTab}
        style={{ marginHorizontal: DefaultScrollViewPadding, marginVertical: 10 }}
      />
      {tab === 'overview' ? <InterestOnCashOverviewTab /> : <InterestOnCashPaymentsTab />}
    </CoreView>
  );
}
