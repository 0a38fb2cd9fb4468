import type { TradingType } from '@/core/schemas/accountKinds';
import type { EquityOrderTimeValidity } from '@/core/schemas/pendingOrders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';

/** How long an order waits for its price. */
export const getLocalizedKeyForEquityOrderTimeValidity = (validity: EquityOrderTimeValidity) =>
  validity === 'DAY' ? ('Expiration.endOfDay' as const) : ('Expiration.goodTilCancelled' as const);

const suffixes: Partial<Record<TradingType, string>> = { EQUITY: 'equity', ISA: 'equity', SIPP: 'equity', CRYPTO: 'crypto', CFD: 'cfd' };
/** At the end of keys whose texts differ by account. @public */
export const getTradingLocalizationKeySuffix = (tradingType: TradingType | undefined): string => suffixes[tradingType ?? 'UNKNOWN'] ?? '';

const orderTypeParts = { MARKET: 'market', LIMIT: 'limit', STOP: 'stop', STOP_LIMIT: 'stop-limit' } as const;
/** Names an order's type within keys. */
export const getLocalizationOrderTypePartFromAssetOrderType = (type: keyof typeof orderTypeParts) => orderTypeParts[type];

type ReviewedOrder = { type: string; direction: TradingDirection; /** Absent where the money is what is fixed. */ quantity?: number };

/** What a review says of the price, and of what moves with it. Who has set a price gets no worse. */
export function getReviewDisclaimerKey({ type, direction, quantity }: ReviewedOrder) {
  if (type === 'LIMIT' || type === 'STOP_LIMIT') return 'EquityOrderReview.disclaimer.waiting';
  if (direction === 'buy') return quantity === undefined ? 'EquityOrderReview.disclaimer' : 'EquityOrderReview.disclaimer.pay';
  return quantity === undefined ? 'EquityOrderReview.disclaimer.sell' : 'EquityOrderReview.disclaimer';
}
