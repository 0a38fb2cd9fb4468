import { translate } from '@/core/l10n/translate';
import { ok } from '@/core/util/result';
import { getBankAccountAsKeyValueItems } from './bank-account/bankTransferDetails';
import { findLastWord } from './lastWord';
import type { PaymentResponse } from './paymentResponses';
import { getLocalizedRecurringInterval } from './recurringIntervals';
import { pressWithoutIntent, runPayment } from './runPayment';

const pending = { id: '7', resultCode: 'Pending', url: 'https://bank.example' } as const;
const paid = { ...pending, resultCode: 'Authorised' } as const;
const refused = { id: '7', resultCode: 'Refused' } as const;

test.each<[visit: 'returned' | 'left' | 'lost', known: PaymentResponse, state: string]>([
  ['returned', paid, 'paid'],
  ['returned', refused, 'refused'],
  ['returned', pending, 'pending'],
  ['lost', paid, 'paid'],
  ['lost', pending, 'unknown'],
  ['left', paid, 'left'],
])('who has %s the bank, where the service knows %j, has a payment that is %s', async (visit, known, state) => {
  const order = jest.fn(async () => ok(pending));
  const steps = { kind: 'test', order, visitBank: async () => visit, readOutcome: async () => known };
  expect(
    (
      await runPayment(
        steps,
        pressWithoutIntent(() => true),
      )
    ).state,
  ).toBe(state);
  expect(order).toHaveBeenCalledTimes(1);
});

const other = { key: 'truelayer-payment.executed', params: { paymentId: 8 } };
test.each([
  ['truelayer-payment.executed', 0, 'Authorised'],
  ['truelayer-payment.failed.expired', 4, 'Refused'],
  ['truelayer-payment.executed', 5, undefined],
  ['something-else', 0, undefined],
])('"%s" after %d others says %s', (key, others, resultCode) => {
  const messages = [...Array.from({ length: others }, () => other), { key, params: { paymentId: 7 } }];
  expect(findLastWord(pending, messages)?.resultCode).toBe(resultCode);
});

test.each([
  [{ paymentPeriodicity: 'DAY' }, 'Daily'],
  [{ paymentPeriodicity: 'TWO_WEEKS', executionDayOfWeek: 'WEDNESDAY' }, 'Every 2 weeks, Wednesday'],
  [{ paymentPeriodicity: 'SIX_MONTHS', executionDayOfMonth: 31 }, 'Every 6 months, 31st'],
] as const)('%j reads "%s"', (interval, text) => expect(getLocalizedRecurringInterval(interval, 'en', translate)).toBe(text));

test('an account number is copied without its spaces, and an address that is no text of ours is shown as it came', () => {
  const account = { id: 1, bankName: 'A - B', beneficiary: 'C', beneficiaryAddress: '1 Lane', currency: 'EUR', iban: 'DE02 1203', bic: '' };
  const rows = getBankAccountAsKeyValueItems(account, translate);
  expect(rows.map(({ valueText, copyableText = valueText }) => copyableText)).toEqual(['A - B', 'C', '1 Lane', 'DE021203', 'EUR']);
});
