import { useEffect } from 'react';
import { dispatch } from '@/core/centralStore/centralStore';
import { useInstrumentQuote } from '@/core/socket/quotes';
import { instrumentsSlice } from '@/features/instruments/instrumentsSlice';

/** Keeps an instrument's candles up to its quotes. */
export function CandleUpdater({ ticker }: { ticker: string }): null {
  const quote = useInstrumentQuote(ticker);
  useEffect(() => {
    if (quote) dispatch(instrumentsSlice.actions.group.updateCandlesWithQuote(ticker, { quote }));
  }, [ticker, quote]);
  return null;
}
