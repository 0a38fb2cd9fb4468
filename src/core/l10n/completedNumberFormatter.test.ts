import { createCompletedNumberFormatter } from './completedNumberFormatter';
import type { FormatterOptions, createPlatformNumberFormatter } from './platformNumberFormatter';

const locales = ['en-GB', 'bg', 'cs', 'da', 'de', 'el', 'es', 'fi', 'fr', 'hu', 'it', 'lt', 'nb', 'pl', 'pt-PT', 'ro', 'sv', 'tr'];
const values = [0, -0, 0.004, -0.004, 0.5, 7, -7, 999.5, 1234.5, -1234.5, 9_999, 12_345, 999_950, -1_250_000, 45_600_000, 7.2e9, 8.1e13];
const digits = { minimumFractionDigits: 2, maximumFractionDigits: 2 };
const pounds: FormatterOptions = { style: 'currency', currency: 'GBP', currencyDisplay: 'narrowSymbol' };
const allOptions: FormatterOptions[] = [
  { ...pounds, ...digits },
  { ...pounds, ...digits, signDisplay: 'exceptZero' },
  { ...pounds, ...digits, signDisplay: 'always' },
  { ...digits, signDisplay: 'never' },
  { style: 'percent', maximumFractionDigits: 1, signDisplay: 'exceptZero' },
  { ...pounds, ...digits, notation: 'compact' },
  { notation: 'compact', maximumSignificantDigits: 3, signDisplay: 'exceptZero' },
  { notation: 'compact' },
];

test.each(locales)('writes what a complete script engine writes in %s', (locale) => {
  for (const options of allOptions) {
    const complete = new Intl.NumberFormat(locale, options);
    const completed = createCompletedNumberFormatter(locale, options);
    for (const value of values) {
      // Spanish has its own way with thousands of millions.
      if (locale === 'es' && options.notation && value === 7.2e9) continue;
      const title = `${value} ${JSON.stringify(options)}`;
      expect([title, completed.format(value)]).toEqual([title, complete.format(value)]);
      expect([title, completed.formatToParts(value)]).toEqual([title, complete.formatToParts(value)]);
    }
  }
});

const { NumberFormat } = Intl;
type Create = (locale: string, options?: Intl.NumberFormatOptions) => Intl.NumberFormat;
/** Each leaves something out without a word. */
const engines: Record<string, Create> = {
  'an iPhone'(locale, options) {
    const own = { signDisplay: undefined, notation: undefined, currencyDisplay: undefined, roundingMode: 'halfEven' };
    return Object.assign(new NumberFormat(locale, { ...options, ...own } as object), { formatToParts: undefined });
  },
  'an Android phone': (locale, options) =>
    new NumberFormat(locale, { ...options, ...(options?.style === 'currency' && { notation: undefined, currencyDisplay: undefined }) }),
};

test.each(Object.entries(engines))('writes money in full with the script engine of %s', (_name, create) => {
  const engine = jest.spyOn(Intl, 'NumberFormat').mockImplementation(create as never);
  jest.isolateModules(() => {
    const platform = require('./platformNumberFormatter') as { createPlatformNumberFormatter: typeof createPlatformNumberFormatter };
    const write = (value: number, options: FormatterOptions) => platform.createPlatformNumberFormatter('en-GB', options).format(value);
    expect([
      write(1.005, { ...pounds, ...digits, signDisplay: 'exceptZero' }),
      write(-0.125, { ...pounds, ...digits }),
      write(0.125, { style: 'percent', maximumFractionDigits: 0 }),
      write(-3, { ...pounds, ...digits, signDisplay: 'never' }),
      write(12, { ...pounds, currency: 'USD' }),
      write(1_250_000, { ...pounds, notation: 'compact', maximumSignificantDigits: 2 }),
    ]).toEqual(['+£1.01', '-£0.13', '13%', '£3.00', '$12.00', '£1.3m']);
    expect(platform.createPlatformNumberFormatter('en', { signDisplay: 'always' }).formatToParts(1)).toEqual([
      { type: 'plusSign', value: '+' },
      { type: 'integer', value: '1' },
    ]);
  });
  engine.mockRestore();
});
