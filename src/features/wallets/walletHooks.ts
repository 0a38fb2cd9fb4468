import { useEffect, useMemo, useState } from 'react';
import type { QueryResult } from '@/core/api/createUseEndpoint';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { createLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import type { PotType, WalletsByCurrency } from '@/core/schemas/wallets';
import { equityPortfolioWsClient } from '@/core/socket/portfolioRooms';
import { useEventCallback } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { type CurrencySorting, getWalletBalance, sortCurrencies, walletsArch } from './wallets';
import {
  type SeedWalletsOptions,
  getIsEligibleForWalletsStateless,
  getWalletsByCurrency,
  getWalletsError,
  walletsSlice,
} from './walletsSlice';

const LOADER = createLoader('use-wallets');

/** The wallets, loaded when somebody shows them; as the result of a query, which can be waited for. */
export function useWallets({ forceFetchForIsa = false, forceUpdateWallets = false }: SeedWalletsOptions = {}): Omit<
  QueryResult<WalletsByCurrency, unknown>,
  'isLoadingWithPersistedData'
> {
  const seed = useReduxAction(walletsSlice.actions.seedWallets);
  useEffect(() => void seed({ forceFetchForIsa, forceUpdateWallets, loader: LOADER }), [seed, forceFetchForIsa, forceUpdateWallets]);
  const refresh = useEventCallback(async () => void seed({ forceFetchForIsa, forceUpdateWallets: true, loader: LOADER }));
  const wallets = useReduxState(getWalletsByCurrency);
  const error = useReduxState(getWalletsError);
  const isSeeding = useReduxState(selectIsLoading(LOADER));
  const data = Object.keys(wallets).length > 0 ? wallets : null;
  const mayHaveSome = forceFetchForIsa || getIsEligibleForWalletsStateless();
  useFetchAgain(mayHaveSome && data === null && error !== null && !isSeeding, refresh);
  // Also before anybody has asked.
  const isLoadingWithNoData = data === null && error === null;
  return { data, error, enabled: true, isLoading: isSeeding || isLoadingWithNoData, isLoadingWithNoData, refresh };
}

/** Keeps its order while balances change, until somebody has moved money. */
export function useSortedCurrencies(codes: readonly string[], options?: CurrencySorting): readonly string[] {
  const walletsByCurrency = useReduxState(getWalletsByCurrency);
  const [moves, setMoves] = useState(0);
  useEffect(() => walletsArch.on('sortCurrencyWallets', () => setMoves((count) => count + 1)), []);
  return useMemo(
    () => sortCurrencies([...codes], walletsByCurrency, options),
    // oxlint-disable-next-line react/exhaustive-deps -- a row doesn't jump away because its balance changed
    [codes.join(), Object.keys(walletsByCurrency).length, moves, JSON.stringify(options)],
  );
}

/** The currencies of the wallets: of those given, when there are any. */
export function useSortedWalletCurrencies(
  codes: readonly string[] = [],
  options: CurrencySorting = { prioritizeNegativeWallets: true, sortByPot: 'invest' },
): readonly string[] {
  const own = Object.keys(useReduxState(getWalletsByCurrency));
  return useSortedCurrencies(codes.length > 0 ? own.filter((code) => codes.includes(code)) : own, options);
}

const useCurrenciesWhere = (pot: PotType, matches: (balance: number) => boolean): readonly string[] => {
  const walletsByCurrency = useReduxState(getWalletsByCurrency);
  return useSortedWalletCurrencies().filter((code) => {
    const wallet = walletsByCurrency[code];
    return wallet && matches(getWalletBalance(wallet, pot));
  });
};
export const useCurrenciesWithBalance = (pot: PotType): readonly string[] => useCurrenciesWhere(pot, (balance) => balance !== 0);
export const useSortedWalletCurrenciesWithPotNegativeBalance = (pot: PotType): readonly string[] =>
  useCurrenciesWhere(pot, (balance) => balance < 0);

/** In the portfolio room: whoever holds it is told of every change of the wallets. */
export const FetchWalletsFromWebSocketParam = 'w';
export const joinWalletsRoom = (): (() => void) => equityPortfolioWsClient.joinRoom([FetchWalletsFromWebSocketParam]);
export const useJoinWalletsRoom = ({ disabled = false } = {}): void =>
  equityPortfolioWsClient.useJoinRoom(disabled ? null : [FetchWalletsFromWebSocketParam]);

/**
 * Wallets as they are now, and from then on. Ten seconds without an answer are a failure, until one comes after all; a lost connection
 * afterwards isn't.
 */
export function useFetchWalletsFromWebSocket(enabled = true) {
  const [attempt, setAttempt] = useState(0);
  const [outcome, setOutcome] = useState<'success' | 'failed'>();
  const isAnswered = equityPortfolioWsClient.useIsAnswered(FetchWalletsFromWebSocketParam);
  useJoinWalletsRoom({ disabled: !enabled });
  useEffect(() => {
    if (!enabled) return setOutcome(undefined);
    if (isAnswered) return setOutcome('success');
    const timer = setTimeout(() => setOutcome((before) => before ?? 'failed'), 10 * Time.SECOND);
    return () => clearTimeout(timer);
  }, [enabled, isAnswered, attempt]);
  const retryFetch = useEventCallback(() => {
    if (!enabled) return;
    setOutcome(undefined);
    setAttempt((count) => count + 1);
    equityPortfolioWsClient.refreshRoom();
  });
  const status = !enabled ? 'not-started' : isAnswered ? 'success' : (outcome ?? 'loading');
  return { status, retryFetch } as const;
}
