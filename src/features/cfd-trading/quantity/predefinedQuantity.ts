import type { SubSystem } from '@/core/schemas/accountKinds';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import type { QuantityLimits, QuantityStop } from '@/core/util/quantities';
import { round } from '@/core/util/rounding';

export type PredefinedQuantityReason =
  | 'admin-disabled'
  | 'no-data'
  | 'suggested-min-trade'
  | 'suggested-max-trade'
  | 'suggested-calculated'
  | 'unexpected-error';

type Stops = readonly Pick<QuantityStop, 'value'>[];
type PredefinedQuantity = { value: number; reason: PredefinedQuantityReason };

type Request = {
  accountType: SubSystem;
  direction: TradingDirection;
  /** 0 switches suggestions off. */
  gate: number;
  fallback: number;
  stops: Stops;
  limits: Partial<QuantityLimits> & Pick<QuantityLimits, 'minTrade'>;
  profitLoss: { profit?: number | null; loss?: number | null } | undefined;
  unitPrices: Record<TradingDirection, number> | undefined;
  divisor: number;
  factorA: number;
  factorB: number;
};

const isMultiple = (value: number, unit: number): boolean => Number.isInteger(round(value / unit, 9));

/** The quantity that a ticket opens with, and for analytics how it was found. */
export function getPredefinedQuantity(request: Request): PredefinedQuantity {
  const { accountType, direction, gate, fallback, stops, limits, profitLoss } = request;
  const { maxBuy, maxSell, minTrade } = limits;
  if (gate === 0) return { value: accountType === 'DEMO' ? fallback : 0, reason: 'admin-disabled' };
  if (!maxBuy || !maxSell) return { value: fallback, reason: 'no-data' };
  const maximum = direction === 'buy' ? maxBuy : maxSell;
  if (profitLoss?.profit == null || profitLoss.loss == null) return { value: fallback > maximum ? 0 : fallback, reason: 'no-data' };

  const price = (request.unitPrices?.[direction] ?? 0) * request.divisor;
  const wanted = price > 0 ? (request.factorA * request.factorB * Math.max(profitLoss.profit, profitLoss.loss)) / price : 0;
  if (wanted > maximum) {
    return maximum <= minTrade
      ? { value: minTrade, reason: 'suggested-min-trade' }
      : { value: getMaxRoundedQuantity(stops, { ...limits, maximum }), reason: 'suggested-max-trade' };
  }

  const index = stops.findIndex(({ value }) => value > wanted);
  if (index === -1) return { value: round(wanted), reason: 'unexpected-error' };
  const before = stops[index - 1]?.value ?? 0;
  const stop = stops[index]!.value;
  const isOddEnd = stops.length > 1 && index === stops.length - 1 && !isMultiple(stop, 10 * minTrade);
  return {
    value: before > 0 && (isOddEnd || stop >= maximum) ? before : stop,
    reason: index === 0 ? 'suggested-min-trade' : 'suggested-calculated',
  };
}

/** The last stop that is round and within the maximum, or the one before it. */
export function getMaxRoundedQuantity(
  stops: Stops,
  { maximum, minTrade, maxOpenSell, maxOpenBuy }: Partial<QuantityLimits> & { maximum: number; minTrade: number },
): number {
  const values = stops.map(({ value }) => value);
  if (values[0] === 0) values.shift();
  const index = Math.max(
    0,
    values.findLastIndex((value) => value <= maximum),
  );
  const candidate = values[index] ?? minTrade;
  const isRound =
    candidate === maxOpenSell || candidate === maxOpenBuy || isMultiple(candidate, candidate > 10 * minTrade ? 10 * minTrade : minTrade);
  return index > 0 && minTrade > 0 && !isRound ? (values[index - 1] as number) : candidate;
}
