export type SignDisplay = 'auto' | 'always' | 'never' | 'exceptZero';

export type FormatterOptions = Readonly<{
  style?: 'decimal' | 'currency' | 'percent';
  currency?: string;
  currencyDisplay?: 'narrowSymbol' | 'symbol' | 'code';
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

/**
 * No phone's script engine does all of this, and none says so: signs, short forms and narrow symbols are missing, sometimes for money
 * alone, and an iPhone's rounds halves to the even digit.
 */
const isEngineComplete = once(() => {
  const write = (value: number, options: FormatterOptions) => new Intl.NumberFormat('en-GB', options).format(value);
  const dollars = { style: 'currency', currency: 'USD', currencyDisplay: 'narrowSymbol', maximumFractionDigits: 2 } as const;
  return (
    (new Intl.NumberFormat('en').formatToParts?.(1000).some(({ type }) => type === 'group') ?? false) &&
    write(0.125, dollars) === '$0.13' &&
    write(1, { ...dollars, signDisplay: 'exceptZero' }) === '+$1.00' &&
    write(0, { ...dollars, signDisplay: 'exceptZero' }) === '$0.00' &&
    write(-1, { ...dollars, signDisplay: 'never' }) === '$1.00' &&
    /^\$12\.35k$/i.test(write(12_345, { ...dollars, notation: 'compact' }))
  );
});

export function createPlatformNumberFormatter(locale: string, options: FormatterOptions): NumberFormatter {
  if (isEngineComplete()) return withoutNegativeZero(new Intl.NumberFormat(locale, options));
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
