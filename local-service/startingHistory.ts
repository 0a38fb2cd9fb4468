import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { convert } from './currencies';
import type { LedgerEntry } from './ledger';
import { getListing } from './listings';
import { priceOrder } from './orderCosts';
import type { Service } from './service';

const DAYS = 1200;
/** Days ago: what the account holds now begins at that moment, with an empty account. */
const END = 90;
const RATE = 0.0435;
const tickers = ['WRLD_EQ', 'ALDR_EQ', 'BRKL_EQ', 'HLCN_EQ'];
/** Of the price, each quarter. */
const DIVIDEND = 0.006;

/** Three years of an invest account: money every month, orders every week, and interest every day. In the end all of it was taken out. */
export function startHistory({ customers, ledger, market, now, endedOrders }: Service): void {
  const account = customers.find(({ firstName }) => firstName === 'Ada')!.accounts[0]!;
  const { id: accountId, currencyCode: currency } = account;
  const noon = Math.floor(now() / Time.DAY) * Time.DAY - Time.DAY / 2;
  const toTime = (daysAgo: number, hour = 0) => noon - daysAgo * Time.DAY + hour * Time.HOUR;
  account.createdDate = new Date(toTime(DAYS)).toISOString();

  const held = new Map<string, number>();
  let [cents, paidIn] = [0, 0];
  const write = (entry: Pick<LedgerEntry, 'at' | 'kind' | 'cents'> & Partial<LedgerEntry>) => {
    cents += entry.cents;
    if (entry.kind === 'deposit') paidIn += entry.cents;
    if (entry.ticker && entry.quantity) held.set(entry.ticker, round((held.get(entry.ticker) ?? 0) + entry.quantity, 8));
    ledger.write({ accountId, currency, ...entry });
  };
  const getPrice = (ticker: string, at: number) => round(market.getPrice(ticker, { time: at })?.ask ?? 0, 4);

  for (let daysAgo = DAYS; daysAgo > END; daysAgo--) {
    const day = DAYS - daysAgo;
    if (day % 30 === 0) write({ at: toTime(daysAgo, -4), kind: 'deposit', cents: day === 0 ? 400_000 : 25_000 });
    if (day % 7 === 1) {
      const ticker = tickers[Math.floor(day / 7) % tickers.length]!;
      const at = toTime(daysAgo, 1);
      const price = getPrice(ticker, at);
      const { quantity, total } = priceOrder({ ticker, currency, price }, { value: 45 });
      if (total * 100 < cents) write({ at, kind: 'buy', ticker, quantity, price, cents: -round(total * 100) });
    }
    if (day % 91 === 60) {
      for (const [index, [ticker, quantity]] of [...held].entries()) {
        const at = toTime(daysAgo, -3) + index * Time.MINUTE;
        const amount = convert(getPrice(ticker, at) * quantity * DIVIDEND, getListing(ticker)?.currency ?? 'GBP', currency);
        write({ at, kind: 'dividend', ticker, cents: Math.max(1, round(amount * 100)) });
      }
    }
    const interest = round((cents * RATE) / 365);
    if (interest > 0 && day > 0) write({ at: toTime(daysAgo, -11), kind: 'interest', cents: interest });
  }

  // The sales make up for all that came in besides, so that nothing is left. The account is never seen empty: its chart would fall to nothing.
  const end = now() - END * Time.DAY;
  const sales = [...held].map(([ticker, quantity]) => ({ ticker, quantity, price: getPrice(ticker, end) }));
  const missing = paidIn - cents;
  const factor = missing / sales.reduce((sum, { price, quantity }) => sum + price * quantity * 100, 0);
  let left = missing;
  for (const [index, { ticker, quantity, price }] of sales.entries()) {
    const proceeds = index === sales.length - 1 ? left : round(price * quantity * factor * 100);
    left -= proceeds;
    write({ at: end, kind: 'sell', ticker, quantity: -quantity, price: round(price * factor, 4), cents: proceeds });
  }
  write({ at: end, kind: 'withdrawal', cents: -paidIn });

  const order = { accountId, type: 'LIMIT', createdAt: toTime(20), ticker: 'FLNT_EQ' } as const;
  endedOrders.push(
    { ...order, id: `${accountId}-E1`, quantity: 10, limitPrice: 45, status: 'EXPIRED', endedAt: toTime(6) },
    { ...order, id: `${accountId}-E2`, quantity: 4, limitPrice: 48.5, status: 'CANCELLED', endedAt: toTime(4) },
  );
}
