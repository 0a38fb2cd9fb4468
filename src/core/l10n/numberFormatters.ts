import { getCustomerFacts } from '@/core/util/customerFacts';
import { createFormatterSafe } from './createFormatterSafe';
import { getPrecision } from './getPrecision';
import type { FormatterOptions, NumberFormatter, SignDisplay } from './platformNumberFormatter';
import { remember } from './remember';

/** From a currency code to the symbol that is shown for it. A formatter that is built already keeps its own. */
const customSymbols = new Map<string, string>();
export const customCurrencies = {
  set: ({ from, to }: { from: string; to: string }): void => void customSymbols.set(from, to),
  reset: (code: string): void => void customSymbols.delete(code),
  get: (code: string): string | undefined => customSymbols.get(code),
};

const formatters = new Map<string, NumberFormatter>();

function getCached(languageCode: string, options: FormatterOptions, create = createFormatterSafe): NumberFormatter {
  let key = languageCode;
  for (const name in options) key += `|${name}:${options[name as keyof FormatterOptions]}`;
  let formatter = formatters.get(key);
  if (!formatter) {
    formatter = create(languageCode, options);
    formatters.set(key, formatter);
  }
  return formatter;
}

export function getNumberFormatter(languageCode: string, options: FormatterOptions = {}): NumberFormatter {
  return getCached(languageCode, options);
}

export function getPercentFormatter(languageCode: string, options: FormatterOptions = {}): NumberFormatter {
  return getCached(languageCode, { ...options, style: 'percent' });
}

/** Without a currency code it writes a plain number. */
export function getCurrencyFormatter(
  languageCode: string,
  currencyCode: string | undefined,
  options: FormatterOptions = {},
): NumberFormatter {
  if (!currencyCode) return getCached(languageCode, options);
  return getCached(
    languageCode,
    { currencyDisplay: 'narrowSymbol', ...options, style: 'currency', currency: currencyCode },
    createCurrencyFormatter,
  );
}

/** Each list has one symbol: "$", "kr". It is the account's own currency's, or else the first one's. */
const sharedSymbols = [
  ['USD', 'AUD', 'CAD', 'HKD', 'NZD', 'SGD'],
  ['SEK', 'DKK', 'NOK'],
];

/** The others are written as "US$" or "A$". Asked for each amount, since the account changes. */
function createSharedSymbolFormatter(languageCode: string, options: FormatterOptions, sharing: readonly string[]): NumberFormatter {
  const short = createFormatterSafe(languageCode, options);
  const withCountry = createFormatterSafe(languageCode, { ...options, currencyDisplay: 'symbol' });
  // Some languages, such as German, know no longer symbol for US dollars.
  const isShort = withCountry.format(0) === short.format(0);
  const full = isShort ? createFormatterSafe(languageCode, { ...options, currencyDisplay: 'code' }) : withCountry;
  const get = () => {
    const own = getCustomerFacts().currencyCode ?? '';
    return options.currency === (sharing.includes(own) ? own : sharing[0]) ? short : full;
  };
  return {
    format: (value) => get().format(value),
    formatToParts: (value) => get().formatToParts(value),
    resolvedOptions: () => get().resolvedOptions(),
  };
}

/** A custom currency is written as pounds are, with its own symbol. */
function createCurrencyFormatter(languageCode: string, options: FormatterOptions): NumberFormatter {
  const symbol = customSymbols.get(options.currency!);
  if (symbol === undefined) {
    const sharing = sharedSymbols.find((codes) => codes.includes(options.currency!));
    return sharing ? createSharedSymbolFormatter(languageCode, options, sharing) : createFormatterSafe(languageCode, options);
  }
  const inner = createFormatterSafe(languageCode, { ...options, currency: 'GBP' });
  const formatToParts = (value: number) =>
    inner.formatToParts(value).map((part) => (part.type === 'currency' ? { ...part, value: symbol } : part));
  return {
    format: (value) =>
      formatToParts(value)
        .map((part) => part.value)
        .join(''),
    formatToParts,
    resolvedOptions: () => inner.resolvedOptions(),
  };
}

export type FormatNumber = (value: number) => string;

const digits = (least: number, most: number, signDisplay?: SignDisplay): FormatterOptions => ({
  minimumFractionDigits: least,
  maximumFractionDigits: most,
  ...(signDisplay && { signDisplay }),
});

// More decimals than this are noise of the arithmetic, and more than some engines take.
const MOST_DECIMALS = 20;

/** 0.07 % as a fraction is 0.0007000000000000001: more digits than these no value has by itself. */
const SIGNIFICANT_DIGITS = 15;

/**
 * German has no short form of thousands: with a single decimal they would look like an amount that lacks one, and 1,234 as 1,200 like a
 * count.
 */
function isWrittenOut(short: NumberFormatter, value: number): boolean {
  // Most amounts are smaller. 999.995 is rounded to a thousand.
  if (Math.abs(value) < 999) return false;
  const parts = short.formatToParts(value);
  const digits = parts.filter(({ type }) => type === 'integer').map((part) => part.value);
  return digits.join('').length > 3 && !parts.some(({ type }) => type === 'compact');
}

/** A function that shows each value with the decimals that it has. */
function keepPrecision(getFormatter: (options: FormatterOptions) => NumberFormatter, sign?: SignDisplay, scale = 0): FormatNumber {
  const getFormat = remember((precision: number) => getFormatter(digits(precision, precision, sign)).format);
  return (value) => {
    const precision = getPrecision(Number(value.toPrecision(SIGNIFICANT_DIGITS)));
    return getFormat(Math.min(MOST_DECIMALS, Math.max(0, precision - scale)))(value);
  };
}

/**
 * By kind and preset. Each takes the translation language first, currencies their code second, and gives a function from a number to
 * its text, the same one for the same arguments; "custom" gives the whole formatter. Percentages are fractions: 0.05 is five per cent.
 */
export const NumberFormatters = {
  localised: {
    currency: {
      'precision-2': remember(
        (language: string, currency?: string, sign?: SignDisplay) => getCurrencyFormatter(language, currency, digits(2, 2, sign)).format,
      ),
      'const-precision': remember(
        (language: string, currency: string | undefined, precision: number, sign?: SignDisplay) =>
          getCurrencyFormatter(language, currency, digits(precision, precision, sign)).format,
      ),
      integer: remember(
        (language: string, currency?: string, sign?: SignDisplay) => getCurrencyFormatter(language, currency, digits(0, 0, sign)).format,
      ),
      'max-precision': remember(
        (language: string, currency: string | undefined, most: number, sign?: SignDisplay) =>
          getCurrencyFormatter(language, currency, digits(0, most, sign)).format,
      ),
      'range-precision': remember(
        (language: string, currency: string | undefined, least: number, most: number, sign?: SignDisplay) =>
          getCurrencyFormatter(language, currency, digits(least, most, sign)).format,
      ),
      'keep-precision': remember((language: string, currency?: string, sign?: SignDisplay) =>
        keepPrecision((options) => getCurrencyFormatter(language, currency, options), sign),
      ),
      /** 12 and 12.50. */
      'monetary-precision': remember((language: string, currency?: string, sign?: SignDisplay): FormatNumber => {
        const formatWhole = getCurrencyFormatter(language, currency, digits(0, 0, sign)).format;
        const formatCents = getCurrencyFormatter(language, currency, digits(2, 2, sign)).format;
        return (value) => (Number.isInteger(value) ? formatWhole(value) : formatCents(value));
      }),
      compact: remember((language: string, currency?: string, sign?: SignDisplay, least: number = 2, most: number = 2): FormatNumber => {
        const short = getCurrencyFormatter(language, currency, { notation: 'compact', ...digits(least, Math.max(least, most), sign) });
        const formatWhole = getCurrencyFormatter(language, currency, digits(0, 0, sign)).format;
        return (value) => (isWrittenOut(short, value) ? formatWhole(value) : short.format(value));
      }),
      custom: getCurrencyFormatter,
    },
    number: {
      'const-precision': remember(
        (language: string, precision: number, sign?: SignDisplay) =>
          getNumberFormatter(language, digits(precision, precision, sign)).format,
      ),
      integer: remember((language: string, sign?: SignDisplay) => getNumberFormatter(language, digits(0, 0, sign)).format),
      'max-precision': remember(
        (language: string, most: number, sign?: SignDisplay) => getNumberFormatter(language, digits(0, most, sign)).format,
      ),
      'range-precision': remember(
        (language: string, least: number, most: number, sign?: SignDisplay) =>
          getNumberFormatter(language, digits(least, most, sign)).format,
      ),
      'keep-precision': remember((language: string, sign?: SignDisplay) =>
        keepPrecision((options) => getNumberFormatter(language, options), sign),
      ),
      compact: remember(createCompactFormat),
      /** English has suffixes, also where only the app's own texts are there; other languages show the plain number. */
      ordinal: remember(
        (language: string): FormatNumber =>
          (value) =>
            language === 'en' || language === '' ? addEnglishOrdinalSuffix(Math.trunc(value)) : String(value),
      ),
      custom: getNumberFormatter,
    },
    percent: {
      'const-precision': remember(
        (language: string, precision: number, sign?: SignDisplay) =>
          getPercentFormatter(language, digits(precision, precision, sign)).format,
      ),
      integer: remember((language: string, sign?: SignDisplay) => getPercentFormatter(language, digits(0, 0, sign)).format),
      'max-precision': remember(
        (language: string, most: number, sign?: SignDisplay) => getPercentFormatter(language, digits(0, most, sign)).format,
      ),
      'range-precision': remember(
        (language: string, least: number, most: number, sign?: SignDisplay) =>
          getPercentFormatter(language, digits(least, most, sign)).format,
      ),
      'keep-precision': remember((language: string, sign?: SignDisplay) =>
        keepPrecision((options) => getPercentFormatter(language, options), sign, 2),
      ),
      custom: getPercentFormatter,
    },
  },
};

/** What a preset takes after the language. */
export type ArgumentsOf<Preset> = Preset extends (languageCode: string, ...args: infer Args) => unknown ? Args : never;

type CurrencyPresets = typeof NumberFormatters.localised.currency;
export type CurrencyPreset = keyof CurrencyPresets;
/** What follows the currency code. */
export type CurrencyArguments<Preset extends CurrencyPreset> =
  ArgumentsOf<CurrencyPresets[Preset]> extends [unknown?, ...infer Args] ? Args : never;

function createCompactFormat(language: string, sign?: SignDisplay, least = 0, most?: number): FormatNumber {
  const formatPlain = getNumberFormatter(language, digits(least, most ?? Math.max(least, 2), sign)).format;
  const formatWhole = getNumberFormatter(language, digits(0, 0, sign)).format;
  const getShort = remember((maximumSignificantDigits: number, decimals: number) =>
    getNumberFormatter(language, { notation: 'compact', maximumSignificantDigits, ...digits(0, most ?? decimals, sign) }),
  );
  return (value) => {
    if (Math.abs(value) < 1000) return formatPlain(value);
    // By the value, not its size: negative ones always take two digits.
    const short = getShort(value >= 10_000 ? 3 : 2, value >= 1e12 ? 2 : 1);
    return isWrittenOut(short, value) ? formatWhole(value) : short.format(value);
  };
}

function addEnglishOrdinalSuffix(value: number): string {
  const lastTwo = Math.abs(value) % 100;
  const suffix = lastTwo >= 11 && lastTwo <= 13 ? undefined : ['th', 'st', 'nd', 'rd'][lastTwo % 10];
  return value + (suffix ?? 'th');
}

const separators = new Map<string, { group: string; decimal: string }>();

function getSeparators(languageCode: string) {
  let found = separators.get(languageCode);
  if (!found) {
    const formatter = getNumberFormatter(languageCode);
    const find = (type: string, value: number) => formatter.formatToParts(value).find((part) => part.type === type)?.value ?? '';
    found = { group: find('group', 1_000_000), decimal: find('decimal', 0.1) };
    separators.set(languageCode, found);
  }
  return found;
}

export const getNumberGroupSeparator = (languageCode: string): string => getSeparators(languageCode).group;

export const getNumberDecimalSeparator = (languageCode: string): string => getSeparators(languageCode).decimal;
