import { useMemo } from 'react';
import { EmptyArray } from '@/core/util/empty';
import { useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { getIsInstrumentEligibleForPies } from '@/features/instruments/pieEligibility';

/** What a new pie begins with, if it may hold any of it. It says itself what it can't; what is gone from the market isn't on display. */
export function useTickersForPie(tickers: readonly string[]): readonly string[] {
  const instruments = useInstrumentsByTicker();
  return useMemo(() => {
    const known = tickers.filter((ticker) => instruments[ticker]);
    return known.some((ticker) => getIsInstrumentEligibleForPies(instruments[ticker]!)) ? known : EmptyArray;
  }, [tickers, instruments]);
}
