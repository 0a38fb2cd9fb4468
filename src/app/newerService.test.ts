import type { z } from 'zod';
import { PieAutoInvestRecurringPaymentSchema } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema, toPeriodicity } from '@/core/schemas/recurringPayments';
import { useGetRecurringPayments } from '@/features/payments/recurringPaymentEndpoints';

type Use = { endpoint: { route: { response?: z.ZodType } } };
/** A record that every version knows, and what a newer service puts beside it. */
type Case = [what: string, use: Use, known: object, news: object];

const payment = { id: 1, amount: 50, currency: 'GBP', active: true, paymentMethodId: 'card', periodicity: 'MONTH', executionDayOfMonth: 5 };

test.each<Case>([['a payment in a new rhythm', useGetRecurringPayments, payment, { periodicity: 'QUARTER' }]])(
  'a list with %s is there',
  (_what, { endpoint }, known, news) => {
    const read = endpoint.route.response!.parse([known, { ...known, ...news }, known]) as unknown[];
    expect(read).toHaveLength(3);
  },
);

test('a rhythm that only the service knows goes back to it as it came', () => {
  const plan = { ...payment, periodicity: 'QUARTER' };
  expect(toPeriodicity(RecurringIntervalBaseSchema.parse(PieAutoInvestRecurringPaymentSchema.parse(plan)))).toEqual({
    periodicity: 'QUARTER',
    executionDayOfMonth: 5,
  });
});
