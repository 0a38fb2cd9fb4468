import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { readMoment } from '@/core/util/calendarDate';
import { Time } from '@/core/util/time';
import { getAccountCurrencyCode, getAccountTradingType } from '../customer/customer';
import type { Trace } from '../intents/evidence';
import { type Booking, findBookings, findCoinBookings } from './bookings';

/** Cash of the current account that came from outside, or moved between it and another one of the customer's. */
export type CashMovement = {
  id: string;
  kind: 'deposit' | 'transfer';
  /** Signed as the account's money moves. */
  amount?: number;
  currency?: string;
  /** What the other account is for, where that is told. */
  otherTradingType?: string;
  says: Trace['says'];
  at: number;
};

/** Back to that moment of the service's clock. Nothing when it can't be read that far: each kind of account has a history of its own. */
export async function findCashMovements(since: number): Promise<readonly CashMovement[] | undefined> {
  const tradingType = getAccountTradingType();
  if (tradingType === 'CFD') return findCfdMovements(since);
  const bookings = await (tradingType === 'CRYPTO' ? findCoinBookings(undefined, since) : findBookings('transactions', since));
  return bookings?.flatMap((booking): CashMovement | [] => {
    const { id, kind, detail, amount, currency, says, at } = booking;
    if (kind === 'history.record.deposit')
      return bookings.some(isPlanPayment(booking)) ? [] : { id, kind: 'deposit', amount, currency, says, at };
    if (!kind.includes('record.transfer.')) return [];
    return { id, kind: 'transfer', amount, currency, otherTradingType: /^Account\.(\w+)$/.exec(detail ?? '')?.[1], says, at };
  });
}

/** What a pie's plan collects goes on into the pie at once. */
const isPlanPayment = (deposit: Booking) => (booking: Booking) =>
  booking.detail === 'history.record.pie.in' &&
  booking.amount === deposit.amount &&
  booking.currency === deposit.currency &&
  Math.abs(booking.at - deposit.at) < Time.SECOND;

/** It may come as text. */
const AmountSchema = z.union([z.number(), z.string().transform(parseFloat)]).optional();

const getLatestCfdTransactions = createEndpoint({
  access: 'read',
  route: {
    name: 'getLatestCfdTransactions',
    method: 'GET',
    path: '/rest/reports/transactions',
    payload: { query: { page: z.number(), perPage: z.number() } },
    response: z.object({
      data: z.array(
        z.object({
          id: z.string(),
          time: z.string(),
          type: z.string(),
          fee: z.boolean(),
          transferContext: z.object({ tradingType: z.string() }).nullable(),
          direction: z.enum(['positive', 'negative']),
          sum: AmountSchema,
          sumNet: AmountSchema,
        }),
      ),
    }),
  },
});

const PAGE_SIZE = 20;
const MOST_PAGES = 5;
/** Whatever else comes in is a deposit. */
const otherTypes = ['RECURRING', 'TAX_ADJUSTMENT', 'DIVIDEND', 'RESULT_ADJUSTMENT', 'GOODWILL'];

async function findCfdMovements(since: number): Promise<readonly CashMovement[] | undefined> {
  const currency = getAccountCurrencyCode();
  const movements: CashMovement[] = [];
  for (let page = 1; page <= MOST_PAGES; page++) {
    const result = await getLatestCfdTransactions.execute({ query: { page, perPage: PAGE_SIZE } });
    if (!result.ok) return undefined;
    const { data } = result.data;
    const recent = data.filter(({ time }) => Number(readMoment(time)) >= since);
    for (const { id, time, type, fee, transferContext, direction, sum, sumNet = 0 } of recent) {
      const isDeposit = direction === 'positive' && !fee && !otherTypes.includes(type.toUpperCase());
      if (!transferContext && !isDeposit) continue;
      const amount = (sum ?? sumNet) * (direction === 'negative' ? -1 : 1);
      const kind = transferContext ? 'transfer' : 'deposit';
      movements.push({
        id,
        kind,
        amount,
        currency,
        otherTradingType: transferContext?.tradingType,
        says: 'done',
        at: Number(readMoment(time)),
      });
    }
    if (recent.length < data.length || data.length < PAGE_SIZE) return movements;
  }
  return undefined;
}
