import type { PayloadAction } from '@reduxjs/toolkit';
import { call, put, select, underLoader } from '@/core/centralStore/effects';
import { createNotReadyToTradeWalletsLoader, fetchWalletsLoader } from '@/core/centralStore/loaders';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getAccountCash } from '@/store/account/cash';
import { getAccountCurrencyCode, getAccountTradingType, getIsAccountReadyToTrade } from '@/store/customer/customer';
import { handleError } from '@/store/customer/handleError';
import { useGetInterestRates } from './interestRates';
import { useGetWalletsEndpoint } from './walletsEndpoint';
import { type SeedWalletsOptions, getHasAllWallets, getWalletsByCurrency, walletsSlice } from './walletsSlice';

/** Ends once the current account's wallets are there, or those of the currencies; throws when they can't be had. */
export function* seedWalletsOrThrow({
  currencies,
  shouldFetchInterestRates = false,
  forceUpdateWallets = false,
  loader,
  forceFetchForIsa = false,
}: SeedWalletsOptions) {
  if (forceFetchForIsa && getAccountTradingType() === 'ISA') {
    if (!getAccountCash()) yield* call(fetchAccountTradingData);
    const cash = getAccountCash();
    // An account whose cash isn't known isn't an empty one.
    if (!cash) throw new Error("The account's cash isn't known");
    const currencyCode = getAccountCurrencyCode() ?? 'GBP';
    const wallet = { currencyCode, primary: true, investPot: cash.investPot ?? 0, spendingPot: cash.spendingPot ?? 0 };
    return yield* put(walletsSlice.actions.setWallets({ [currencyCode]: wallet }));
  }
  const known = yield* select(getWalletsByCurrency);
  const isKnown = currencies?.length ? currencies.every((code) => known[code]) : yield* select(getHasAllWallets);
  if (isKnown && !forceUpdateWallets) return;
  const fetchAll = function* () {
    // The wallets don't wait for them, nor fail with them.
    if (shouldFetchInterestRates) void useGetInterestRates.execute({});
    const query = currencies?.length ? { currencyCodes: [...currencies] } : {};
    const result = yield* call(useGetWalletsEndpoint.execute, { query }, { staleAfterMs: 0 });
    if (!result.ok) throw result.error;
  };
  yield* loader ? underLoader(loader, () => fetchAll()) : fetchAll();
}

type ActionOf<Name extends keyof typeof walletsSlice.actions> = ReturnType<(typeof walletsSlice.actions)[Name]>;

function* seed(options: SeedWalletsOptions, isTold: boolean) {
  try {
    yield* seedWalletsOrThrow(options);
  } catch (error) {
    yield* put(walletsSlice.actions.setWalletsError(error));
    if (isTold) handleError(error);
  }
}

export const onFetchWallets = ({ payload: { shouldShowError, ...options } }: ActionOf<'fetchWallets'>) =>
  seed({ ...options, forceUpdateWallets: true, loader: fetchWalletsLoader }, shouldShowError);

export const onSeedWallets = ({ payload: { handleError: isTold = false, ...options } }: ActionOf<'seedWallets'>) => seed(options, isTold);

export function* onCreateNotReadyToTradeWallets(_action: PayloadAction) {
  if (getIsAccountReadyToTrade()) return console.warn('Should not be called for ready to trade customers');
  yield* seed({ loader: createNotReadyToTradeWalletsLoader }, false);
}
