import { useMemo } from 'react';
import { useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { getIsInstrumentEligibleForPies } from '@/features/instruments/pieEligibility';

/** Those of them that may be held in a pie. */
export function usePiesEligibleTickers(tickers: readonly string[]): string[] {
  const instruments = useInstrumentsByTicker();
  return useMemo(
    () =>
      tickers.filter((ticker) => {
        const instrument = instruments[ticker];
        return instrument !== undefined && getIsInstrumentEligibleForPies(instrument);
      }),
    [tickers, instruments],
  );
}
