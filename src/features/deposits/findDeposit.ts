import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { readMoment } from '@/core/util/calendarDate';
import { Time } from '@/core/util/time';
import type { DepositRequest } from './depositResultStore';

/** Of the history what tells a deposit. */
const TransactionSchema = z.object({
  date: z.string(),
  amount: z.object({ amount: z.number(), currency: z.string() }).nullish(),
  heading: z.object({ key: z.string() }),
});
/** What else comes in, from another account of theirs for one, may be just as much. */
const DEPOSIT = 'history.record.deposit';

const getLatestTransactions = createEndpoint({
  access: 'read',
  route: {
    name: 'getLatestTransactions',
    method: 'GET',
    path: '/rest/history/v2/transactions',
    payload: { query: { limit: z.number() } },
    response: z.object({ data: z.array(TransactionSchema) }),
  },
});

/** By so much the service's clock may differ from what is known of it. */
const CLOCK_ERROR = 2 * Time.SECOND;

/** Whether money that was sent without an answer has arrived. */
export async function hasDepositArrived({ amount, currency, sentAt = Infinity }: DepositRequest): Promise<boolean> {
  const latest = await getLatestTransactions.execute({ query: { limit: 5 } });
  return (
    latest.ok &&
    latest.data.data.some(
      (entry) =>
        entry.heading.key === DEPOSIT &&
        entry.amount?.amount === amount &&
        entry.amount.currency === currency &&
        Number(readMoment(entry.date)) >= sentAt - CLOCK_ERROR,
    )
  );
}
