import type { SubSystem } from '@/core/schemas/accountKinds';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import {
  floor,
  getFractionDigitsCount,
  getIntegerDigitsCount,
  getSignificantDigitsCount,
  leastNonzeroNumberWithPrecision,
  round,
  roundUpToTheNearestNumber,
} from './rounding';
import type { SliderStep } from './sliderSteps';
import { capitalise } from './text';

/** `precision`: the decimals to show it with. */
export type QuantityStop = Required<SliderStep>;

/** "iterate" for the steps of a slider, "base" for its start, "max" for its end. */
type StickyKind = 'base' | 'iterate' | 'max';

/** A range is cut into about so many steps. */
const STEP_COUNT = 40;

/** What a quantity may snap to, before its power of ten. */
export function getQuantityRoundingStickyNumbers(quantity: number, precision: number, kind: StickyKind): readonly number[] {
  if (kind === 'max') return [1, 1.5, 2, 3, 4, 5, 6, 7, 8, 9, 10];
  return kind === 'base' && getSignificantDigitsCount(quantity, precision) > 1 ? [1, 1.5, 2, 5, 10] : [1, 2, 5, 10];
}

/** To a number that reads well. From a quarter of the way on it goes up. */
export function roundQuantity(quantity: number, precision: number, kind: StickyKind): number {
  const least = leastNonzeroNumberWithPrecision(precision);
  if (quantity < least) return least;
  const exponent = quantity >= 1 ? getIntegerDigitsCount(quantity) - 1 : -Math.floor(-Math.log10(quantity)) - 1;
  let before = 0;
  for (const sticky of getQuantityRoundingStickyNumbers(quantity, precision, kind)) {
    const candidate = round(Number(`${sticky}e${exponent}`), precision);
    if (candidate > quantity) {
      return before === 0 || round((quantity - before) * 3 - (candidate - quantity), 12) >= 0 ? candidate : before;
    }
    before = candidate;
  }
  return round(quantity, precision);
}

/** A price or amount after a press on a stepper: from between two ticks to the next one. */
export function getNextTick(value: number, change: number, tick: number): number {
  const ticks = round(value / tick, 6);
  return ((change > 0 ? Math.floor(ticks) : Math.ceil(ticks)) + change / tick) * tick;
}

function getIterationQuantity(base: number, limit: number, minimum: number, precision: number): number {
  const range = limit - base;
  const step = range / STEP_COUNT;
  const isShort = (step <= minimum || base === minimum) && range < minimum;
  return roundQuantity(isShort ? step * 10 : step, precision, 'iterate');
}

type LinearQuantities = {
  /** What the customer's funds or holding allow. */
  maximum: number;
  /** Where the slider ends. */
  limit: number;
  minimum: number;
  /** 0 starts at nothing, or at the minimum when that is more than a step. */
  baseRatio?: number;
  baseFactor?: number;
  /** Keeps a start with decimals, and goes on from the next round number. */
  keepsBaseFirst?: boolean;
  precision: number;
  /** Of the stops between the first and the last. */
  iterationPrecision?: number;
};

function getBaseQuantity({ limit, minimum, baseRatio = 0, baseFactor = 1.5, precision }: LinearQuantities): number {
  if (baseRatio === 0) return roundQuantity(limit / STEP_COUNT, precision, 'iterate') > minimum ? 0 : minimum;
  const base = baseFactor * limit;
  return base <= 1.5 * minimum || base >= limit ? minimum : Math.max(minimum, roundQuantity(base, precision, 'base'));
}

/** The stops of a slider for quantities or amounts: some forty, each of them round. */
export function getLinearTradeQuantities(request: LinearQuantities): QuantityStop[] {
  const { maximum, limit, minimum, keepsBaseFirst = false, precision } = request;
  if (maximum < minimum) return [{ value: minimum, precision: Math.min(getFractionDigitsCount(minimum), precision) }];

  const iterationPrecision = request.iterationPrecision || precision;
  // A finer step would be rounded away, and the walk stand still.
  const getStep = (start: number) =>
    Math.max(getIterationQuantity(start, limit, minimum, precision), leastNonzeroNumberWithPrecision(iterationPrecision));

  const base = getBaseQuantity(request);
  let step = getStep(base);
  let width = getIntegerDigitsCount(base) + Math.min(iterationPrecision, getFractionDigitsCount(base));
  const getPrecision = (quantity: number, most: number) =>
    Math.min(most, Math.max(getFractionDigitsCount(quantity), width - getIntegerDigitsCount(quantity)));

  const stops: QuantityStop[] = [];
  const add = (quantity: number, stopPrecision: number) => {
    const value = round(quantity, stopPrecision);
    if (!stops.some((stop) => stop.value === value)) stops.push({ value, precision: stopPrecision });
  };

  let quantity = base;
  const next = roundUpToTheNearestNumber(Math.ceil(base), Math.max(1, 10 ** Math.round(Math.log10(step))));
  if (keepsBaseFirst && base >= 1 && getFractionDigitsCount(base) > 0 && next <= limit) {
    add(base, precision);
    step = getStep(next);
    quantity = next;
  }
  for (; quantity < limit; quantity = round(quantity + step, iterationPrecision)) {
    const stopPrecision = getPrecision(quantity, iterationPrecision);
    width = Math.max(width, getIntegerDigitsCount(quantity) + stopPrecision);
    add(quantity, stopPrecision);
  }
  // Rounded up, it would be more than may be ordered.
  const last = floor(limit, precision);
  if (last > (stops.at(-1)?.value ?? -1)) add(last, getPrecision(last, precision));
  return stops;
}

type SliderEnd = {
  accountType: SubSystem;
  /** Of the funds to what the order may cost. */
  stretchRatio: number;
  openMaximum: number;
  maximum: number;
  minimum: number;
  precision: number;
};

/** With real money a slider may reach past what the funds allow, but never past what may be opened. */
export function getMaxLimitQuantity({ accountType, stretchRatio, openMaximum, maximum, minimum, precision }: SliderEnd): number {
  if (accountType === 'DEMO') return Math.min(openMaximum, maximum);
  const stretch = maximum < openMaximum && stretchRatio > 0 && stretchRatio < 1 ? Math.max(2 * stretchRatio, 1.2) : 1;
  const wanted = Math.max(minimum + 12 * leastNonzeroNumberWithPrecision(precision), stretch * maximum);
  return Math.min(openMaximum, roundQuantity(wanted, precision, 'max'));
}

/** Whole steps between two whole numbers. */
export function getLinearRangeForSlider(from: number, to: number): { to: number; step: number } {
  return { to, step: to <= from ? to : getIterationQuantity(from, to, 1, 0) };
}

export type QuantityLimits = Record<'maxBuy' | 'maxSell' | 'maxOpenBuy' | 'maxOpenSell' | 'minTrade', number> & {
  /** The most that a market order may buy. */
  maxMarketOrderBuy?: number;
};
export type ValueLimits = Record<'minBuy' | 'maxBuy' | 'minSell' | 'maxSell' | 'sellThreshold', number>;

type Ticket<Limits> = Pick<SliderEnd, 'accountType' | 'stretchRatio'> &
  Pick<LinearQuantities, 'precision' | 'iterationPrecision' | 'baseFactor'> & { direction: TradingDirection; limits: Limits };

const getForDirection = <Name extends 'max' | 'maxOpen'>(
  limits: Record<`${Name}Buy` | `${Name}Sell`, number>,
  name: Name,
  direction: TradingDirection,
): number => limits[`${name}${capitalise(direction)}` as `${Name}Buy`];

export const getMaxQuantity = (limits: Pick<QuantityLimits, 'maxBuy' | 'maxSell'>, direction: TradingDirection): number =>
  getForDirection(limits, 'max', direction);
/** What may be held of the instrument at all. */
export const getMaxOpenQuantity = (limits: Pick<QuantityLimits, 'maxOpenBuy' | 'maxOpenSell'>, direction: TradingDirection): number =>
  getForDirection(limits, 'maxOpen', direction);

// CFDs have limits of their own for orders by value.
export const getMaxValue = (limits: Record<'maxBuyValue' | 'maxSellValue', number>, direction: TradingDirection): number =>
  direction === 'buy' ? limits.maxBuyValue : limits.maxSellValue;
export const getMaxOpenValue = (limits: Record<'maxOpenBuyValue' | 'maxOpenSellValue', number>, direction: TradingDirection): number =>
  direction === 'buy' ? limits.maxOpenBuyValue : limits.maxOpenSellValue;

/** The stops of a ticket for a number of shares. */
export function getEquityQuantityTradeQuantities({
  accountType,
  stretchRatio,
  direction,
  precision,
  limits,
  orderType,
  maxFundsQuantity,
  ...rest
}: Ticket<QuantityLimits> & {
  orderType: string;
  /** What all free funds buy; a stop of its own where market orders are limited. */
  maxFundsQuantity?: number;
}): QuantityStop[] {
  const maximum = getForDirection(limits, 'max', direction);
  const minimum = limits.minTrade;
  const openMaximum = getForDirection(limits, 'maxOpen', direction);
  const limit =
    direction === 'buy'
      ? getMaxLimitQuantity({ accountType, stretchRatio, openMaximum, maximum, minimum, precision })
      : floor(maximum, precision);
  const stops = getLinearTradeQuantities({ ...rest, maximum, limit, minimum, precision });
  const { maxMarketOrderBuy } = limits;
  if (direction !== 'buy' || orderType !== 'MARKET' || !maxMarketOrderBuy || maxFundsQuantity === undefined) return stops;
  const marker = { value: maxFundsQuantity, precision: Math.min(getFractionDigitsCount(maxFundsQuantity), precision) };
  return [
    ...stops.filter(({ value }) => value < Math.min(maxMarketOrderBuy, marker.value)),
    marker,
    ...stops.filter(({ value }) => value > marker.value),
  ];
}

/** The stops of a ticket for an amount of money. */
export function getEquityValueTradeQuantities({ direction, ...ticket }: Ticket<ValueLimits>): QuantityStop[] {
  return direction === 'buy' ? getBuyValues(ticket) : getSellValues(ticket);
}

const withMoneyPrecision = (stops: readonly QuantityStop[]): QuantityStop[] =>
  stops.map(({ value, precision }) => ({ value, precision: precision >= 1 ? 2 : 0 }));

type ValueTicket = Omit<Ticket<ValueLimits>, 'direction'>;

function getBuyValues({ accountType, stretchRatio, limits: { minBuy, maxBuy }, ...rest }: ValueTicket): QuantityStop[] {
  const limit = getMaxLimitQuantity({
    accountType,
    stretchRatio,
    openMaximum: 2 * maxBuy,
    maximum: maxBuy,
    minimum: minBuy,
    precision: rest.iterationPrecision || rest.precision,
  });
  const stops = getLinearTradeQuantities({ ...rest, maximum: maxBuy, limit, minimum: minBuy });
  const below = stops.findLastIndex(({ value }) => value < maxBuy);
  if (below === -1 || stops.some(({ value }) => value === maxBuy)) return withMoneyPrecision(stops);

  // All that there is must be among the stops: it takes the place of the nearer neighbour.
  const [before, after] = [stops[below]!, stops[below + 1]];
  const own = { value: maxBuy, precision: Math.max(getFractionDigitsCount(maxBuy), (after ?? before).precision) };
  const isNearAfter = after && maxBuy - before.value >= (after.value - before.value) / 2;
  return withMoneyPrecision(after ? stops.with(isNearAfter ? below + 1 : below, own) : [...stops, own]);
}

function getSellValues({ limits: { minSell, maxSell, sellThreshold }, ...rest }: ValueTicket): QuantityStop[] {
  const limit = sellThreshold > 0 ? sellThreshold : maxSell;
  if (minSell >= limit) return limit === 0 ? [] : [{ value: limit, precision: Math.max(2, getFractionDigitsCount(limit)) }];
  const stops = getLinearTradeQuantities({ ...rest, maximum: maxSell, limit, minimum: minSell });
  return withMoneyPrecision(stops.with(-1, { value: maxSell, precision: 2 }));
}

/** @public */
export const isAmountValid = (amount: number | null | undefined, limits: { maxAmount?: number | null }): boolean =>
  (amount ?? 0) <= (limits.maxAmount ?? 0);
