import { useEffect, useState } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import {
  InterestOnCashDashboardProvider,
  useInterestOnCashContext,
  useInterestOnCashCurrencies,
  useSelectInterestOnCashDashboardCurrency,
} from './interestOnCashDashboard';
import type { InterestOnCashDashboardParams } from './interestOnCashScreens';
import { interestOnCashSlice } from './interestOnCashSlice';
import { InterestOnCashOverviewTab } from './overview/InterestOnCashOverviewTab';
import { InterestOnCashPaymentsTab } from './payments/InterestOnCashPaymentsTab';
import { getIsEligibleForWallets } from './walletsSlice';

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
  useEffect(() => {
    fetchPayments({ isRefreshing: true });
    return () => close();
  }, [fetchPayments, close]);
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
