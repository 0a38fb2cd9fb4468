import { last } from '@/core/util/collections';
import { Time } from '@/core/util/time';
import { applyTimezoneOffsetMinutesToTimestamp, applyTimezoneOffsetToUtcTimestamp, toMilliseconds } from '@/core/util/timestamps';
import {
  type Candle,
  ChartIntervalProperties,
  type ChartInterval,
  type ChartPeriod,
  ChartPeriodNumerical,
  getIsChartPeriodDisplayedInUtc,
} from '@/features/instruments/candles';

const moment = { hour: '2-digit', minute: '2-digit', month: 'short', day: '2-digit', weekday: 'short' } as const;

export function getDateTimeFormatOptionsForPeriod(period: ChartPeriod): Intl.DateTimeFormatOptions {
  if (period === 'ONE_DAY') return { year: '2-digit', month: 'short', day: '2-digit', weekday: 'short' };
  if (period === 'ONE_WEEK') return { year: '2-digit', month: 'short', day: '2-digit' };
  if (period === 'ONE_MONTH') return { year: 'numeric', month: 'long' };
  return moment;
}

/**
 * Pages draw UTC: shorter periods are moved to the device's clock. One offset serves all candles, that of the newest: where the
 * clocks changed, there is neither a gap nor an overlap.
 */
export function createChartTimestampConverter(period: ChartPeriod, newest: number | undefined): (timestamp: number) => number {
  if (getIsChartPeriodDisplayedInUtc(period)) return (timestamp) => timestamp;
  if (newest === undefined) return applyTimezoneOffsetToUtcTimestamp;
  const offset = new Date(toMilliseconds(newest)).getTimezoneOffset();
  return (timestamp) => applyTimezoneOffsetMinutesToTimestamp(timestamp, offset);
}

/** Markets that close do so for longer. */
export const SHORTEST_NIGHT: number = (3 * Time.HOUR) / Time.SECOND;

/** When the day's trading began; nothing where it never rests. */
export function getDailySessionStart(candles: readonly Candle[]): number | undefined {
  const latest = last(candles);
  for (let index = candles.length - 1; latest && index > 0; index--) {
    const { timestamp } = candles[index]!;
    if (latest.timestamp - timestamp >= ChartIntervalProperties.day.duration) return undefined;
    if (timestamp - candles[index - 1]!.timestamp >= SHORTEST_NIGHT) return timestamp;
  }
  return undefined;
}

/** In seconds; nothing where the page decides. */
export function getVisibleRangeForInterval(
  interval: ChartInterval | undefined,
  candles: readonly Candle[],
  sessionStart: number | undefined,
): { from: number; to: number } | null {
  const latest = last(candles);
  if (!interval || !latest) return null;
  const { duration, defaultPeriod } = ChartIntervalProperties[interval];
  const from =
    interval === 'day' && sessionStart !== undefined ? sessionStart : latest.timestamp - duration - ChartPeriodNumerical[defaultPeriod];
  return { from, to: latest.timestamp };
}
