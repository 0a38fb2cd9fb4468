/*
 * Checks the logged value of saved methods: a card, an IBAN, a bare account number, and a name
 * whose four digits must survive because no digit precedes them.
 */
import type { DepositMethodChoice } from '@/features/payments/depositMethodChoice';
import { getDepositMethodLoggingValue } from './depositLogging';

test.each([
  ['VISA', '4242', 'saved-VISA-•• 4242'],
  ['BANK', 'GB29NWBK60161331926819', 'saved-BANK-GB••••••6819'],
  ['BANK', '31926819', 'saved-BANK-••••6819'],
  ['BANK', 'Savings 2026', 'saved-BANK-Savings 2026'],
])('analytics hear of no whole account number: %s %s', (type, name, expected) => {
  expect(getDepositMethodLoggingValue({ type: 'saved', method: { type, name } } as DepositMethodChoice)).toBe(expected);
});
