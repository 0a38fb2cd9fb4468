/*
 * Turns the ticket's instrument, quote, point values and state into one ProtectedTrade, and picks
 * the builder for it: an existing position comes first, then an order that waits, then one at the
 * market. The hooks all run before the first return, because React needs the same ones in the same
 * order on every render.
 */
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useInstrumentQuote } from '@/core/socket/quotes';
import { useCfdTradeInstrument, useCfdTradeInstrumentProfitLoss, useCfdTradePartialExistingPosition } from '../ticket/cfdTradeHooks';
import { useCfdTradeLimitStopPrice, usePartialCfdTradeScreenState } from '../ticket/cfdTradeStore';
import { type ProtectedTrade, protectMarketOrder, protectPendingOrder, protectPosition } from './protectiveOrders';

/** What the ticket's protective orders protect, at the prices now. Nothing while nobody knows where it opens. */
export function useProtectedTrade(direction: TradingDirection | undefined, quantity: number): ProtectedTrade | undefined {
  const instrument = useCfdTradeInstrument();
  const quote = useInstrumentQuote(instrument?.ticker) ?? undefined;
  const pointValues = useCfdTradeInstrumentProfitLoss();
  const position = useCfdTradePartialExistingPosition(['averagePrice', 'trailingStop', 'trailingStopPrice']);
  const isPendingOrder = usePartialCfdTradeScreenState(['isPendingOrder'])?.isPendingOrder;
  const targetPrice = useCfdTradeLimitStopPrice();
  if (!instrument || !direction) return undefined;
  const figures = { direction, quantity, pointValues, pricePrecision: instrument.digitsPrecision };
  if (position) return protectPosition(figures, position.averagePrice, quote, position);
  if (isPendingOrder) return targetPrice ? protectPendingOrder(figures, targetPrice, quote) : undefined;
  // Only here is a quote indispensable: a position opens at its average price and a waiting order
  // at its target.
  return quote && protectMarketOrder(figures, quote);
}
