import { getCurrencyFormatter, getPercentFormatter } from '@/core/l10n/numberFormatters';
import type { NumberPart } from '@/core/l10n/platformNumberFormatter';
import { MinusSign } from '@/core/util/text';

export type AmountSymbol = {
  sign: string;
  /** With the space, if the language puts one between it and the number. */
  signWithSpace: string;
  position: 'prefix' | 'suffix';
};

const NO_BREAK_SPACE = '\u00A0';

function getSymbol(parts: readonly NumberPart[], type: 'currency' | 'percentSign'): AmountSymbol {
  const at = parts.findIndex((part) => part.type === type);
  const spaceAt = parts.findLastIndex((part) => part.type === 'literal' && part.value === NO_BREAK_SPACE);
  const sign = parts[at]?.value ?? '';
  return {
    sign,
    signWithSpace: spaceAt <= 0 ? sign : spaceAt < at ? NO_BREAK_SPACE + sign : sign + NO_BREAK_SPACE,
    position: at === 0 ? 'prefix' : 'suffix',
  };
}

const whole = { minimumFractionDigits: 0, maximumFractionDigits: 0 };

export const getCurrencySymbol = (languageCode: string, currency: string): AmountSymbol =>
  getSymbol(getCurrencyFormatter(languageCode, currency, whole).formatToParts(0), 'currency');

export const getPercentSymbol = (languageCode: string): AmountSymbol =>
  getSymbol(getPercentFormatter(languageCode, whole).formatToParts(0), 'percentSign');

export type AmountUnit = {
  currency?: string;
  /** The number is the percentage itself: 5 is five per cent. */
  percent?: boolean;
  prefix?: string;
  suffix?: string;
  estimated?: boolean;
  /** A fixed sign, none, or one that may be typed. */
  sign?: 'positive' | 'negative' | 'never' | 'input';
};

/** What stands around the number. */
export function getAffixes(languageCode: string, { currency, percent, estimated, sign, ...own }: AmountUnit) {
  const symbol = currency ? getCurrencySymbol(languageCode, currency) : percent ? getPercentSymbol(languageCode) : undefined;
  const prefix =
    (own.prefix ?? '') +
    (estimated ? '~' : '') +
    (sign === 'positive' ? '+' : sign === 'negative' ? MinusSign : '') +
    (symbol?.position === 'prefix' ? symbol.signWithSpace : '');
  const suffix = (symbol?.position === 'suffix' ? symbol.signWithSpace : '') + (own.suffix ?? '');
  return { symbol, prefix, suffix };
}
