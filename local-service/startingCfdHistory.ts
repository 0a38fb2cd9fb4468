import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { getInstrumentCurrency, getResultFxFee } from './accountSummaries';
import { overnightRates } from './cfdTerms';
import { convert } from './currencies';
import type { Account } from './customers';
import type { LedgerEntry } from './ledger';
import { createRandom } from './random';
import type { Service } from './service';

/** The last of them was taken off the market since. */
const tickers = ['GOLD', 'MERI100', 'HLCN', 'EURUSD', 'NORTHOIL', 'BRKL', 'GERM40', 'SILVER', 'OLDMILL'];
const SIZE = 2500;
const DIVIDEND = 0.004;

type Options = {
  seed: number;
  /** In days before today. */
  from: number;
  to: number;
  /** On what was earned. */
  taxRate?: number;
};

/** A position every other day, with its nights and dividends, money in and out, and interest each month. Says what it all came to. */
export function writeCfdHistory({ ledger, market, now }: Service, account: Account, { seed, from, to, taxRate = 0 }: Options): number {
  const { id: accountId, currencyCode: currency } = account;
  const random = createRandom(seed);
  const midnight = Math.floor(now() / Time.DAY) * Time.DAY;
  let cents = 0;
  const write = (entry: Pick<LedgerEntry, 'at' | 'kind' | 'cents'> & Partial<LedgerEntry>) => {
    const tax = entry.kind === 'deposit' || entry.kind === 'withdrawal' ? 0 : round(Math.max(0, entry.cents) * taxRate);
    const net = { ...entry, cents: entry.cents - tax, ...(tax && { tax }) };
    cents += net.cents;
    ledger.write({ accountId, currency, ...net });
  };
  const getPrice = (ticker: string, at: number) => market.getPrice(ticker, { time: at })?.bid ?? 40 + 5 * Math.sin(at / Time.WEEK);

  for (let daysAgo = from; daysAgo > to; daysAgo--) {
    const day = midnight - daysAgo * Time.DAY;
    const count = from - daysAgo;
    if (count % 60 === 0) write({ at: day + 8 * Time.HOUR, kind: 'deposit', cents: count === 0 ? 600_000 : 30_000 });
    if (count % 150 === 149) write({ at: day + 9 * Time.HOUR, kind: 'withdrawal', cents: -45_000 });
    if (count % 30 === 29) write({ at: day + 6 * Time.HOUR, kind: 'interest', cents: round(600 + random() * 900) });
    if (count % 2 === 1 || [0, 6].includes(new Date(day).getUTCDay())) continue;

    const ticker = tickers[Math.floor(random() * tickers.length)]!;
    const sign = random() < 0.6 ? 1 : -1;
    const nights = Math.min(daysAgo - to, Math.floor(random() * 7));
    const [openedAt, closedAt] = [day + (9 + random() * 4) * Time.HOUR, day + nights * Time.DAY + (14 + random() * 5) * Time.HOUR];
    const [openPrice, closePrice] = [round(getPrice(ticker, openedAt), 4), round(getPrice(ticker, closedAt), 4)];
    const toCents = (amount: number) => round(convert(amount, getInstrumentCurrency(ticker), currency) * 100);
    const quantity = sign * Math.max(0.01, round((SIZE * (0.5 + random())) / (toCents(openPrice) / 100), 2));
    const positionId = `${accountId}-H${count}`;
    const position = { ticker, positionId };
    const trade = (at: number, amount: number, price: number, result: Partial<LedgerEntry> = {}) =>
      write({ at, kind: amount > 0 ? 'buy' : 'sell', cents: 0, ...position, quantity: amount, price, ...result });

    trade(openedAt, quantity, openPrice);
    const value = toCents(Math.abs(quantity) * openPrice);
    for (let night = 0; night < nights; night++) {
      const rate = overnightRates[sign > 0 ? 'buy' : 'sell'];
      write({ at: day + night * Time.DAY + 22 * Time.HOUR, kind: 'interest', cents: round(value * rate), ...position });
    }
    if (nights > 2 && ['HLCN', 'BRKL'].includes(ticker)) {
      write({ at: day + Time.DAY + 7 * Time.HOUR, kind: 'dividend', cents: sign * round(value * DIVIDEND), ...position });
    }
    const result = toCents(quantity * (closePrice - openPrice));
    const fxFee = round(getResultFxFee(account, ticker, result));
    trade(closedAt, -quantity, closePrice, { cents: result - fxFee, ...(fxFee && { fxFee }) });
  }
  return cents;
}
