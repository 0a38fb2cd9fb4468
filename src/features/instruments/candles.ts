import { z } from 'zod';
import type { ChartCandle, ChartCandlesResponse } from '@/core/schemas/chartCandles';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { type Quote, getPriceFromQuote } from '@/core/socket/quotes';
import { last } from '@/core/util/collections';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';

/** Times are in seconds: when the candle begins. */
export type Candle = ChartCandle;

export const ChartPeriodSchema = z.enum([
  'ONE_MINUTE',
  'FIVE_MINUTES',
  'TEN_MINUTES',
  'FIFTEEN_MINUTES',
  'THIRTY_MINUTES',
  'ONE_HOUR',
  'FOUR_HOURS',
  'ONE_DAY',
  'ONE_WEEK',
  'ONE_MONTH',
]);
export type ChartPeriod = z.infer<typeof ChartPeriodSchema>;

/** In seconds. A month of candles is four weeks. */
export const ChartPeriodNumerical: Readonly<Record<ChartPeriod, number>> = {
  ONE_MINUTE: Time.MINUTE / Time.SECOND,
  FIVE_MINUTES: (5 * Time.MINUTE) / Time.SECOND,
  TEN_MINUTES: (10 * Time.MINUTE) / Time.SECOND,
  FIFTEEN_MINUTES: (15 * Time.MINUTE) / Time.SECOND,
  THIRTY_MINUTES: (30 * Time.MINUTE) / Time.SECOND,
  ONE_HOUR: Time.HOUR / Time.SECOND,
  FOUR_HOURS: (4 * Time.HOUR) / Time.SECOND,
  ONE_DAY: Time.DAY / Time.SECOND,
  ONE_WEEK: Time.WEEK / Time.SECOND,
  ONE_MONTH: (4 * Time.WEEK) / Time.SECOND,
};

/** The periods of a day or more: without candles of extended hours, and drawn by their date in UTC. */
export const getIsChartPeriodDisplayedInUtc = (period: ChartPeriod): boolean => ChartPeriodNumerical[period] >= Time.DAY / Time.SECOND;
export const getChartPeriodSupportsEomh = (period: ChartPeriod): boolean => !getIsChartPeriodDisplayedInUtc(period);

/** The spans of history that a chart offers, in seconds, and the candles with which each begins. */
export const ChartIntervalSchema = z.enum(['day', 'week', 'month', 'three-months', 'year', 'all']);
export type ChartInterval = z.infer<typeof ChartIntervalSchema>;
export const ChartIntervalProperties: Readonly<Record<ChartInterval, { defaultPeriod: ChartPeriod; duration: number }>> = {
  day: { defaultPeriod: 'TEN_MINUTES', duration: Time.DAY / Time.SECOND },
  week: { defaultPeriod: 'ONE_HOUR', duration: Time.WEEK / Time.SECOND },
  month: { defaultPeriod: 'FOUR_HOURS', duration: Time.MONTH / Time.SECOND },
  'three-months': { defaultPeriod: 'ONE_DAY', duration: (3 * Time.MONTH) / Time.SECOND },
  year: { defaultPeriod: 'ONE_WEEK', duration: Time.YEAR / Time.SECOND },
  // Longer than any price is known.
  all: { defaultPeriod: 'ONE_MONTH', duration: (200 * Time.YEAR) / Time.SECOND },
};
/** None for the shortest, which show no span of their own. */
export const ChartIntervalByChartPeriod: Readonly<Partial<Record<ChartPeriod, ChartInterval>>> = {
  ...Object.fromEntries(ChartIntervalSchema.options.map((interval) => [ChartIntervalProperties[interval].defaultPeriod, interval])),
  FIFTEEN_MINUTES: 'day',
  THIRTY_MINUTES: 'week',
};

export type CandleType = 'closes' | 'ohlc';
export type ChartType = 'AreaChart' | 'CandleStick' | 'PerformanceChart' | 'TotalValueChart';
export const ChartTypeToCandleType: Readonly<Record<ChartType, CandleType>> = {
  AreaChart: 'closes',
  CandleStick: 'ohlc',
  PerformanceChart: 'closes',
  TotalValueChart: 'closes',
};

/** On which side of the market a CFD's candles are. */
export const TradingToPriceDirection = { buy: 'bid', sell: 'ask' } as const satisfies Record<TradingDirection, string>;

export const ChartCandlesInitialPageSize = 500;
export const ChartCandleNextPageSize = 500;

export type ChartCandlesState = {
  /** Oldest first, no two of the same time. */
  candles: Candle[];
  latestFetchedCandleTimestamp: number;
  /** The service has no older ones. */
  hasReachedEnd: boolean;
  /** With prices outside the regular hours. */
  extHours?: boolean;
};
export type ChartCandlesStateByPeriod = Record<TradingDirection, Record<ChartPeriod, ChartCandlesState | undefined>>;

export function createInitialChartCandlesStateByPeriod(): ChartCandlesStateByPeriod {
  const create = () =>
    Object.fromEntries(ChartPeriodSchema.options.map((period) => [period, undefined])) as ChartCandlesStateByPeriod['buy'];
  return { buy: create(), sell: create() };
}

export const isCandleWithClosePriceOnly = ({ open }: Candle): boolean => open === undefined;
export const getAreCandlesWithClosePricesOnly = (candles: readonly Candle[]): boolean => candles.some(isCandleWithClosePriceOnly);

/** In seconds, between Thursday, when time began, and the first Monday. */
const FIRST_MONDAY = (4 * Time.DAY) / Time.SECOND;

export function getCandleStartTimestampForQuote({
  period,
  quoteTimestampInSeconds: time,
}: {
  period: ChartPeriod;
  quoteTimestampInSeconds: number;
}): number {
  const length = ChartPeriodNumerical[period];
  const offset = period === 'ONE_WEEK' ? FIRST_MONDAY : 0;
  return Math.floor((time - offset) / length) * length + offset;
}

/** Folds a live quote into the last candle, or begins the next one. Changes the list in place; a late quote changes nothing. */
export function mutateCandlesWithQuote({
  candles,
  period,
  quote,
  direction = 'buy',
  increaseVolume,
}: {
  candles: Candle[];
  period: ChartPeriod;
  quote: Quote;
  direction?: TradingDirection;
  increaseVolume: boolean;
}): void {
  const time = Math.floor(quote.timestamp / Time.SECOND);
  const latest = last(candles);
  const price = getPriceFromQuote(quote, direction);
  if (!latest || price === undefined || time < latest.timestamp) return;

  if (time - latest.timestamp < ChartPeriodNumerical[period]) {
    if (increaseVolume && latest.volume !== undefined) latest.volume += 1;
    latest.close = price;
    if (latest.low !== undefined && latest.low > price) latest.low = price;
    if (latest.high !== undefined && latest.high < price) latest.high = price;
    return;
  }

  const timestamp = getCandleStartTimestampForQuote({ period, quoteTimestampInSeconds: time });
  const session = latest.session ? quote.session : undefined;
  if (isCandleWithClosePriceOnly(latest)) return void candles.push({ timestamp, close: price, session });
  // A day that begins outside the regular hours opens where the last one closed.
  const open = getIsChartPeriodDisplayedInUtc(period) && quote.session !== 'regular' ? latest.close : price;
  candles.push({ timestamp, open, high: Math.max(open, price), low: Math.min(open, price), close: price, volume: 1, session });
}

/** Some candle isn't later than the one before it. */
export const getHasWrongCandles = (candles: readonly Candle[]): boolean =>
  candles.some(({ timestamp }, index) => index > 0 && timestamp <= candles[index - 1]!.timestamp);

/** In order, and of two for one time the later one. */
function toRisingCandles(candles: readonly Candle[]): Candle[] {
  const byTime = new Map(candles.map((candle) => [candle.timestamp, candle]));
  return [...byTime.values()].sort((a, b) => a.timestamp - b.timestamp);
}

/** What was asked of the service: the newest candles, those since a held one, or a page before `to`. */
export type CandlePageRequest = { size?: number; from?: number; to?: number; extHours?: boolean };

/**
 * Puts a fetched page among the candles that are held, in whatever order pages arrive. It replaces what quotes have built in its span.
 * A page that doesn't reach to what is held takes its place, if it is newer, and is left out if it is older; so does one of other hours.
 */
export function mergeCandlePage(
  held: ChartCandlesState | undefined,
  received: ChartCandlesResponse,
  { size = Infinity, from, to, extHours }: CandlePageRequest,
): ChartCandlesState | undefined {
  const known = received.filter((candle) => candle !== null);
  const page = getHasWrongCandles(known) ? toRisingCandles(known) : known;
  const isOlderPage = to !== undefined;
  const isNewestPage = !isOlderPage && from === undefined;
  const [first, latest] = [page[0], last(page)];
  // A gap counts: the page was full with it.
  const hasReachedEnd = from === undefined && (!first || received.length < size);
  const create = () => ({ candles: [...page], latestFetchedCandleTimestamp: latest?.timestamp ?? 0, hasReachedEnd, extHours });
  if (!held || held.candles.length === 0 || held.extHours !== extHours) return isNewestPage ? create() : held;
  if (isOlderPage && held.candles[0]!.timestamp > to) return held;
  if (!first || !latest) return { ...held, hasReachedEnd: held.hasReachedEnd || (isOlderPage && hasReachedEnd) };

  const isFiner = getAreCandlesWithClosePricesOnly(held.candles) && !isCandleWithClosePriceOnly(first);
  if (isNewestPage && (isFiner || first.timestamp > held.latestFetchedCandleTimestamp)) return create();

  const kept = held.candles.filter(({ timestamp }) => timestamp <= held.latestFetchedCandleTimestamp || timestamp > latest.timestamp);
  return {
    candles: toRisingCandles([...kept, ...page]),
    latestFetchedCandleTimestamp: Math.max(held.latestFetchedCandleTimestamp, latest.timestamp),
    hasReachedEnd: held.hasReachedEnd || hasReachedEnd,
    extHours,
  };
}

type Held = { period: ChartPeriod; latestFetchedCandleTimestamp: number };

/** A whole candle has passed since the latest that was fetched. */
export const hasMissingCandles = ({ period, latestFetchedCandleTimestamp }: Held): boolean =>
  ServerTime.nowInSeconds() - latestFetchedCandleTimestamp >= ChartPeriodNumerical[period];

/** The next quote tells the running candle's close, but not how high and low it has been meanwhile. */
export const shouldUpdateCandles = ({ candleType, ...held }: Held & { candleType: CandleType }): boolean =>
  candleType === 'ohlc' || hasMissingCandles(held);

/** A preview begins with the close from which the day's change is measured, or with null. */
export function extractDeviationPointFromPreviewChartResponse(response: ChartCandlesResponse): { close: number } | undefined {
  const [first] = response;
  return first ? { close: first.close } : undefined;
}
