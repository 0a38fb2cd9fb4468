/*
 * Renders nothing: it follows the quotes of one ticker and, when the quote or a prop has changed,
 * dispatches the quote to the instruments slice, which applies it to the candles of that period
 * and direction.
 */
import { useEffect } from 'react';
import { dispatch } from '@/core/centralStore/centralStore';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useInstrumentQuote } from '@/core/socket/quotes';
import type { ChartPeriod } from '@/features/instruments/candles';
import { instrumentsSlice } from '@/features/instruments/instrumentsSlice';

type Props = { ticker: string; period: ChartPeriod; direction: TradingDirection };

/** Keeps the candles of a chart up to the instrument's quotes. */
export function CandleUpdater({ ticker, period, direction }: Props): null {
  const quote = useInstrumentQuote(ticker);
  useEffect(() => {
    // Until a first quote has come there is nothing to apply.
    if (quote) dispatch(instrumentsSlice.actions.group.updateCandlesWithQuote(ticker, { quote, period, direction }));
  }, [ticker, quote, period, direction]);
  return null;
}
