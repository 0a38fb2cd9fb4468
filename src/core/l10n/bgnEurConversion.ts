import { type CurrencyArguments, type CurrencyPreset, type FormatNumber, NumberFormatters } from './numberFormatters';

export type BgnEurCurrency = 'BGN' | 'EUR';

/** Lev to the euro, fixed by law. */
export const EurBgnRate = 1.95583;

/** Only these customers may see an account in euro as lev. */
export const CustomerIdsEligibleForEurBgnConversion = new Set<number>();

/** The amount is in the other currency of the two; without a currency it stays as it is. */
export function maybeConvertBgnEurPair(value: number, conversionCurrency: BgnEurCurrency | undefined): number {
  if (!conversionCurrency) return value;
  return conversionCurrency === 'BGN' ? value * EurBgnRate : value / EurBgnRate;
}

/** The currency to convert into, unless the amount is in that one already or in a third. */
export function getConversionCurrency(
  currency: string | undefined,
  displayCurrency: BgnEurCurrency | undefined,
): BgnEurCurrency | undefined {
  return displayCurrency && currency === (displayCurrency === 'BGN' ? 'EUR' : 'BGN') ? displayCurrency : undefined;
}

/** For amounts in the other currency of the two. */
export function getCurrencyFormatterWithBgnEurConversion<Preset extends Exclude<CurrencyPreset, 'custom'>>(
  languageCode: string,
  preset: Preset,
  conversionCurrency: BgnEurCurrency | undefined,
  ...args: CurrencyArguments<Preset>
): FormatNumber {
  const build = NumberFormatters.localised.currency[preset] as (...args: unknown[]) => FormatNumber;
  return (value) => build(languageCode, conversionCurrency, ...args)(maybeConvertBgnEurPair(value, conversionCurrency));
}
