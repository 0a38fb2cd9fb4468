import { render, screen } from '@testing-library/react';
import { getCurrencyFormatter } from '@/core/l10n/numberFormatters';
import { CurrencyAmount, splitAmount } from './CurrencyAmount';
import { splitInsignificantDigits } from './legacy/LegacyCurrencyAmount';

const split = (language: string, currency: string, value: number, digits = 2) =>
  splitAmount(getCurrencyFormatter(language, currency, { minimumFractionDigits: digits }).formatToParts(value));
const mark = (segments: readonly { isSymbol: boolean; text: string }[]) =>
  segments.map(({ isSymbol, text }) => (isSymbol ? `[${text}]` : text)).join('|');

test.each([
  ['en', 'GBP', 1234.56, '[£]|1,234.56'],
  ['en', 'GBP', -5, '-|[£]|5.00'],
  ['de', 'EUR', 1234.56, '1.234,56|[\u00A0€]'],
  ['nl', 'EUR', -5, '[€\u00A0]|-5,00'],
])('in %s, %s %d is drawn as %s', (language, currency, value, drawn) => {
  expect(mark(split(language, currency, value))).toBe(drawn);
});

test('the last digits of a price stand apart, past a separator too', () => {
  expect(mark(splitInsignificantDigits(split('en', 'USD', 1.2345, 4), 2))).toBe('[$]|1.23|45');
  expect(mark(splitInsignificantDigits(split('de', 'EUR', 12.5, 1), 2))).toBe('1|2,5|[\u00A0€]');
});

test('without a value the box keeps its height', () => {
  render(<CurrencyAmount.Large currency="GBP" testID="total" />);
  expect([screen.getByTestId('total').textContent, getComputedStyle(screen.getByTestId('total')).height]).toEqual(['', '59px']);
});
