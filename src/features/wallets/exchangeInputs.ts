import { useCallback, useEffect, useRef } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { fetchWalletsLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { BigPhoneWidthThreshold, SmallPhoneWidthThreshold } from '@/core/layout/windowThresholds';
import type { PotType, WalletsByCurrency } from '@/core/schemas/wallets';
import type { ScalingThresholds } from '@/core/ui/scaleFontSize';
import type { ExchangeFundsParams } from './exchangeFundsScreen';
import { useJoinWalletsRoom, useSortedWalletCurrencies } from './walletHooks';
import { getWalletBalance } from './wallets';
import { getHasAllWallets, getWalletsByCurrency, getWalletsError, walletsSlice } from './walletsSlice';

type Wallets = { currencies: readonly string[]; wallets: WalletsByCurrency };

/** The wallets, now and from then on. `onReady` is called once, when they are first there. */
export function useCurrencyConvertWallets(pot: PotType, onReady: (wallets: Wallets) => void) {
  const dispatchFetch = useReduxAction(walletsSlice.actions.fetchWallets);
  const fetch = useCallback(
    (shouldShowError = true) => dispatchFetch({ shouldFetchInterestRates: true, shouldShowError }),
    [dispatchFetch],
  );
  useEffect(() => void fetch(), [fetch]);
  const isLoading = useReduxState(selectIsLoading(fetchWalletsLoader));
  const error = useReduxState(getWalletsError);
  const currencies = useSortedWalletCurrencies([], { prioritizeNegativeWallets: true, sortByPot: pot });
  const wallets = useReduxState(getWalletsByCurrency);
  const hasAll = useReduxState(getHasAllWallets);
  // After a payment the wallet of its currency may be known before the others.
  const isKnown = currencies.length > 1 || (currencies.length === 1 && hasAll);
  useJoinWalletsRoom({ disabled: !isKnown });
  const isTold = useRef(false);
  useEffect(() => {
    if (isTold.current || !isKnown) return;
    isTold.current = true;
    onReady({ currencies, wallets });
  });
  const getWalletValue = (code: string | undefined) => {
    const wallet = wallets[code ?? ''];
    return wallet ? getWalletBalance(wallet, pot) : 0;
  };
  /** Only while they are missing. */
  const retry = error && !isKnown ? { execute: () => fetch(), isLoading } : undefined;
  useFetchAgain(retry !== undefined && !isLoading, () => fetch(false));
  return { currencies, wallets, getWalletValue, retry };
}

/** The wallet that the customer came from, and on the other side the one that most needs it, or can best do without. */
export function chooseCurrencies(
  { currencies, wallets }: Wallets,
  { potType, currencyCode, toAmount, isCurrencyCodeToCurrency = toAmount !== undefined }: Omit<ExchangeFundsParams, 'sourceUI'>,
): { fromCurrency?: string; toCurrency?: string } {
  const getValue = (code: string) =>
    getWalletBalance(wallets[code]?.converted ?? wallets[code] ?? { investPot: 0, spendingPot: 0 }, potType);
  const findRichest = (except?: string) => currencies.filter((code) => code !== except).toSorted((a, b) => getValue(b) - getValue(a))[0];
  // Nobody sells what they don't have.
  if (currencyCode && (isCurrencyCodeToCurrency || getValue(currencyCode) <= 0))
    return { fromCurrency: findRichest(currencyCode), toCurrency: currencyCode };
  const fromCurrency = currencyCode ?? findRichest();
  return { fromCurrency, toCurrency: currencies.find((code) => code !== fromCurrency) };
}

/** From so many characters on the text is that much smaller. */
export function getAmountInputScalingThresholdsBasedOnDeviceSize({ width }: { width: number }): ScalingThresholds {
  if (width >= BigPhoneWidthThreshold) return [];
  if (width > SmallPhoneWidthThreshold) return [[16, 0.9], [17, 0.85], [18, 0.8]]; // prettier-ignore
  return [[11, 0.95], [12, 0.85], [14, 0.8], [15, 0.77], [16, 0.72], [17, 0.68], [18, 0.6]]; // prettier-ignore
}
