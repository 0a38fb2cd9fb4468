/*
 * Keeps the instruments looked at last in local storage and gives them back to the views that list
 * them. Both writing and reading choose the list by the trading type of the current account.
 * Reading also asks for the stored instruments by ticker and filters them by what the catalogue
 * says. The filter touches only what is returned, so an entry left out stays stored and may appear
 * again.
 */
import { useEffect, useMemo } from 'react';
import type { TradingType } from '@/core/schemas/accountKinds';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { hasInstrumentExpired, isInstrumentVisible } from '@/features/instruments/instrumentFacts';
import { getInstrument, useFuturesExpiryReferenceMs, useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { getAccountTradingType, useAccountTradingType } from '@/store/customer/customer';

/**
 * Limits what is stored. Fewer may be listed, as the filter comes later.
 */
export const MaxRecentlyViewedInstruments = 20;

/** Accounts of one kind share a list, whoever is logged in on this device. */
export const getRecentlyViewedInstrumentsLocalStorageKey = (tradingType: TradingType | undefined) =>
  tradingType === 'CFD'
    ? 'recentlyViewedInstrumentsCfd'
    : tradingType === 'CRYPTO'
      ? 'recentlyViewedInstrumentsCrypto'
      : 'recentlyViewedInstrumentsEquity';

export function addRecentlyViewedInstrument(ticker: string): void {
  const instrument = getInstrument(ticker);
  // The names are copied from the instrument, so without one there is nothing to record.
  if (!instrument) return;
  const { shortName, fullName } = instrument;
  void appLocalStorage.update(getRecentlyViewedInstrumentsLocalStorageKey(getAccountTradingType()), (draft) => {
    // Taken out first, so that a ticker stands in the list once: viewing C in A, B, C gives C, A,
    // B. A new ticker on a full list of 20 pushes out the last.
    const others = draft.value.filter((viewed) => viewed.ticker !== ticker);
    draft.value = [{ ticker, shortName, fullName }, ...others].slice(0, MaxRecentlyViewedInstruments);
  });
}

/** Newest first, without what can't be listed any more. */
export function useRecentlyViewedInstruments() {
  const stored = useLocalStorageValue(appLocalStorage, getRecentlyViewedInstrumentsLocalStorageKey(useAccountTradingType()));
  const catalogue = useInstrumentsByTicker();
  const referenceMs = useFuturesExpiryReferenceMs();
  // Asks for the whole stored list, as the filtered one already depends on the catalogue.
  useEffect(() => void fetchInstrumentsByTickers(stored.map(({ ticker }) => ticker)), [stored]);
  return useMemo(
    () =>
      stored.filter(({ ticker }) => {
        const instrument = catalogue[ticker];
        return isInstrumentVisible(instrument) && !hasInstrumentExpired(instrument, referenceMs);
      }),
    [stored, catalogue, referenceMs],
  );
}
