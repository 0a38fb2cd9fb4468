import type { OpenPosition } from '@/core/schemas/openPosition';
import type { IfThenPendingOrder, LimitStopPendingOrder } from '@/core/schemas/pendingOrders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { round } from '@/core/util/rounding';

// Where take-profits, stop-losses and trailing stops lie, and what they come to. They are held as distances towards their own side:
// a take-profit's towards the gain, a stop's towards the loss. So 5 is right for every direction, and a distance below 0 is a stop
// that already secures a gain, or a take-profit that limits a loss; only an open position can have one.

export type ProtectiveKind = 'take-profit' | 'stop-loss' | 'trailing-stop';
export type ProtectiveDistances = { [Kind in ProtectiveKind]?: number };

export type ProtectedTrade = {
  /** Of what is protected: its protective orders trade the other way. */
  direction: TradingDirection;
  /** At which it opens or was opened. */
  openPrice: number;
  /** At which it could be closed at that moment. Nobody knows it without a quote: then nothing new can be set. */
  closePrice?: number;
  /** A position, not an order. */
  isOpen: boolean;
  pricePrecision: number;
  /** Without sign. */
  quantity: number;
  /** What a point of the price is worth of one unit, in the account's currency. */
  pointValues?: { profit: number; loss: number };
  /** A trailing stop that is in place: it has followed the price one way, and doesn't come back with it. */
  trailingStop?: { distance: number; price: number };
};

type Figures = Pick<ProtectedTrade, 'direction' | 'pricePrecision' | 'quantity' | 'pointValues'>;
/** `buy` is the lower price: who buys pays `sell`. */
type Prices = { buy: number; sell: number };

const getPrices = (direction: TradingDirection, { buy, sell }: Prices) =>
  direction === 'buy' ? { openPrice: sell, closePrice: buy } : { openPrice: buy, closePrice: sell };

/** An order at the market. */
export const protectMarketOrder = (figures: Figures, quote: Prices): ProtectedTrade => ({
  ...figures,
  ...getPrices(figures.direction, quote),
  isOpen: false,
});

/** An order that waits for its price. Between that and the price to close at there will be a spread as there is now. */
export function protectPendingOrder(figures: Figures, targetPrice: number, quote?: Prices): ProtectedTrade {
  const { openPrice, closePrice } = getPrices(figures.direction, quote ?? { buy: targetPrice, sell: targetPrice });
  return { ...figures, openPrice: targetPrice, closePrice: targetPrice + closePrice - openPrice, isOpen: false };
}

type Attached = Pick<OpenPosition, 'limitPrice' | 'stopPrice' | 'trailingStop' | 'trailingStopPrice'>;

export const protectPosition = (
  figures: Figures,
  averagePrice: number,
  quote?: Prices,
  { trailingStop, trailingStopPrice }: Attached = {},
): ProtectedTrade => ({
  ...figures,
  openPrice: averagePrice,
  closePrice: quote && getPrices(figures.direction, quote).closePrice,
  isOpen: true,
  trailingStop:
    trailingStop && trailingStopPrice
      ? { distance: round(trailingStop, figures.pricePrecision), price: round(trailingStopPrice, figures.pricePrecision) }
      : undefined,
});

const getSign = (direction: TradingDirection) => (direction === 'buy' ? 1 : -1);
/** 1 where the order lies above the price. */
const getSide = (kind: ProtectiveKind, direction: TradingDirection) => (kind === 'take-profit' ? 1 : -1) * getSign(direction);

/** From which distances of that kind are measured: a price that can be quoted, so that prices and distances turn into each other. */
function getOrigin(kind: ProtectiveKind, { openPrice, closePrice, pricePrecision }: ProtectedTrade): number | undefined {
  // A trailing stop follows the price at which the position could be closed, from the first moment on.
  const origin = kind === 'trailing-stop' ? closePrice : openPrice;
  return origin && round(origin, pricePrecision);
}

/** At a distance as it is held. */
export function getProtectivePrice(kind: ProtectiveKind, trade: ProtectedTrade, distance: number | undefined): number | undefined {
  if (kind === 'trailing-stop' && trade.trailingStop && distance === trade.trailingStop.distance) return trade.trailingStop.price;
  const origin = getOrigin(kind, trade);
  if (!origin || distance === undefined) return undefined;
  return round(origin + getSide(kind, trade.direction) * distance, trade.pricePrecision);
}

export function getProtectiveDistance(kind: ProtectiveKind, trade: ProtectedTrade, price: number | null | undefined): number | undefined {
  const origin = getOrigin(kind, trade);
  if (!origin || price == null) return undefined;
  return getCfdTradeNormalizedDistance(round(price - origin, trade.pricePrecision), kind, trade.direction);
}

/** From a difference of prices to a distance as it is held. */
export const getCfdTradeNormalizedDistance = (difference: number, kind: ProtectiveKind, direction: TradingDirection): number =>
  getSide(kind, direction) * difference + 0;

/** What the customer has won if it closes there, or lost if it is negative. */
export function getResultAtPrice({ direction, openPrice, quantity, pointValues }: ProtectedTrade, price: number): number | undefined {
  const gain = getSign(direction) * (price - openPrice) * quantity;
  return pointValues && round(gain * pointValues[gain < 0 ? 'loss' : 'profit'], 2);
}

// What customers type

export type ProtectiveField = 'price' | 'result' | 'distance' | 'percentChange';
/**
 * All but the price are towards the order's own side, as distances are: the result of a stop is what is lost. For a result with its
 * sign there is `getResultAtPrice`.
 */
export type ProtectiveValues = { [Field in ProtectiveField]?: number };

export function getProtectiveValues(kind: ProtectiveKind, trade: ProtectedTrade, distance: number | undefined): ProtectiveValues {
  const price = getProtectivePrice(kind, trade, distance);
  if (price === undefined) return { distance };
  const result = getResultAtPrice(trade, price);
  return {
    price,
    distance,
    result: result && (kind === 'take-profit' ? result : -result),
    percentChange: round((100 * distance!) / (getOrigin(kind, trade) ?? price), 2),
  };
}

/** As it is told, not typed: what is lost, and where the price must fall, is negative. */
export function getSignedProtectiveValues(kind: ProtectiveKind, trade: ProtectedTrade, distance: number | undefined): ProtectiveValues {
  const { price, percentChange, ...values } = getProtectiveValues(kind, trade, distance);
  if (price === undefined) return values;
  return {
    ...values,
    price,
    result: getResultAtPrice(trade, price),
    percentChange: percentChange && getSide(kind, trade.direction) * percentChange,
  };
}

/** The distance that an entry means. */
export function readProtectiveEntry(
  kind: ProtectiveKind,
  trade: ProtectedTrade,
  field: ProtectiveField,
  entry: number | undefined,
): number | undefined {
  const origin = getOrigin(kind, trade);
  const { direction, openPrice, quantity, pointValues, pricePrecision } = trade;
  if (entry === undefined || !origin) return undefined;
  switch (field) {
    case 'price':
      return getProtectiveDistance(kind, trade, round(entry, pricePrecision));
    case 'distance':
      return round(entry, pricePrecision);
    case 'percentChange':
      return round((entry / 100) * origin, pricePrecision);
    case 'result': {
      const gain = kind === 'take-profit' ? entry : -entry;
      const worth = quantity * (pointValues?.[gain < 0 ? 'loss' : 'profit'] ?? 0);
      if (!worth) return undefined;
      return getProtectiveDistance(kind, trade, round(openPrice + (getSign(direction) * gain) / worth, pricePrecision));
    }
  }
}

// What is allowed

/** The price that it must lie beyond, or it would close at once. A new take-profit must also gain something. */
const getNearestPrice = (kind: ProtectiveKind, { openPrice, closePrice, isOpen }: ProtectedTrade) =>
  kind === 'take-profit' && !isOpen ? openPrice : closePrice;

/** Nothing there is always allowed. */
export function isProtectiveOrderAllowed(kind: ProtectiveKind, trade: ProtectedTrade, distance: number | undefined): boolean {
  if (distance === undefined) return true;
  const price = getProtectivePrice(kind, trade, distance);
  const nearest = getNearestPrice(kind, trade);
  return !!price && !!nearest && price > 0 && getSide(kind, trade.direction) * (price - nearest) > 0;
}

/** What an entry in that field must stay below ("too-high") or above ("too-low"). */
export type ProtectiveRestriction = { type: 'too-high' | 'too-low'; values: ProtectiveValues };

export function getProtectiveRestriction(
  kind: ProtectiveKind,
  trade: ProtectedTrade,
  field: ProtectiveField,
): ProtectiveRestriction | undefined {
  const nearest = getNearestPrice(kind, trade);
  if (!nearest) return undefined;
  const isBelow = field === 'price' && getSide(kind, trade.direction) < 0;
  return { type: isBelow ? 'too-high' : 'too-low', values: getProtectiveValues(kind, trade, getProtectiveDistance(kind, trade, nearest)) };
}

/** In percent of the price. */
const suggestions: Record<ProtectiveKind, number> = { 'take-profit': 5, 'stop-loss': 3, 'trailing-stop': 3 };

/** For who switches one on. */
export function getSuggestedDistance(kind: ProtectiveKind, trade: ProtectedTrade): number | undefined {
  const nearest = getNearestPrice(kind, trade);
  if (!nearest) return undefined;
  const price = nearest * (1 + (getSide(kind, trade.direction) * suggestions[kind]) / 100);
  return getProtectiveDistance(kind, trade, round(price, trade.pricePrecision));
}

// What there is already, and what is sent

export const getPositionDistances = (trade: ProtectedTrade, { limitPrice, stopPrice, trailingStop }: Attached): ProtectiveDistances => ({
  'take-profit': getProtectiveDistance('take-profit', trade, limitPrice || undefined),
  'stop-loss': getProtectiveDistance('stop-loss', trade, stopPrice || undefined),
  'trailing-stop': trailingStop ? round(trailingStop, trade.pricePrecision) : undefined,
});

const legs = { 'take-profit': 'limit', 'stop-loss': 'stop', 'trailing-stop': 'trailingStop' } as const;

export function getExistingPendingOrderPriceDistance(
  kind: ProtectiveKind,
  order: LimitStopPendingOrder | IfThenPendingOrder,
  pricePrecision: number,
): number | undefined {
  const leg = order.category === 'if-then' ? order[legs[kind]] : undefined;
  const direction = (order.value ?? order.quantity ?? 0) < 0 ? 'sell' : 'buy';
  return leg ? getCfdTradeNormalizedDistance(round(leg.targetPrice - order.targetPrice, pricePrecision), kind, direction) : undefined;
}

export const areDistancesEqual = (one: ProtectiveDistances, other: ProtectiveDistances): boolean =>
  one['take-profit'] === other['take-profit'] && one['stop-loss'] === other['stop-loss'] && one['trailing-stop'] === other['trailing-stop'];

/** As pending orders and positions carry them. What the customer hasn't touched stays exactly as it is. */
export function getProtectivePrices(trade: ProtectedTrade, distances: ProtectiveDistances, existing: Attached = {}) {
  const before = getPositionDistances(trade, existing);
  const keep = (kind: ProtectiveKind, stored: number | null | undefined) => (distances[kind] === before[kind] && stored) || undefined;
  const getPrice = (kind: ProtectiveKind) => getProtectivePrice(kind, trade, distances[kind]);
  return {
    takeProfit: keep('take-profit', existing.limitPrice) ?? getPrice('take-profit'),
    stopLoss: keep('stop-loss', existing.stopPrice) ?? getPrice('stop-loss'),
    trailingStopDistance: keep('trailing-stop', existing.trailingStop) ?? distances['trailing-stop'],
  };
}
