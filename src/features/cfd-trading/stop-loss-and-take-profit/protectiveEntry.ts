import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { type ProtectedTrade, type ProtectiveKind, getProtectiveDistance } from './protectiveOrders';

/**
 * What the customer has set. A price that they typed stays where it is while the market moves; everything else moves along. When they
 * turn the order round, a price would lie on the wrong side: then its distance counts.
 */
export type ProtectiveEntry = { distance: number; price?: number; direction?: TradingDirection };

export function getEntryDistance(kind: ProtectiveKind, trade: ProtectedTrade, { distance, price, direction }: ProtectiveEntry): number {
  const fromPrice = direction === trade.direction ? getProtectiveDistance(kind, trade, price) : undefined;
  return fromPrice ?? distance;
}
