/*
 * Holds the number presets to exact texts, symbols and spaces included, through the real formatter
 * code with only the crash reporter replaced. Formatters are cached by the module for as long as
 * it lives, so the tests share them, and a source of customer facts set in one test stays in place
 * for those after it.
 */
import { logException } from '@/core/analytics/crashReporter';
import { setCustomerFactsSource } from '@/core/util/customerFacts';
import { NumberFormatters, customCurrencies, getNumberDecimalSeparator, getNumberGroupSeparator } from './numberFormatters';

// Jest lifts this call above the imports, so the formatters get the fake too. The factory makes
// its own function because the file's constants do not exist yet when it runs.
jest.mock('@/core/analytics/crashReporter', () => ({ logException: jest.fn() }));
const reported = jest.mocked(logException);

const { currency, number, percent } = NumberFormatters.localised;

// The presets are called while this table is built, before a test body runs. Some rows sit on a
// boundary: 12345 gets three significant digits and gives 12.3k, while -12345 gets two and gives
// -12k. In German, 999.995 rounds to four integer digits without a short form, so it is written
// whole as 1.000.
test.each([
  [currency['precision-2']('en', 'GBP'), { 1234.5: '£1,234.50', [-0.5]: '-£0.50', 0: '£0.00', [-0.004]: '£0.00', [-Infinity]: '-£∞' }],
  [currency['precision-2']('en', 'GBP', 'exceptZero'), { 2: '+£2.00', [-2]: '-£2.00', 0: '£0.00' }],
  [currency['precision-2']('en', 'GBP', 'never'), { [-2]: '£2.00' }],
  [currency['precision-2']('de', 'EUR'), { 1234.5: '1.234,50\u00A0€' }],
  [currency['precision-2']('en'), { 1234.5: '1,234.50' }],
  [currency['monetary-precision']('en', 'GBP'), { 12: '£12', 12.5: '£12.50' }],
  [currency['keep-precision']('en', 'USD'), { 12: '$12', 0.0375: '$0.0375', 1.5e-7: '$0.00000015' }],
  [currency['range-precision']('en', 'USD', 2, 4), { 1: '$1.00', 1.23456: '$1.2346' }],
  [currency.compact('en', 'GBP', undefined, 1, 0), { 1250000: '£1.3m' }],
  [currency.compact('de', 'GBP', undefined, 0, 1), { 12.5: '12,5\u00A0£', 1284.6: '1.285\u00A0£', 1250000: '1,3\u00A0Mio.\u00A0£' }],
  [currency.compact('de', 'EUR'), { 999.99: '999,99\u00A0€', 999.995: '1.000\u00A0€' }],
  [number.compact('en'), { 999.5: '999.5', 1234: '1.2k', 12345: '12.3k', [-12345]: '-12k', 1.234e12: '1.23tn' }],
  [number.compact('de'), { 999.996: '1.000', 1234: '1.234', [-12345]: '-12.345', 1234567: '1,23\u00A0Mio.' }],
  [number.ordinal('en'), { 0: '0th', 1.7: '1st', 2: '2nd', 3: '3rd', 11: '11th', 12: '12th', 21: '21st', 111: '111th', [-1]: '-1st' }],
  [number.ordinal(''), { 24: '24th' }],
  [number.ordinal('bg'), { 1.7: '1.7' }],
  [percent['const-precision']('en', 2), { 0.1234: '12.34%', [-0.00001]: '0.00%' }],
  [number.integer('en', 'always'), { [-0.4]: '+0', [-0.5]: '-1' }],
  [percent['keep-precision']('en'), { 0.1234: '12.34%', 0.5: '50%', 0.29: '29%', [0.07 / 100]: '0.07%' }],
  [number['max-precision']('', 2), { 1234.567: '1,234.57' }],
])('preset %#', (format, cases) => {
  // Object keys are strings, hence the Number. Keys and entries come in the same order, even where
  // the engine moves whole numbers to the front.
  expect(Object.keys(cases).map((value) => [value, format(Number(value))])).toEqual(Object.entries(cases));
});

test('keeps a formatter, and its function, for equal options', () => {
  expect(currency['precision-2']('en', 'GBP')).toBe(currency['precision-2']('en', 'GBP'));
  // The two option objects differ in identity, so this equality rests on the cache key, which is
  // joined from the option names and values in their order.
  expect(currency.custom('en', 'GBP', { signDisplay: 'always' })).toBe(currency.custom('en', 'GBP', { signDisplay: 'always' }));
});

test.each([
  ['en', 'GBP', { USD: '$1.00', AUD: 'A$1.00', CAD: 'CA$1.00', SEK: 'kr\u00A01.00', NOK: 'NOK\u00A01.00' }],
  ['en', 'AUD', { USD: 'US$1.00', AUD: '$1.00', CAD: 'CA$1.00' }],
  ['de', 'AUD', { USD: '1,00\u00A0USD', AUD: '1,00\u00A0$', CAD: '1,00\u00A0CA$' }],
  ['en', 'NOK', { USD: '$1.00', SEK: 'SEK\u00A01.00', NOK: 'kr\u00A01.00' }],
])('in “%s”, no two currencies look the same to an account in %s', (languageCode, currencyCode, expected) => {
  // The English formatters are reused from row to row, so US$ for an Australian account shows that
  // the account is read at each call.
  setCustomerFactsSource({ getFacts: () => ({ isLoggedIn: true, currencyCode }), subscribe: () => () => {} });
  const write = (code: string) => [code, currency['precision-2'](languageCode, code)(1)];
  expect(Object.fromEntries(Object.keys(expected).map(write))).toEqual(expected);
});

test('an unknown currency still shows the number, and is reported once', () => {
  expect(currency['precision-2']('en', 'GOLD')(12.5)).toBe('12.50');
  expect(currency['precision-2']('en', 'GOLD')(12.5)).toBe('12.50');
  expect(reported.mock.calls).toEqual([
    [
      'Error when creating formatter',
      { data: expect.objectContaining({ languageCode: 'en', errorMessage: expect.stringContaining('GOLD') }) },
    ],
  ]);
});

test('a custom currency stands where the pound sign would', () => {
  // Must come before the formatter is built, which reads the symbol once. In a string replacement
  // $& would mean the matched text, so this symbol shows that it is put in literally.
  customCurrencies.set({ from: 'XBT', to: '$&' });
  const formatter = currency.custom('en', 'XBT', { maximumFractionDigits: 2 });
  expect(formatter.format(-1)).toBe('-$&1.00');
  expect(formatter.formatToParts(1)[0]).toEqual({ type: 'currency', value: '$&' });
  expect(formatter.formatToParts(-0.001)).toEqual(formatter.formatToParts(0));
  expect(formatter.formatToParts(0).some(({ type }) => type === 'minusSign')).toBe(false);
});

test.each([
  ['en', ',', '.'],
  ['de', '.', ','],
  ['fr', '\u202F', ','],
])('separators of %s', (language, group, decimal) => {
  expect([getNumberGroupSeparator(language), getNumberDecimalSeparator(language)]).toEqual([group, decimal]);
});
