/*
 * Answers the portfolio charts and the request for single prices. A chart is worked out anew for
 * each request: for each of its moments the account's ledger is replayed up to that time and
 * summed up with the prices of then. getSnapshotTimes picks the moments from the period and the
 * opening, getCashAt gives the figures of one, and getRate measures them against the first
 * snapshot, so the moments have to be worked through in order. Equity and crypto charts share one
 * handler.
 */
import type { PerformanceChartInterval } from '@/core/schemas/performanceChart';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { PerformanceChartIntervalToPeriod } from '@/features/charts/performanceChartTime';
import { useGetInstrumentsPrice } from '@/features/portfolio/instrumentsPriceEndpoint';
import type { EquityPortfolioChartSnapshot } from '@/features/portfolio/portfolioChartRecords';
import { useGetCryptoPortfolioChartSnapshots, useGetEquityPortfolioChartSnapshots } from '@/features/portfolio/portfolioChartSnapshots';
import { getCurrentResult, getPortfolioValue } from '@/store/account/accountFigures';
import { getInvestSummary } from '../accountSummaries';
import type { Account } from '../customers';
import { createLedger } from '../ledger';
import type { Service } from '../service';

/**
 * How far back a period reaches at most. An account older than five years is cut off there even
 * for ALL.
 */
const lengths: Record<PerformanceChartInterval, number> = {
  LAST_DAY: Time.DAY,
  LAST_WEEK: Time.WEEK,
  LAST_MONTH: Time.MONTH,
  LAST_THREE_MONTHS: 3 * Time.MONTH,
  LAST_YEAR: Time.YEAR,
  ALL: 5 * Time.YEAR,
};

/** What is younger than the period, or than its last step, begins with what was paid in, and without a result. */
export function getSnapshotTimes(period: PerformanceChartInterval, opened: number, now: number): number[] {
  const step = PerformanceChartIntervalToPeriod[period];
  // Moments lie on whole multiples of the step, so they don't shift with each request. With a step
  // of 10, a length of 20, now at 47 and an opening at 25, last is 40 and the times are 25, 30 and
  // 40.
  const last = now - (now % step);
  const start = Math.max(last - lengths[period], opened);
  const times = start === opened && opened !== last ? [opened] : [];
  // If the account was opened after the last step, the distance is negative and floors to -1: the
  // loop starts beyond last and adds nothing, which leaves the opening alone.
  for (let time = last - Math.floor((last - start) / step) * step; time <= last; time += step) times.push(time);
  return times;
}

/** What accounts were worth: the summary of each moment, from the ledger and the prices of then. */
export function answerValueChart(service: Service): void {
  const { ledger, market, now } = service;

  /** The day counts from the last close, as it does for each instrument: what holdings have made today is what the account has. */
  const getLastClose = (ticker: string) => {
    const [price, reference] = [market.getPrice(ticker), market.getReferencePrice(ticker)];
    return price && reference && { ...price, bid: reference.price };
  };

  function getCashAt(
    account: Account,
    time: number,
    getPrice: typeof market.getPrice = (ticker, hours) => market.getPrice(ticker, { ...hours, time }),
  ) {
    // A ledger of its own for this moment, with the entries up to and including it.
    const past = createLedger();
    for (const entry of ledger.entries(account.id)) if (entry.at <= time) past.write(entry);
    // Clock, ledger and prices of the view must agree on the moment, or holdings of then would be
    // valued at prices of now.
    const view = {
      ledger: past,
      now: () => time,
      pendingOrders: [],
      market: { ...market, getPrice },
    };
    return getInvestSummary(view, account).cash;
  }

  /** Of the money that was there, half of what came since counted in. */
  const getRate = (first: EquityPortfolioChartSnapshot | undefined, result: number, netDeposit: number): number | null => {
    if (!first) return null;
    // With 1000 at first, 200 paid in since and a result that grew by 55, the money is 1100 and
    // the rate 0.05. Without money there is nothing to divide by, hence null.
    const money = first.totalValue + (netDeposit - first.netDeposit) / 2;
    return money > 0 ? round((result - first.result) / money, 3) : null;
  };

  for (const endpoint of [useGetEquityPortfolioChartSnapshots, useGetCryptoPortfolioChartSnapshots]) {
    service.answer(endpoint, ({ account, query, body: { livePointData } }) => {
      const period = query.get('period') as PerformanceChartInterval;
      const entries = ledger.entries(account.id);
      const opened = Math.min(now(), ...entries.map(({ at }) => at));
      // What has been sold since its close belongs to the day as well.
      const held = new Set(ledger.holdings(account.id).map(({ ticker }) => ticker));
      // Entries without a ticker drop out here, and so do instruments without a close.
      const closes = [...new Set(entries.flatMap(({ ticker }) => ticker ?? []))].flatMap((ticker) => {
        const close = market.getReferencePrice(ticker)?.at;
        const isOfDay = held.has(ticker) || entries.some((entry) => entry.ticker === ticker && entry.at > (close ?? Infinity));
        return close && isOfDay ? [close] : [];
      });
      // Math.max of no closes is -Infinity, so an account without any falls back to the plain
      // steps, just as longer periods do.
      const dayStart = period === 'LAST_DAY' ? Math.max(...closes) : -Infinity;
      const isSinceClose = dayStart > opened;
      const steps = getSnapshotTimes(period, opened, now());
      const times = isSinceClose ? [dayStart, ...steps.filter((time) => time > dayStart)] : steps;
      const snapshots: EquityPortfolioChartSnapshot[] = [];
      for (const time of times) {
        const isDayStart = isSinceClose && time === dayStart;
        // Passing undefined brings in the default of getCashAt, the prices at that time.
        const cash = getCashAt(account, time, isDayStart ? getLastClose : undefined);
        const [result, netDeposit] = [getCurrentResult(cash) ?? 0, cash.netDeposit ?? 0];
        // The rate is worked out before the push, so the first snapshot finds none to compare with
        // and gets null.
        snapshots.push({
          totalValue: cash.total,
          netDeposit,
          result,
          portfolioValue: getPortfolioValue(cash) ?? 0,
          mwrr: getRate(snapshots[0], result, netDeposit),
          time: new Date(time).toISOString(),
        });
      }
      const live = livePointData && getRate(snapshots[0], getCurrentResult(livePointData) ?? 0, livePointData.netDeposit ?? 0);
      return { snapshots, liveDataPointMWRR: live ?? null };
    });
  }

  service.answer(useGetInstrumentsPrice, ({ body: { tickers, extended } }) =>
    Object.fromEntries(
      tickers.flatMap((ticker) => {
        // Tickers without a price are left out of the answer.
        const price = market.getPrice(ticker, { isExtended: extended });
        return price ? [[ticker, price.bid]] : [];
      }),
    ),
  );
}
