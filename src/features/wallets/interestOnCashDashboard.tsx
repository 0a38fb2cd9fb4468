/*
 * Shares the currency selected on the interest dashboard among its components and works out which
 * currencies there are to select from. The provider holds the selection, one hook reads it, and
 * another sets it and logs the balance of the wallet concerned. The list of currencies follows its
 * own path: an eligible account seeds its wallets, and once these are fetched the configuration is
 * asked for its currencies.
 */
import { type ReactNode, createContext, useContext, useEffect, useMemo, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState, useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useEventCallback } from '@/core/util/hooks';
import { useAccountCurrencyCode, useAccountTradingType } from '@/store/customer/customer';
import { useGetInterestConfig } from './interestEndpoints';
import { interestOnCashSlice } from './interestOnCashSlice';
import { useSortedCurrencies } from './walletHooks';
import { getWalletTotalBalance } from './wallets';
import { getAreWalletsFetched, getIsEligibleForWallets, getWallet } from './walletsSlice';

type Dashboard = { selectedCurrency: string | undefined; selectCurrency: (code: string) => void };

const InterestOnCashContext = createContext<Dashboard | null>(null);

export function InterestOnCashDashboardProvider({ children }: { children: ReactNode }) {
  const [selectedCurrency, selectCurrency] = useState<string>();
  // Without the memo each render of the provider would make a new object and render all users of
  // the context again, even with the same currency selected.
  const value = useMemo(() => ({ selectedCurrency, selectCurrency }), [selectedCurrency]);
  return <InterestOnCashContext value={value}>{children}</InterestOnCashContext>;
}

export function useInterestOnCashContext(): Dashboard {
  // The null default reveals a missing provider. An undefined selectedCurrency is different: it
  // just means that nothing has been selected yet.
  const dashboard = useContext(InterestOnCashContext);
  if (!dashboard) throw new Error('useInterestOnCashContext must be used within a ContextProvider');
  return dashboard;
}

export function useSelectInterestOnCashDashboardCurrency(): (code: string) => void {
  const { selectCurrency } = useInterestOnCashContext();
  return useEventCallback((currency: string) => {
    selectCurrency(currency);
    // Reads the store once at the moment of selection, so later changes of balance don't render
    // the caller again. The event is logged even if there is no such wallet, then without a
    // balance.
    const wallet = getReduxState((state: Parameters<typeof getWallet>[0]) => getWallet(state, currency));
    AmplitudeLogger.logEvent('interest-on-cash-overview-loaded', { currency, walletBalance: wallet && getWalletTotalBalance(wallet) });
  });
}

/** In which the account can earn interest; none before its wallets are there. */
export function useInterestOnCashCurrencies() {
  const isEligible = useReduxState(getIsEligibleForWallets);
  const seed = useReduxAction(interestOnCashSlice.actions.seedWallets);
  useEffect(() => {
    if (isEligible) seed();
  }, [isEligible, seed]);
  const hasWallets = useReduxState(getAreWalletsFetched);
  const { data, refresh, error, isLoading, isLoadingWithNoData } = useGetInterestConfig(hasWallets ? {} : null);
  const tradingType = useAccountTradingType();
  const currency = useAccountCurrencyCode();
  // Stands in until the configuration is there: an ISA in GBP gives ['GBP'], an EQUITY account
  // gives []. An empty list from the service is kept as it is, because ?? only replaces a missing
  // one.
  const ownCurrency = currency && (tradingType === 'CFD' || tradingType === 'ISA') ? [currency] : [];
  const currencies = useSortedCurrencies(data?.currencies ?? ownCurrency, { prioritizeNegativeWallets: false, sortByPot: 'all' });
  return { currencies, refresh, error, isLoading, isLoadingWithNoData };
}
