export type SignDisplay = 'auto' | 'always' | 'never' | 'exceptZero';

export type FormatterOptions = Readonly<{
  style?: 'decimal' | 'currency' | 'percent';
  currency?: string;
  currencyDisplay?: 'narrowSymbol' | 'symbol';
  minimumFractionDigits?: number;
  maximumFractionDigits?: number;
  maximumSignificantDigits?: number;
  notation?: 'standard' | 'compact';
  signDisplay?: SignDisplay;
}>;

export type NumberPart = { type: string; value: string };

export type NumberFormatter = {
  /** May be passed around on its own. */
  format: (value: number) => string;
  formatToParts: (value: number) => NumberPart[];
  resolvedOptions: () => object;
};

/** What some phones' script engines leave out, without an error: signs and short forms just don't appear. */
const can = {
  splitIntoParts: once(() => new Intl.NumberFormat('en').formatToParts?.(1000).some(({ type }) => type === 'group') ?? false),
  writeSigns: once(() => new Intl.NumberFormat('en', { signDisplay: 'exceptZero' }).format(1) === '+1'),
  writeCompact: once(() => new Intl.NumberFormat('en', { notation: 'compact', maximumSignificantDigits: 3 }).format(12345) === '12.3K'),
};

export function createPlatformNumberFormatter(locale: string, options: FormatterOptions): NumberFormatter {
  const isComplete =
    can.splitIntoParts() &&
    (!options.signDisplay || options.signDisplay === 'auto' || can.writeSigns()) &&
    (options.notation !== 'compact' || can.writeCompact());
  if (isComplete) return withoutNegativeZero(new Intl.NumberFormat(locale, options));
  const { createCompletedNumberFormatter } = require('./completedNumberFormatter') as typeof import('./completedNumberFormatter');
  return withoutNegativeZero(createCompletedNumberFormatter(locale, options));
}

/** A loss of less than the last decimal reads as zero, and so has no minus. */
function withoutNegativeZero(formatter: NumberFormatter): NumberFormatter {
  const { format } = formatter;
  const readsAsZero = (value: number, text: string) => value <= 0 && value > -1 && !/[1-9]/.test(text);
  return {
    format(value) {
      const text = format(value);
      return readsAsZero(value, text) ? format(0) : text;
    },
    formatToParts: (value) => formatter.formatToParts(readsAsZero(value, format(value)) ? 0 : value),
    resolvedOptions: () => formatter.resolvedOptions(),
  };
}

function once(test: () => boolean): () => boolean {
  let result: boolean | undefined;
  return () => (result ??= test());
}
