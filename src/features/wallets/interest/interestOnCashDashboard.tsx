/*
 * Keeps the dashboard's selected currency in a context and works out the currencies in which the
 * account can earn interest. Components that read or select the currency have to be inside the
 * provider. The list depends on two loads in a row, first the wallets of an eligible customer and
 * then the config, whose states are joined into one for the caller.
 */
import { type ReactNode, createContext, useContext, useEffect, useMemo, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { joinNeeds } from '@/core/api/joinNeeds';
import { getReduxState, useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { fetchWalletsLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useEventCallback } from '@/core/util/hooks';
import { useAccountCurrencyCode, useAccountTradingType } from '@/store/customer/customer';
import { useGetInterestConfig } from '../interestEndpoints';
import { useSortedCurrencies } from '../walletHooks';
import { getWalletTotalBalance } from '../wallets';
import { getAreWalletsFetched, getIsEligibleForWallets, getWallet, getWalletsError } from '../walletsSlice';
import { interestOnCashSlice } from './interestOnCashSlice';

type Dashboard = { selectedCurrency: string | undefined; selectCurrency: (code: string) => void };

const InterestOnCashContext = createContext<Dashboard | null>(null);

export function InterestOnCashDashboardProvider({ children }: { children: ReactNode }) {
  const [selectedCurrency, selectCurrency] = useState<string>();
  // A new object at each render would make every reader of the context render again. The setter
  // keeps its identity, so it needn't be a dependency.
  const value = useMemo(() => ({ selectedCurrency, selectCurrency }), [selectedCurrency]);
  return <InterestOnCashContext value={value}>{children}</InterestOnCashContext>;
}

export function useInterestOnCashContext(): Dashboard {
  const dashboard = useContext(InterestOnCashContext);
  // The context's default is null, so a component outside the provider fails here at once instead
  // of selecting to no effect.
  if (!dashboard) throw new Error('useInterestOnCashContext must be used within a ContextProvider');
  return dashboard;
}

export function useSelectInterestOnCashDashboardCurrency(): (code: string) => void {
  const { selectCurrency } = useInterestOnCashContext();
  return useEventCallback((currency: string) => {
    selectCurrency(currency);
    // Reads the store at the moment of selection instead of subscribing, so a changed balance
    // doesn't render the caller again.
    const wallet = getReduxState((state: Parameters<typeof getWallet>[0]) => getWallet(state, currency));
    AmplitudeLogger.logEvent('interest-on-cash-overview-loaded', { currency, walletBalance: wallet && getWalletTotalBalance(wallet) });
  });
}

/** In which the account can earn interest. The rest tells of all that has to be known for it: the wallets, and then what earns interest. */
export function useInterestOnCashCurrencies() {
  const isEligible = useReduxState(getIsEligibleForWallets);
  const seed = useReduxAction(interestOnCashSlice.actions.seedWallets);
  // Seeds on mounting, and again if the customer becomes eligible later.
  useEffect(() => {
    if (isEligible) seed();
  }, [isEligible, seed]);
  const hasWallets = useReduxState(getAreWalletsFetched);
  const error = useReduxState(getWalletsError);
  const isLoading = useReduxState(selectIsLoading(fetchWalletsLoader));
  // Only an eligible customer has to wait for wallets; for others the config is asked for straight
  // away.
  const isMissing = isEligible && !hasWallets;
  const config = useGetInterestConfig(isMissing ? null : {});
  // Gives the wallets the shape of a query, so both can be joined. `|| null` turns a false into
  // null, the sign that the data isn't there, and `refresh` seeds the wallets again.
  const needs = joinNeeds({ data: !isMissing || null, error, isLoading, isLoadingWithNoData: error === null, refresh: seed }, config);
  const tradingType = useAccountTradingType();
  const currency = useAccountCurrencyCode();
  const listed = config.data?.currencies ?? [];
  // Lets the account's own currency stand in for an empty list. CFD and ISA accounts get it even
  // before the config arrives: an ISA account in GBP starts with GBP, and a config naming USD and
  // EUR then replaces it.
  const hasOwnOnly = tradingType === 'CFD' || tradingType === 'ISA' || (isEligible && config.data !== null);
  const currencies = useSortedCurrencies(listed.length === 0 && currency && hasOwnOnly ? [currency] : listed, {
    prioritizeNegativeWallets: false,
    sortByPot: 'all',
  });
  return { currencies, ...needs };
}
