import { round } from '@/core/util/rounding';
import type { FormatterOptions, NumberFormatter, NumberPart } from './platformNumberFormatter';

/** What follows thousands, millions, billions and trillions. German writes its thousands out. */
const compactWords: Readonly<Record<string, readonly string[]>> = {
  en: ['k', 'm', 'bn', 'tn'],
  bg: [' хил.', ' млн.', ' млрд.', ' трлн.'],
  cs: [' tis.', ' mil.', ' mld.', ' bil.'],
  da: [' t', ' mio.', ' mia.', ' bio.'],
  de: ['', ' Mio.', ' Mrd.', ' Bio.'],
  el: [' χιλ.', ' εκ.', ' δισ.', ' τρισ.'],
  es: [' mil', ' M', ' mil M', ' B'],
  et: [' tuh', ' mln', ' mld', ' trln'],
  fi: [' t.', ' milj.', ' mrd.', ' bilj.'],
  fr: [' k', ' M', ' Md', ' Bn'],
  hr: [' tis.', ' mil.', ' mlr.', ' bil.'],
  hu: [' E', ' M', ' Mrd', ' B'],
  it: ['K', ' Mln', ' Mld', ' Bln'],
  lt: [' tūkst.', ' mln.', ' mlrd.', ' trln.'],
  lv: [' tūkst.', ' milj.', ' mljrd.', ' trilj.'],
  nb: ['k', ' mill.', ' mrd.', ' bill.'],
  nl: ['K', ' mln.', ' mld.', ' bln.'],
  pl: [' tys.', ' mln', ' mld', ' bln'],
  pt: [' mil', ' M', ' mM', ' Bi'],
  ro: [' K', ' mil.', ' mld.', ' tril.'],
  ru: [' тыс.', ' млн', ' млрд', ' трлн'],
  sk: [' tis.', ' mil.', ' mld.', ' bil.'],
  sl: [' tis.', ' mio.', ' mrd.', ' bil.'],
  sv: [' tn', ' mn', ' md', ' bn'],
  tr: [' B', ' Mn', ' Mr', ' Tn'],
  uk: [' тис.', ' млн', ' млрд', ' трлн'],
};

const MINUS = /[-\u2212]/;

type Writer = (value: number) => string;

/** "US$", "CA$" and "JP¥" for a customer elsewhere. */
const COUNTRY_OF_SYMBOL = /(?:[A-Z]{2}|A)(?=[$¥£])/;

/** The engine's own formatter, with halves rounded away from zero: some round them to the even digit. */
function createWriter(locale: string, options: Intl.NumberFormatOptions): Writer {
  const native = new Intl.NumberFormat(locale, options);
  const { style, currencyDisplay, maximumSignificantDigits: significant } = options;
  const most = options.maximumFractionDigits ?? native.resolvedOptions().maximumFractionDigits ?? 0;
  const getDecimals = (size: number) =>
    significant ? significant - 1 - Number(size.toExponential().split('e')[1]) : most + (style === 'percent' ? 2 : 0);
  return (value) => {
    const size = round(Math.abs(value), getDecimals(Math.abs(value)));
    const text = native.format(value < 0 || Object.is(value, -0) ? -size : size);
    return currencyDisplay === 'narrowSymbol' ? text.replace(COUNTRY_OF_SYMBOL, '') : text;
  };
}

/**
 * For script engines whose own formatter writes digits, separators and currencies, but neither signs, short forms nor parts.
 * Each is added to the text that the engine's formatter gives.
 */
export function createCompletedNumberFormatter(locale: string, options: FormatterOptions): NumberFormatter {
  const { signDisplay = 'auto', notation, ...rest } = options;
  const words = (compactWords[locale.slice(0, 2)] ?? compactWords.en!).map((word) => word.replaceAll(' ', '\u00A0'));
  const write = notation === 'compact' ? createCompactWriter(locale, rest, words) : createWriter(locale, rest);
  let decimal: string | undefined;

  const format = (value: number): string => {
    if (signDisplay === 'auto') return write(value);
    const unsigned = write(Math.abs(value));
    if (signDisplay === 'never' || (signDisplay === 'exceptZero' && !/[1-9]/.test(unsigned))) return unsigned;
    const negative = write(-Math.abs(value));
    if (value < 0 || Object.is(value, -0)) return negative;
    return MINUS.test(negative) ? negative.replace(MINUS, '+') : `+${unsigned}`;
  };

  return {
    format,
    formatToParts(value) {
      decimal ??= new Intl.NumberFormat(locale, { minimumFractionDigits: 1 }).format(0.5).replace(/\d/g, '');
      return splitIntoParts(format(value), decimal, notation === 'compact' ? words : []);
    },
    resolvedOptions: () => ({
      ...new Intl.NumberFormat(locale, rest).resolvedOptions(),
      signDisplay,
      notation: notation ?? 'standard',
    }),
  };
}

function createCompactWriter(locale: string, options: FormatterOptions, words: readonly string[]): Writer {
  const { minimumFractionDigits: least, maximumFractionDigits: most, maximumSignificantDigits } = options;
  const hasDigits = (least ?? most ?? maximumSignificantDigits) !== undefined;
  const createWriters = (digits: FormatterOptions) => ({
    format: createWriter(locale, { ...options, ...digits }),
    formatUngrouped: createWriter(locale, { ...options, ...digits, useGrouping: false }),
    writePlain: createWriter('en', { ...digits, useGrouping: false }),
  });
  const large = createWriters({ minimumFractionDigits: least ?? 0, maximumFractionDigits: most ?? least ?? 0, maximumSignificantDigits });
  const small = hasDigits ? large : createWriters({ maximumSignificantDigits: 2 });

  return (value) => {
    const size = Math.abs(value);
    const round = (number: number) => Number(large.writePlain(number));
    let power = size >= 1e12 ? 4 : size >= 1e9 ? 3 : size >= 1e6 ? 2 : size >= 1e3 ? 1 : 0;
    const getUnit = () => (words[power - 1] ? 1000 ** power : 1);
    // 999,950 is a million once it is rounded.
    if (power < 4 && round(size / getUnit()) * getUnit() >= 1000 ** (power + 1)) power++;
    const word = words[power - 1] ?? '';
    const scaled = value / getUnit();
    const { format, formatUngrouped } = Math.abs(scaled) < 10 ? small : large;
    const text = round(Math.abs(scaled)) < 10_000 ? formatUngrouped(scaled) : format(scaled);
    return word ? text.replace(/\d(?=\D*$)/, (digit) => digit + word) : text;
  };
}

function splitIntoParts(text: string, decimal: string, words: readonly string[]): NumberPart[] {
  const [, before = '', number = '', after = ''] = /^(\D*)(.*\d)?(.*)$/su.exec(text) ?? [];
  const decimalAt = number.lastIndexOf(decimal);
  const integer = decimalAt === -1 ? number : number.slice(0, decimalAt);
  const parts = [...splitAffix(before, words)];
  for (const part of integer.match(/\d+|\D+/g) ?? []) parts.push({ type: /\d/.test(part) ? 'integer' : 'group', value: part });
  if (decimalAt !== -1) {
    parts.push({ type: 'decimal', value: decimal }, { type: 'fraction', value: number.slice(decimalAt + decimal.length) });
  }
  return [...parts, ...splitAffix(after, words)];
}

function* splitAffix(affix: string, words: readonly string[]): Generator<NumberPart> {
  const word = words.findLast((candidate) => candidate && affix.startsWith(candidate))?.trimStart() ?? '';
  const [space = '', rest = ''] = word
    ? [affix.slice(0, affix.indexOf(word)), affix.slice(affix.indexOf(word) + word.length)]
    : ['', affix];
  if (space) yield { type: 'literal', value: space };
  if (word) yield { type: 'compact', value: word };
  for (const [value] of rest.matchAll(/[-\u2212+%]|[\s\u200E\u200F\u061C]+|[^-\u2212+%\s\u200E\u200F\u061C]+/g)) {
    yield { type: affixTypes[value] ?? (/^[\s\u200E\u200F\u061C]/.test(value) ? 'literal' : getWordType(value)), value };
  }
}

const affixTypes: Readonly<Record<string, string>> = { '-': 'minusSign', '\u2212': 'minusSign', '+': 'plusSign', '%': 'percentSign' };

const getWordType = (word: string): string => (word === '∞' ? 'infinity' : word === 'NaN' ? 'nan' : 'currency');
