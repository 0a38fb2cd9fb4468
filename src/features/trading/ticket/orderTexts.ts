import type { TradingType } from '@/core/schemas/accountKinds';
import type { EquityOrderTimeValidity } from '@/core/schemas/pendingOrders';

/** How long an order waits for its price. */
export const getLocalizedKeyForEquityOrderTimeValidity = (validity: EquityOrderTimeValidity) =>
  validity === 'DAY' ? ('Expiration.endOfDay' as const) : ('Expiration.goodTilCancelled' as const);

const suffixes: Partial<Record<TradingType, string>> = { EQUITY: 'equity', ISA: 'equity', SIPP: 'equity', CRYPTO: 'crypto', CFD: 'cfd' };
/** At the end of keys whose texts differ by account. @public */
export const getTradingLocalizationKeySuffix = (tradingType: TradingType | undefined): string => suffixes[tradingType ?? 'UNKNOWN'] ?? '';

const orderTypeParts = { MARKET: 'market', LIMIT: 'limit', STOP: 'stop', STOP_LIMIT: 'stop-limit' } as const;
/** Names an order's type within keys. */
export const getLocalizationOrderTypePartFromAssetOrderType = (type: keyof typeof orderTypeParts) => orderTypeParts[type];

/** What a review says of the price. Who has set one gets no worse. */
export const getReviewDisclaimerKey = (orderType: string | undefined) =>
  orderType === 'LIMIT' || orderType === 'STOP_LIMIT' ? 'EquityOrderReview.disclaimer.waiting' : 'EquityOrderReview.disclaimer';
