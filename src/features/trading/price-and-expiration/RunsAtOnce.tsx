import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useInstrumentQuote } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { getInstrumentPriceByTradingDirection } from '@/features/instruments/instrumentFacts';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useTradingSessionInfo } from '../equity/equityTicketHooks';
import { type ReviewedOrder, useReviewedOrder } from '../place-order/orderMachine';

type Prices = { stopPrice?: number; limitPrice?: number };
type WaitingOrder = Prices & { type: 'MARKET' | 'LIMIT' | 'STOP' | 'STOP_LIMIT'; direction: TradingDirection };
type Order = WaitingOrder & { ticker: string };

/** Whether the price is where the order waits for it, or past that. */
export function isPriceReached({ type, direction, stopPrice, limitPrice }: WaitingOrder, price: number): boolean {
  const sign = direction === 'buy' ? 1 : -1;
  const isStopReached = !!stopPrice && sign * (price - stopPrice) >= 0;
  const isLimitReached = !!limitPrice && sign * (limitPrice - price) >= 0;
  if (type === 'STOP') return isStopReached;
  return isLimitReached && (type === 'LIMIT' || (type === 'STOP_LIMIT' && isStopReached));
}

/** What is reviewed, with all prices that it waits for. */
export function useReviewedOrderWithPrices() {
  const order = useReviewedOrder() as ReviewedOrder<{ payload: Prices }> | undefined;
  const { stopPrice, limitPrice } = order?.request.payload ?? {};
  return order && { ...order, stopPrice, limitPrice };
}

export function useIsPriceReached(order: Order | undefined): boolean {
  const quote = useInstrumentQuote(order?.ticker);
  return !!order && !!quote && isPriceReached(order, getInstrumentPriceByTradingDirection(order.direction, quote));
}

/** Said of an order that won't wait: who takes a stop for a limit would sell everything at a price that they didn't want. */
export const RunsAtOnce = memo(function RunsAtOnce({ marginVertical, ...order }: Order & { marginVertical?: number }) {
  const translate = useTranslate();
  const { ticker, type, direction, stopPrice, limitPrice } = order;
  const instrument = useInstrument(ticker);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const { isMarketClosed } = useTradingSessionInfo();
  if (!useIsPriceReached(order)) return null;
  // Coins have no stops to choose instead.
  const hasOtherType = (type === 'LIMIT' || type === 'STOP') && instrument?.category !== 'CRYPTO';
  const price = formatPrice((type === 'STOP' ? stopPrice : limitPrice) ?? 0);
  const when = translate(isMarketClosed ? 'trade.at-once.market-closed' : 'trade.at-once.now');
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
