import type { QuantityStop } from '@/core/util/quantities';
import { getFractionDigitsCount, round } from '@/core/util/rounding';

/** Between 1 and 10: round numbers, each a little larger than the one before. */
const mantissas = [1, 1.1, 1.2, 1.3, 1.4, 1.5, 1.6, 1.8, 2, 2.2, 2.5, 2.8, 3, 3.5, 4, 4.5, 5, 5.5, 6, 6.5, 7, 7.5, 8, 8.5, 9, 9.5];

/**
 * The stops of a slider that ends with all that the customer can buy. They grow with the amount, so that who has much can still
 * choose little. Nothing for who can't buy the least. `precision`: of all but the last.
 */
export function getPurseStops(least: number, most: number, precision: number): QuantityStop[] | undefined {
  if (!(least > 0) || most < least) return undefined;
  const values = new Set([0, least]);
  for (let unit = 10 ** Math.floor(Math.log10(least)); unit < most; unit *= 10) {
    for (const mantissa of mantissas) {
      const value = round(mantissa * unit, precision);
      if (value > least && value < most) values.add(value);
    }
  }
  return [...values.add(most)].map((value) => ({ value, precision: getFractionDigitsCount(value) }));
}
