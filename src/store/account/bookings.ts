import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { readMoment } from '@/core/util/calendarDate';
import type { Trace } from '../intents/evidence';

const RecordSchema = z.object({
  date: z.string(),
  /** "{record type}/{id}" */
  detailsPath: z.string(),
  heading: z.object({ key: z.string() }),
  description: z
    .object({
      key: z.string(),
      /** Of a trade it says how much was bought or sold. */
      context: z
        .object({ quantity: z.object({ quantity: z.number() }) })
        .optional()
        .catch(undefined),
    })
    .optional()
    .catch(undefined),
  /** Signed as the account's money moves. */
  amount: z.object({ amount: z.number(), currency: z.string() }).nullish(),
  status: z.string(),
});

/** The history itself stands above the features that need to know what was booked. */
const getLatestBookings = createEndpoint({
  access: 'read',
  route: {
    name: 'getLatestBookings',
    method: 'GET',
    path: '/rest/history/v2/:type',
    payload: {
      path: { type: z.enum(['orders', 'transactions']) },
      query: { limit: z.number(), olderThan: z.string().optional(), instrumentCode: z.string().optional() },
    },
    response: z.object({ data: z.array(RecordSchema), hasNext: z.boolean() }),
  },
});

const getLatestCoinBookings = createEndpoint({
  access: 'read',
  route: {
    name: 'getLatestCoinBookings',
    method: 'POST',
    path: '/rest/crypto-history/v1/search',
    payload: { body: z.object({ tickers: z.array(z.string()).optional() }), query: { limit: z.number() } },
    response: z.object({ data: z.array(RecordSchema.omit({ detailsPath: true }).extend({ id: z.number() })) }),
  },
});

const PAGE_SIZE = 50;
const MOST_PAGES = 5;

export type Booking = {
  id: string;
  at: number;
  kind: string;
  /** Below that: "Account.ISA" of money from there. */ detail?: string;
  amount?: number;
  currency?: string;
  /** Without sign. */ quantity?: number;
  status: string;
  /** Of the money that it is about. */
  says: Trace['says'];
};

const meanings: Partial<Record<string, Trace['says']>> = {
  COMPLETED: 'done',
  PENDING: 'on-its-way',
  CANCELLED: 'nothing',
  REJECTED: 'nothing',
  EXPIRED: 'nothing',
};
/** A word that the app doesn't know proves nothing. */
const getMeaning = (status: string) => meanings[status] ?? 'perhaps';

/** An order's end is told by these; other money never moved, and is no trace of what was sent. */
const undone = ['CANCELLED', 'REJECTED', 'EXPIRED'];

const toBooking = (id: string, record: Omit<z.output<typeof RecordSchema>, 'detailsPath'>): Booking => {
  const { date, heading, description, amount, status } = record;
  return {
    ...{ id, at: Number(readMoment(date)), kind: heading.key, detail: description?.key, ...amount },
    ...{ quantity: description?.context?.quantity.quantity, status, says: getMeaning(status) },
  };
};

const isSince = (since: number) => (record: { date: string }) => Number(readMoment(record.date)) >= since;

/** What the account's history has, back to that moment of the service's clock. Nothing when it can't be read that far. */
export async function findBookings(
  type: 'orders' | 'transactions',
  since: number,
  instrumentCode?: string,
): Promise<readonly Booking[] | undefined> {
  const bookings: Booking[] = [];
  let olderThan: string | undefined;
  for (let page = 0; page < MOST_PAGES; page++) {
    const result = await getLatestBookings.execute({ path: { type }, query: { limit: PAGE_SIZE, olderThan, instrumentCode } });
    if (!result.ok) return undefined;
    const { data, hasNext } = result.data;
    const recent = data.filter(isSince(since));
    for (const record of recent) {
      if (type === 'transactions' && undone.includes(record.status)) continue;
      bookings.push(toBooking(`${record.detailsPath}/${record.date}`, record));
    }
    if (!hasNext || recent.length < data.length) return bookings;
    olderThan = data.at(-1)?.date;
  }
  return undefined;
}

/** The same of an account for coins, which has a history of its own: of one coin, or of all that happened there. */
export async function findCoinBookings(ticker: string | undefined, since: number): Promise<readonly Booking[] | undefined> {
  const result = await getLatestCoinBookings.execute({ body: { tickers: ticker ? [ticker] : undefined }, query: { limit: PAGE_SIZE } });
  if (!result.ok) return undefined;
  const recent = result.data.data.filter(isSince(since));
  if (recent.length === PAGE_SIZE) return undefined;
  return recent.map((record) => toBooking(String(record.id), record));
}
