import type { ChartCandle } from '@/core/schemas/chartCandles';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import {
  type ChartPeriod,
  ChartPeriodNumerical,
  getCandleStartTimestampForQuote,
  getIsChartPeriodDisplayedInUtc,
} from '@/features/instruments/candles';
import { type Listing, getListing, listings } from './listings';
import { type SessionType, createSchedules } from './stockExchanges';

export type Price = {
  ticker: string;
  /** What a customer who sells gets. */ bid: number;
  /** What a customer who buys pays. */ ask: number;
  at: number;
  session: SessionType;
};

/** From -1 to 1, the same for the same numbers. */
function scatter(seed: number, step: number): number {
  let value = Math.imul(seed ^ Math.imul(step | 0, 0x9e3779b1), 0x85ebca6b);
  value = Math.imul(value ^ (value >>> 13), 0xc2b2ae35);
  return ((value ^ (value >>> 16)) >>> 0) / 2147483648 - 1;
}

/** Prices also tremble, anew each time. */
const TREMBLE = Time.SECOND / 2;

/** A smooth line through a random value at the end of each span. */
function wander(seed: number, time: number, span: number): number {
  const position = time / span;
  const step = Math.floor(position);
  const from = scatter(seed, step);
  return from + (scatter(seed, step + 1) - from) * (position - step);
}

/** Up to four years; each adds as much as a price moves in that time. */
const spans = Array.from({ length: 13 }, (_, index) => 8 * Time.SECOND * 4 ** index);

const MOST_YEARS = 5;
/** How far back candles reach that are shorter than a day. */
const FINE_DAYS: Partial<Record<ChartPeriod, number>> = {
  ONE_MINUTE: 5,
  FIVE_MINUTES: 20,
  TEN_MINUTES: 20,
  FIFTEEN_MINUTES: 40,
  THIRTY_MINUTES: 60,
};
const SAMPLES = 8;

const sessionsOfCandles = { OPEN: 'regular', PRE_MARKET: 'pre', AFTER_HOURS: 'after', OVERNIGHT: 'overnight' } as const;

type Hours = { isExtended?: boolean };

/**
 * Prices are worked out from the time, so that quotes, candles of every length and the day's change agree and nothing is stored.
 * They are the same for the same seed and as much time since the start.
 */
export function createMarket(seed: number, now: () => number) {
  const startedAt = now();
  const schedules = createSchedules(startedAt);
  const listeners = new Set<(price: Price) => void>();
  /** By name: a share and the CFD on it cost the same. */
  const seeds = new Map(listings.map(({ fullName }, index) => [fullName, seed * 100_003 + index * 97] as const).toReversed());

  const getOwnSeed = ({ fullName }: Listing) => seeds.get(fullName) ?? 0;
  const getTremble = (listing: Listing, time: number) => 0.06 * scatter(getOwnSeed(listing), Math.floor(time / TREMBLE));
  /** Goes straight from one end of the shortest span to the next. */
  function getTrend(listing: Listing, time: number): number {
    const own = getOwnSeed(listing);
    let sum = 0;
    for (let index = 0; index < spans.length; index++) {
      const span = spans[index]!;
      sum += 1.3 * Math.sqrt(span / Time.DAY) * wander(own + index + 1, time, span);
    }
    return sum;
  }
  const getCourse = (listing: Listing, time: number) => listing.volatility * (getTremble(listing, time) + getTrend(listing, time));

  /** While its market is closed, the price of the last moment before. */
  const getTradedAt = ({ exchangeId, suspension }: Listing, latest: number, { isExtended = true }: Hours = {}) => {
    const time = suspension === 'suspended' ? Math.min(latest, startedAt - Time.DAY) : latest;
    const phase = schedules.getPhase(exchangeId, time, isExtended);
    return phase.type === 'CLOSED' ? phase.start - 1 : time;
  };

  /** By how much of itself a price was moved, and when. */
  const moves = new Map<string, { at: number; factor: number }[]>();
  const getMoved = (name: string, time: number): number =>
    (moves.get(name) ?? []).reduce((product, { at, factor }) => (at <= time ? product * factor : product), 1);

  /** Where the courses stood when the listed prices held. */
  const starts = new Map<string, number>();
  function getMiddle(listing: Listing, time: number, hours?: Hours): number {
    let start = starts.get(listing.ticker);
    if (start === undefined) starts.set(listing.ticker, (start = getCourse(listing, getTradedAt(listing, startedAt) - startedAt)));
    const at = getTradedAt(listing, time, hours);
    return listing.price * getMoved(listing.fullName, at) * Math.exp(getCourse(listing, at - startedAt) - start);
  }

  const getSides = (listing: Listing, middle: number) => {
    const spread = Math.max(middle * 0.0004, 0.5 / 10 ** listing.digitsPrecision);
    return { bid: round(middle - spread, listing.digitsPrecision), ask: round(middle + spread, listing.digitsPrecision) };
  };

  /** Nothing for what isn't traded yet, or no longer. Of now, or of another time. */
  function getPrice(ticker: string, hours?: Hours & { time?: number }): Price | undefined {
    const listing = getListing(ticker);
    if (!listing?.tradable) return undefined;
    const at = getTradedAt(listing, hours?.time ?? now(), hours);
    const { type } = schedules.getPhase(listing.exchangeId, at, hours?.isExtended);
    return { ticker, ...getSides(listing, getMiddle(listing, at, hours)), at, session: type === 'CLOSED' ? 'OPEN' : type };
  }

  /** What the day's change is measured from. */
  function getReferencePrice(ticker: string, { isExtended = false }: Hours = {}): { price: number; at: number } | undefined {
    const listing = getListing(ticker);
    if (!listing?.tradable) return undefined;
    const regular = schedules.getPhase(listing.exchangeId, now(), false);
    // Outside the regular hours the day is over, and its close counts.
    const at = isExtended && regular.type === 'CLOSED' ? regular.start : schedules.getPreviousClose(listing.exchangeId, now());
    return { price: getSides(listing, getMiddle(listing, at - 1, { isExtended: false })).bid, at };
  }

  type CandleRequest = Hours & {
    period: ChartPeriod;
    side?: 'bid' | 'ask';
    /** In seconds; without `size`, all since `from`. */ from?: number;
    to?: number;
    size?: number;
  };

  /** Oldest first. Without a trade there is no candle. */
  function getCandles(
    ticker: string,
    { period, side = 'bid', from = 0, to = Infinity, size = Infinity, isExtended = false }: CandleRequest,
  ): ChartCandle[] {
    const listing = getListing(ticker);
    if (!listing?.tradable) return [];
    const isDaily = getIsChartPeriodDisplayedInUtc(period);
    const hours = { isExtended: isExtended && !isDaily };
    const reach = isDaily ? MOST_YEARS * Time.YEAR : (FINE_DAYS[period] ?? 365) * Time.DAY;
    const oldest = Math.max(now() - reach, listing.ipoTime ? Date.parse(listing.ipoTime) : 0, from * Time.SECOND);
    const getStart = (time: number) =>
      getCandleStartTimestampForQuote({ period, quoteTimestampInSeconds: Math.floor(time / Time.SECOND) }) * Time.SECOND;

    const candles: ChartCandle[] = [];
    // The candle at `to` isn't asked for: it is held.
    let time = Math.min(now(), to * Time.SECOND - 1);
    while (candles.length < size) {
      // On to the last trade before.
      time = getTradedAt(listing, time, hours);
      const start = getStart(time);
      if (start + ChartPeriodNumerical[period] * Time.SECOND <= oldest) break;
      const [session] = schedules
        .getSessions(listing.exchangeId, start, time + 1)
        .filter(({ type }) => hours.isExtended || type === 'OPEN');
      const first = Math.max(start, session?.start ?? start);
      const prices = Array.from({ length: SAMPLES + 1 }, (_, index) =>
        getMiddle(listing, first + ((time - first) * index) / SAMPLES, hours),
      );
      // Of the latest day customers have seen the prices themselves.
      if (candles.length === 0 && to === Infinity) prices.splice(1, 0, ...getExtremes(listing, Math.max(first, time - Time.DAY), hours));
      const [open, high, low, close] = [prices[0]!, Math.max(...prices), Math.min(...prices), prices.at(-1)!].map(
        (price) => getSides(listing, price)[side],
      ) as [number, number, number, number];
      const volume = Math.round(
        1000 * (1.2 + scatter(seeds.get(listing.fullName) ?? 0, start / Time.MINUTE)) * Math.sqrt(ChartPeriodNumerical[period]),
      );
      candles.push({ timestamp: start / Time.SECOND, open, high, low, close, volume, session: sessionsOfCandles[session?.type ?? 'OPEN'] });
      time = start - 1;
    }
    return candles.reverse();
  }

  /** The lowest and the highest of all prices since then. Candles are drawn from a few of them. */
  function getExtremes(listing: Listing, from: number, { isExtended = false }: Hours): [low: number, high: number] {
    const latest = getTradedAt(listing, now(), { isExtended });
    const middle = getMiddle(listing, latest, { isExtended });
    const base = middle / getMoved(listing.fullName, latest) / Math.exp(getCourse(listing, latest - startedAt));
    let [low, high] = [middle, middle];
    const [span] = spans as [number];
    for (const { type, start, end } of schedules.getSessions(listing.exchangeId, from, latest)) {
      if (type !== 'OPEN' && !isExtended) continue;
      let [step, left, right] = [NaN, 0, 0];
      for (let time = Math.max(start, from); time < Math.min(end, latest); time += TREMBLE) {
        const position = (time - startedAt) / span;
        if (Math.floor(position) !== step) {
          step = Math.floor(position);
          [left, right] = [getTrend(listing, step * span), getTrend(listing, (step + 1) * span)];
        }
        const course = listing.volatility * (getTremble(listing, time - startedAt) + left + (right - left) * (position - step));
        const price = base * getMoved(listing.fullName, time) * Math.exp(course);
        low = Math.min(low, price);
        high = Math.max(high, price);
      }
    }
    return [low, high];
  }

  function getRange(ticker: string, { from, ...hours }: Hours & { from: number }): { low: number; high: number } | undefined {
    const listing = getListing(ticker);
    if (!listing?.tradable) return undefined;
    const [low, high] = getExtremes(listing, from, hours);
    return { low: getSides(listing, low).bid, high: getSides(listing, high).bid };
  }

  const told = new Map<string, Price>();
  function tell(price: Price | undefined): void {
    if (!price) return;
    told.set(price.ticker, price);
    for (const listener of listeners) listener(price);
  }

  let step = 0;
  return {
    schedules,
    getPrice,
    /** What customers see: what is held isn't worth one thing by its price, and another by the account. */
    getToldPrice: (ticker: string): Price | undefined => told.get(ticker) ?? getPrice(ticker),
    getReferencePrice,
    getCandles,
    getRange,
    /** What is traded now goes on from that price, and who listens hears of it at once. */
    movePrice(ticker: string, price: number): void {
      const listing = getListing(ticker);
      if (!listing) return;
      moves.set(listing.fullName, [...(moves.get(listing.fullName) ?? []), { at: now(), factor: price / getMiddle(listing, now()) }]);
      tell(getPrice(ticker));
    },
    onPrice(listener: (price: Price) => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    /** Tells the new prices of a part of the instruments, each time of another. */
    step() {
      step += 1;
      for (const { ticker, fullName, exchangeId } of listings) {
        if (scatter(seeds.get(fullName) ?? 0, step) > -0.2 || schedules.getPhase(exchangeId, now()).type === 'CLOSED') continue;
        tell(getPrice(ticker));
      }
    },
  };
}
