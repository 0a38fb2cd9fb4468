import { ceil, floor, leastNonzeroNumberWithPrecision, round } from '@/core/util/rounding';

/** The largest round number (1, 2 or 5, with zeros) up to that size, and no less than the least that a price can change by. */
export function getRoundStep(size: number, precision: number): number {
  const least = leastNonzeroNumberWithPrecision(precision);
  if (!(size > least)) return least;
  const power = 10 ** Math.floor(Math.log10(size));
  const factor = [5, 2, 1].find((candidate) => candidate * power <= size) ?? 1;
  return Math.max(least, round(factor * power, precision));
}

/** On to the next multiple of the step; never below the first. */
export function stepPrice(price: number, step: number, direction: 1 | -1, precision: number): number {
  const steps = direction === 1 ? floor(price / step) + 1 : ceil(price / step) - 1;
  return round(Math.max(1, steps) * step, precision);
}
