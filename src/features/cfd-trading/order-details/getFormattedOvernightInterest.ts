import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { round } from '@/core/util/rounding';

type Interest = {
  interest: number | undefined;
  /** A fraction. */
  dailyRate: number | undefined;
  fixedPrecision: number;
  currency: string | undefined;
  translationLanguageCode: string;
};

/** "£1.23 (0.01%)". An interest that is nothing has no rate either. */
export function getFormattedOvernightInterest({
  interest = 0,
  dailyRate,
  fixedPrecision,
  currency,
  translationLanguageCode,
}: Interest): string {
  const amount = round(interest, fixedPrecision);
  const text = NumberFormatters.localised.currency['const-precision'](translationLanguageCode, currency, fixedPrecision)(amount);
  if (!amount || !dailyRate) return text;
  return `${text} (${NumberFormatters.localised.percent['max-precision'](translationLanguageCode, 10)(Math.abs(dailyRate))})`;
}
