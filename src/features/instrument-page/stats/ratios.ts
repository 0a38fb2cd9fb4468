/*
 * Turns raw company and fund figures into localised text, with a dash wherever there is nothing to
 * tell.
 */
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { Dash } from '@/core/util/symbols';

/** What the service writes for a figure that it lacks. */
const MISSING = -99_999.99;

/** Prices in pence, amounts in pounds. */
export const getCurrencyForRatios = (currency: string | null | undefined): string => (currency === 'GBX' ? 'GBP' : (currency ?? ''));

export function formatNumericalRatioValue(
  value: number | null | undefined,
  kind: 'percent' | 'number' | 'price',
  currency: string,
  languageCode: string,
): string {
  // Zero counts as missing too, along with null and undefined. Percentages arrive as whole per
  // cents, so 1.25 is divided to 0.0125 before formatting.
  if (!value || value === MISSING) return Dash;
  const { localised } = NumberFormatters;
  switch (kind) {
    case 'percent':
      return localised.percent['range-precision'](languageCode, 0, 2)(value / 100);
    case 'number':
      return localised.number.compact(languageCode)(value);
    case 'price':
      return localised.currency.compact(languageCode, currency)(value);
  }
}
