import { memo } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useInstrumentQuote } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import type { ExchangesRoot } from '@/features/instruments/exchangesSlice';
import { getInstrumentPriceByTradingDirection } from '@/features/instruments/instrumentFacts';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { selectIsMarketKnownToBeClosed } from '@/features/instruments/marketStatus';

type WaitingOrder = {
  type: 'MARKET' | 'LIMIT' | 'STOP' | 'STOP_LIMIT';
  direction: TradingDirection;
  stopPrice?: number;
  limitPrice?: number;
};

/** Whether the price is where the order waits for it, or past that. */
export function isPriceReached({ type, direction, stopPrice, limitPrice }: WaitingOrder, price: number): boolean {
  const sign = direction === 'buy' ? 1 : -1;
  const isStopReached = !!stopPrice && sign * (price - stopPrice) >= 0;
  const isLimitReached = !!limitPrice && sign * (limitPrice - price) >= 0;
  if (type === 'STOP') return isStopReached;
  return isLimitReached && (type === 'LIMIT' || (type === 'STOP_LIMIT' && isStopReached));
}

/** Said of an order that won't wait: who takes a stop for a limit would sell everything at a price that they didn't want. */
export const RunsAtOnce = memo(function RunsAtOnce({
  ticker,
  marginVertical,
  ...order
}: WaitingOrder & { ticker: string; marginVertical?: number }) {
  const translate = useTranslate();
  const instrument = useInstrument(ticker);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const quote = useInstrumentQuote(ticker);
  const isClosed = useReduxState((state: ExchangesRoot) => selectIsMarketKnownToBeClosed(state, instrument));
  const { type, direction, stopPrice, limitPrice } = order;
  if (!quote || !isPriceReached(order, getInstrumentPriceByTradingDirection(direction, quote))) return null;
  // Coins have no stops to choose instead.
  const hasOtherType = type !== 'STOP_LIMIT' && instrument?.category !== 'CRYPTO';
  const price = formatPrice((type === 'STOP' ? stopPrice : limitPrice) ?? 0);
  const when = translate(isClosed ? 'trade.at-once.market-closed' : 'trade.at-once.now');
  return (
    <CoreText.DescriptionRegular
      textAlign="center"
      color="warning"
      lineHeight="compact"
      marginVertical={marginVertical}
      aria-live="polite"
      testID="runs-at-once"
    >
      {translate(hasOtherType ? `trade.at-once.${type}.${direction}` : `trade.at-once.${direction}`, { price, when })}
    </CoreText.DescriptionRegular>
  );
});
