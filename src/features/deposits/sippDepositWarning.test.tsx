import { screen } from '@testing-library/react';
import { addYears, getToday } from '@/core/util/calendarDate';
import { useGetRecurringPaymentNextExecution } from '@/features/payments/recurringPaymentEndpoints';
import { useGetSippContributions } from '@/features/payments/sippContributions';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { confirmSippDeposit, confirmSippRecurringDeposit } from './sippDepositWarning';

const session = setUpSession({ features: [], email: 'percy@example.com' });
beforeAll(async () => {
  // What the practice customer has paid in depends on how old the tax year is.
  const answer = await useGetSippContributions.endpoint.execute({});
  const body = { ...(answer.ok && answer.data), depositedAmount: 3120 };
  await session.service.control('answer', { path: '/rest/v1/accounts/contributions/sipp', status: 200, body });
  await useGetSippContributions.execute({}, { staleAfterMs: 0 });
});

test.each([
  [4880, 'GBP', /£4,880\.00 is left, less/, false],
  [9000, 'GBP', /£4,120\.00 beyond that/, true],
  [9000, 'PLN', /£4,880\.00 is left, less/, false],
])('who may pay in less than others reads what is left before %d %s go into their pension', async (amount, currency, text, isBeyond) => {
  renderInApp(<></>);
  const isConfirmed = confirmSippDeposit(amount, currency);
  const rest = await screen.findByTestId('sipp-warning-rest');
  expect(rest.textContent).toMatch(text);
  expect(rest.textContent?.includes('beyond')).toBe(isBeyond);
  await press('sipp-warning-confirm');
  expect(await isConfirmed).toBe(true);
});

test.each([
  ['an amount that rises', 'card', { amount: 60 }, true],
  ['an amount that falls', 'card', { amount: 40 }, false],
  ['another interval', 'card', { paymentPeriodicity: 'TWO_MONTHS' }, true],
  ['a first method', null, { paymentMethodId: 'card' }, true],
  ['a card in place of the cash', 'ACCOUNT_CASH', { paymentMethodId: 'card' }, true],
  ['cash in place of a card', 'card', { paymentMethodId: 'ACCOUNT_CASH', amount: 60 }, false],
  ['a plan that nothing pays yet', null, { amount: 60 }, false],
] as const)(
  'of a payment that repeats, %s brings the warning only with more from outside',
  async (_change, paymentMethodId, change, isAsked) => {
    renderInApp(<></>);
    const before = { amount: 50, currency: 'GBP', paymentPeriodicity: 'MONTH', executionDayOfMonth: 1, paymentMethodId } as const;
    const isConfirmed = confirmSippRecurringDeposit(before, { ...before, ...change });
    if (isAsked) await press(await screen.findByTestId('sipp-warning-confirm'));
    expect(await isConfirmed).toBe(true);
  },
);

test('what comes from the next tax year on is compared with that one’s limit', async () => {
  const answer = { status: 200, body: { nextExecutionDate: addYears(getToday(), 1) } };
  await session.service.control('answer', { path: '/rest/recurring-payments/schedules/next-execution', ...answer });
  const interval = { paymentPeriodicity: 'MONTH', executionDayOfMonth: 1 } as const;
  await useGetRecurringPaymentNextExecution.execute({ body: interval });
  renderInApp(<></>);
  const before = { amount: 50, paymentMethodId: 'card', ...interval };
  void confirmSippRecurringDeposit(before, { ...before, amount: 9000 });
  expect((await screen.findByTestId('sipp-warning-rest')).textContent).toMatch(/£8,000\.00 is left.*£1,000\.00 beyond/);
});
