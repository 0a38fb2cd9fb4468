import type { Quote } from '@/core/socket/quotes';
import {
  type Candle,
  type CandlePageRequest,
  type ChartCandlesState,
  ChartIntervalByChartPeriod,
  ChartIntervalProperties,
  ChartIntervalSchema,
  type ChartPeriod,
  getCandleStartTimestampForQuote,
  getHasWrongCandles,
  mergeCandlePage,
  mutateCandlesWithQuote,
} from './candles';

const toSeconds = (text: string) => Date.parse(`${text}Z`) / 1000;

test.each<[ChartPeriod, string, string]>([
  ['FIVE_MINUTES', '2024-01-04T12:04:59', '2024-01-04T12:00'],
  ['ONE_DAY', '2024-01-04T12:00', '2024-01-04T00:00'],
  ['ONE_WEEK', '2024-01-01T00:00', '2024-01-01T00:00'],
  ['ONE_WEEK', '2024-01-07T23:59', '2024-01-01T00:00'],
  ['ONE_WEEK', '2024-01-08T00:00', '2024-01-08T00:00'],
  ['ONE_MONTH', '2024-01-29T00:00', '2024-01-18T00:00'],
])('the %s of %s begins at %s', (period, time, start) => {
  expect(getCandleStartTimestampForQuote({ period, quoteTimestampInSeconds: toSeconds(time) })).toBe(toSeconds(start));
});

test('each interval leads to its period, and that back to it', () => {
  for (const interval of ChartIntervalSchema.options) {
    expect(ChartIntervalByChartPeriod[ChartIntervalProperties[interval].defaultPeriod]).toBe(interval);
  }
});

const quote = (seconds: number, buy: number, session: Quote['session'] = 'regular'): Quote => ({
  ticker: 'A',
  buy,
  sell: buy + 1,
  timestamp: seconds * 1000 + 900,
  session,
});
const whole = (timestamp: number, close = 100, session: Candle['session'] = 'regular'): Candle => ({
  timestamp,
  open: close,
  high: close,
  low: close,
  close,
  volume: 5,
  session,
});
const DAY = 86_400;

test.each<[string, ChartPeriod, Candle[], Quote, Partial<Candle>[]]>([
  ['none to extend', 'ONE_MINUTE', [], quote(0, 98), []],
  ['a late quote', 'ONE_MINUTE', [whole(60)], quote(59, 98), [whole(60)]],
  ['one second less than the next', 'ONE_MINUTE', [whole(60)], quote(119, 98), [{ high: 100, low: 98, close: 98, volume: 6 }]],
  [
    'the next',
    'ONE_MINUTE',
    [whole(60)],
    quote(120, 98),
    [whole(60), { timestamp: 120, open: 98, high: 98, low: 98, close: 98, volume: 1 }],
  ],
  ['a gap', 'ONE_MINUTE', [whole(60)], quote(1000, 98), [whole(60), { timestamp: 960 }]],
  ['a day that begins early', 'ONE_DAY', [whole(0)], quote(DAY, 98, 'pre'), [whole(0), { open: 100, high: 100, low: 98, close: 98 }]],
  ['a regular day', 'ONE_DAY', [whole(0)], quote(DAY, 98), [whole(0), { open: 98, high: 98, low: 98 }]],
  [
    'closes only',
    'ONE_MINUTE',
    [{ timestamp: 0, close: 1 }],
    quote(60, 98, 'pre'),
    [{ close: 1 }, { timestamp: 60, close: 98, session: undefined }],
  ],
])('a quote and %s', (_, period, candles, live, expected) => {
  mutateCandlesWithQuote({ candles, period, quote: live, increaseVolume: true });
  expect(candles).toHaveLength(expected.length);
  expect(candles).toMatchObject(expected);
});

/** Closing prices at these times. */
const closes = (...times: number[]): Candle[] => times.map((timestamp) => ({ timestamp, close: timestamp }));
const hold = (times: number[], latestFetchedCandleTimestamp = times.at(-1)!, hasReachedEnd = false): ChartCandlesState => ({
  candles: closes(...times),
  latestFetchedCandleTimestamp,
  hasReachedEnd,
});

test.each<[string, ChartCandlesState | undefined, (Candle | null)[], CandlePageRequest, ChartCandlesState | undefined]>([
  ['the first one', undefined, closes(3, 4), { size: 2 }, hold([3, 4])],
  ['the first one, shorter than asked', undefined, closes(3), { size: 2 }, hold([3], 3, true)],
  ['a full one with a gap', undefined, [null, ...closes(3)], { size: 2 }, hold([3])],
  ['none', undefined, [], { size: 2 }, { candles: [], latestFetchedCandleTimestamp: 0, hasReachedEnd: true }],
  ['what has come since, in place of what quotes built', hold([3, 4, 5, 7, 9], 4), closes(4, 6, 7), { from: 4 }, hold([3, 4, 6, 7, 9], 7)],
  ['an older one', hold([3, 4]), closes(1, 2), { size: 2, to: 3 }, hold([1, 2, 3, 4])],
  ['the oldest one', hold([3, 4]), closes(2), { size: 2, to: 3 }, hold([2, 3, 4], 4, true)],
  ['an older one that came twice', hold([1, 2, 3, 4]), closes(1, 2), { size: 2, to: 3 }, hold([1, 2, 3, 4])],
  ['an older one of a list that is gone', hold([8, 9]), closes(1, 2), { size: 2, to: 3 }, hold([8, 9])],
  ['the newest again', hold([1, 2, 3]), closes(3, 4), { size: 2 }, hold([1, 2, 3, 4])],
  ['the newest after a long while', hold([1, 2, 3]), closes(8, 9), { size: 2 }, hold([8, 9])],
  ['of other hours', hold([1, 2, 3]), closes(1, 3), { size: 2, extHours: false }, { ...hold([1, 3]), extHours: false }],
  ['an older one of other hours', hold([3, 4]), closes(1, 2), { size: 2, to: 3, extHours: false }, hold([3, 4])],
  [
    'with more than closes',
    hold([1, 2]),
    [whole(2)],
    { size: 1 },
    { candles: [whole(2)], latestFetchedCandleTimestamp: 2, hasReachedEnd: false },
  ],
])('a page arrives: %s', (_, held, page, request, expected) => {
  const merged = mergeCandlePage(held, page, request);
  expect(merged).toEqual(expected);
  expect(getHasWrongCandles(merged?.candles ?? [])).toBe(false);
});
