import { useMemo } from 'react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { EmptyArray } from '@/core/util/empty';
import { useSettledQuery } from '@/core/util/hooks';
import { type ExchangesRoot, getExchangeForInstrument } from '@/features/instruments/exchangesSlice';
import { extractVisibleTickers } from '@/features/instruments/instrumentFacts';
import { useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { getInstrumentMatchesQuery } from '@/features/instruments/instrumentTexts';
import { useWatchlistInstruments } from './watchlistsStore';

const QUERY_DELAY = 100;

/** What a list shows for a query, all of it for an empty one. */
export function useFilteredInstruments(watchlistId: number, query: string): string[] {
  const tickers = useWatchlistInstruments(watchlistId) ?? EmptyArray;
  const instruments = useInstrumentsByTicker();
  const trimmed = useSettledQuery(query.trim(), QUERY_DELAY);
  return useMemo(() => {
    const isFound = (ticker: string) => {
      const instrument = instruments[ticker];
      if (!instrument) return false;
      const exchange = getReduxState((state: ExchangesRoot) => getExchangeForInstrument(state, instrument));
      return getInstrumentMatchesQuery(instrument, exchange, trimmed);
    };
    return extractVisibleTickers(trimmed ? tickers.filter(isFound) : tickers, instruments);
  }, [trimmed, tickers, instruments]);
}
