/*
 * Judges a CFD order by figures it is given, without reading any store or showing anything. One
 * validator asks whether the smallest order is possible at all, the other whether a certain amount
 * is within its limits. Both return undefined for no objection, so callers can chain them and take
 * the first error.
 */
import type { SubSystem } from '@/core/schemas/accountKinds';
import type { CfdInstrumentSettings } from '@/core/schemas/orders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getMaxOpenQuantity, getMaxQuantity } from '@/core/util/quantities';
import { round } from '@/core/util/rounding';

export type CfdOrderError =
  | { type: 'insufficientFunds' }
  | { type: 'limitExceeded'; direction: TradingDirection; userInputPercentOfLimit?: number }
  | { type: 'valueTooLow' | 'quantityTooLow'; min: number; userInputPercentOfLimit: number }
  | { type: 'valueTooHigh' | 'quantityTooHigh'; max: number; userInputPercentOfLimit: number };

export const calculateUserInputPercentOfLimit = (input: number, limit: number): number => round((input / limit) * 100, 2);

/** Whether there is money for the least of orders. What reduces or turns a position needs none. */
export function validateFundsForCfdOrder({
  instrumentSettings,
  direction,
  existingPositionDirection,
  freeFunds,
}: {
  instrumentSettings: CfdInstrumentSettings;
  direction: TradingDirection;
  existingPositionDirection?: TradingDirection;
  freeFunds: number | undefined;
}): CfdOrderError | undefined {
  if (existingPositionDirection && existingPositionDirection !== direction) return undefined;
  const { minTrade } = instrumentSettings;
  const maximum = getMaxQuantity(instrumentSettings, direction);
  // Free funds that are unknown count as none here.
  if (maximum === 0 && (!freeFunds || freeFunds < 0)) return { type: 'insufficientFunds' };
  if (maximum >= minTrade) return undefined;
  // Tells a lack of room from a lack of money. With a least order of 1 and funds for 0.5, room for
  // 100 means insufficient funds, and room for 0 means the limit is reached.
  return getMaxOpenQuantity(instrumentSettings, direction) <= minTrade
    ? { type: 'limitExceeded', direction }
    : { type: 'insufficientFunds' };
}

/** Whether the amount may be ordered. The limits are in money or a quantity, as the order is. */
export function validateLimitsForCfdOrder({
  value,
  min,
  maxOpen,
  maxFunds,
  tradingType,
  direction,
  isValueOrder,
}: {
  value: number;
  min: number;
  /** What may be held at all. */
  maxOpen: number;
  /** What the funds are good for. */
  maxFunds: number;
  tradingType: SubSystem;
  direction: TradingDirection;
  isValueOrder: boolean;
}): CfdOrderError | undefined {
  const max = tradingType === 'DEMO' ? maxFunds : maxOpen;
  const getPercentOf = (limit: number) => ({ userInputPercentOfLimit: calculateUserInputPercentOfLimit(value, limit) });
  if (value <= max) {
    // An amount of 0 passes, so an empty entry isn't called too low.
    return value === 0 || value >= min ? undefined : { type: isValueOrder ? 'valueTooLow' : 'quantityTooLow', min, ...getPercentOf(min) };
  }
  // Must come before the percentages below, which would divide by a limit of 0.
  if (max <= 0) return undefined;
  if (tradingType === 'DEMO' && min > maxFunds && min < maxOpen) return { type: 'insufficientFunds' };
  // Holds for every account but a demo one, as max is maxOpen there. A demo account gets here only
  // when its funds reach at least as far as maxOpen.
  if (maxOpen <= max) return { type: 'limitExceeded', direction, ...getPercentOf(max) };
  return { type: isValueOrder ? 'valueTooHigh' : 'quantityTooHigh', max, ...getPercentOf(max) };
}
