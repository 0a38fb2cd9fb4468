/*
 * Renders the formatter hooks and calls what they return, mostly against the real presets, so the
 * expected strings show language, currency and time zone at work together. Language, time zone and
 * customer facts are kept outside React and outlive a test: the language is set back before each
 * one, while the facts stay until `logInAs` replaces them. Changes to the store are wrapped in
 * `act`, so that a mounted hook has rendered again before its result is read.
 */
import { act, renderHook } from '@testing-library/react';
import { logException } from '@/core/analytics/crashReporter';
import { type CustomerFacts, setCustomerFactsSource } from '@/core/util/customerFacts';
import { setDateFormattersTimeZone } from './dateFormatters';
import { formatNumberWithCloseToZeroRounding } from './formatNumberWithCloseToZeroRounding';
import { useAccountCurrencyFormatter, useCurrencyFormatter, useDateFormatter } from './formatterHooks';
import { addTextsForLanguageCode, setCurrentLanguageCode } from './localisationStore';
import { NumberFormatters } from './numberFormatters';
import { useDealerSpecificTranslate, useTradingTypeOrDealerSpecificTranslate } from './specificTranslate';

jest.mock('@/core/analytics/crashReporter', () => ({ logException: jest.fn() }));

/**
 * Replaces the whole source, so a fact that isn't passed is absent and not left over from an
 * earlier call. Nobody is told of the change, which is why the tests render a new hook after each
 * login.
 */
const logInAs = (facts: Partial<CustomerFacts>) =>
  setCustomerFactsSource({ getFacts: () => ({ isLoggedIn: true, ...facts }), subscribe: () => () => {} });

beforeEach(() => act(() => setCurrentLanguageCode('en')));

test('a formatter stays the same function until the language or an argument changes', () => {
  const { result, rerender } = renderHook(({ currency }) => useCurrencyFormatter('precision-2', currency, 'exceptZero'), {
    initialProps: { currency: 'GBP' },
  });
  const first = result.current;
  expect(first(1234.5)).toBe('+£1,234.50');
  rerender({ currency: 'GBP' });
  expect(result.current).toBe(first);
  rerender({ currency: 'USD' });
  expect(result.current(1)).toBe('+$1.00');
  // No rerender is asked for here: the hook hears of the language from the store, which keeps "DE"
  // as "de".
  act(() => setCurrentLanguageCode('DE'));
  expect(result.current(1234.5)).toBe('+1.234,50\u00A0$');
});

test('a preset that fails is reported and still leaves a formatter', () => {
  const preset = jest.spyOn(NumberFormatters.localised.currency, 'integer').mockImplementation(() => {
    throw new Error('No such thing');
  });
  const { result, rerender } = renderHook(() => useCurrencyFormatter('integer', 'GBP'));
  // The second render must not build again: a failure is remembered like a success, so only one
  // report is expected below.
  rerender();
  expect(result.current(1234.5)).toBe('1,234.5');
  expect(jest.mocked(logException).mock.calls).toEqual([
    ['Error creating currency NumberFormatter', { data: { message: 'No such thing' }, severity: 'error' }],
  ]);
  preset.mockRestore();
});

test('the account’s formatter knows its currency, and does without one', () => {
  logInAs({ currencyCode: 'EUR' });
  expect(renderHook(() => useAccountCurrencyFormatter('const-precision', 1)).result.current(2)).toBe('€2.0');
  // Without a currency the preset itself still writes the number: the one decimal is kept, and the
  // fallback is never told of a precision.
  logInAs({});
  expect(renderHook(() => useAccountCurrencyFormatter('const-precision', 1)).result.current(2)).toBe('2.0');
});

test('dates follow the time zone, calendar dates don’t', () => {
  act(() => setDateFormattersTimeZone('Europe/Sofia'));
  const { result } = renderHook(() => useDateFormatter('1 Jan 1970, 00:00'));
  const midnight = Date.UTC(2026, 0, 1);
  expect(result.current(midnight)).toBe('1 Jan 2026, 02:00');
  act(() => setDateFormattersTimeZone('America/New_York'));
  expect(result.current(midnight)).toBe('31 Dec 2025, 19:00');
  // Still in New York: read as midnight UTC, this date would come out as 3 May 1990, 20:00.
  expect(result.current('1990-05-04')).toBe('4 May 1990, 00:00');
});

test('special texts win over general ones', () => {
  addTextsForLanguageCode('en', { 'fee.ISA': 'isa', 'fee.KORA': 'kora', fee: 'all', 'rate.KORA': '{rate} for kora', rate: '{rate}' });
  logInAs({ dealer: 'KORA', tradingType: 'ISA' });
  const byType = renderHook(useTradingTypeOrDealerSpecificTranslate).result.current;
  const byDealer = renderHook(useDealerSpecificTranslate).result.current;
  // "none" has no text, so the next key is tried, and of the two values for `rate` the later one
  // wins.
  expect([byType(['fee']), byDealer(['fee']), byDealer(['none', 'rate'], { rate: 1 }, { rate: 2 })]).toEqual(['isa', 'kora', '2 for kora']);
  logInAs({});
  expect(renderHook(useTradingTypeOrDealerSpecificTranslate).result.current(['fee'])).toBe('all');
});

// 0.004 would round to 0.00 and is shown as "<0.01", while 0.005 rounds up to 0.01 and needs no
// sign. The flag decides for zero alone; a small negative number stays "0.00" even with it.
test.each([
  [0.004, false, '<0.01'],
  [0.005, false, '0.01'],
  [0, true, '<0.01'],
  [0, false, '0.00'],
  [-0.004, true, '0.00'],
  [NaN, true, ''],
])('close to zero: %s', (value, isZeroSmall, text) => {
  expect(formatNumberWithCloseToZeroRounding(value, NumberFormatters.localised.number['const-precision']('en', 2), isZeroSmall)).toBe(text);
});
