import type { PerformanceChartInterval } from '@/core/schemas/performanceChart';
import { readMoment } from '@/core/util/calendarDate';
import { last } from '@/core/util/collections';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { applyTimezoneOffsetToUtcTimestamp, trimSecondsAndMillisecondsForDate } from '@/core/util/timestamps';
import type { ChartInterval } from '@/features/instruments/candles';

/** How far apart the service's snapshots are, in milliseconds. */
export const PerformanceChartIntervalToPeriod: Readonly<Record<PerformanceChartInterval, number>> = {
  LAST_DAY: 15 * Time.MINUTE,
  LAST_WEEK: Time.HOUR,
  LAST_MONTH: 4 * Time.HOUR,
  LAST_THREE_MONTHS: Time.DAY,
  LAST_YEAR: 4 * Time.DAY,
  ALL: 4 * Time.DAY,
};

export const PerformanceIntervalToChartInterval = {
  LAST_DAY: 'day',
  LAST_WEEK: 'week',
  LAST_MONTH: 'month',
  LAST_THREE_MONTHS: 'three-months',
  LAST_YEAR: 'year',
  ALL: 'all',
} as const satisfies Record<PerformanceChartInterval, ChartInterval>;

/** @public */
export const ChartIntervalToPerformanceInterval = Object.fromEntries(
  Object.entries(PerformanceIntervalToChartInterval).map(([performance, chart]) => [chart, performance]),
) as Record<ChartInterval, PerformanceChartInterval>;

const day = { hour: '2-digit', minute: '2-digit', day: '2-digit', month: 'short' } as const;

export function getDateTimeFormatOptions(interval: PerformanceChartInterval): Intl.DateTimeFormatOptions {
  if (!(interval in PerformanceChartIntervalToPeriod)) return {};
  return PerformanceChartIntervalToPeriod[interval] < Time.DAY ? { weekday: 'short', ...day } : { ...day, year: 'numeric' };
}

export const DisableSnapshotTimeOffsetPerChartKey: Readonly<Record<string, boolean>> = { 'home-screen-investments-widget': true };

/** In seconds, and moved to the device's clock, since the page draws UTC. */
export function convertIsoDateToPerformanceChartTime(isoDate: string, chartKey: string): number {
  const date = new Date(readMoment(isoDate) ?? NaN);
  trimSecondsAndMillisecondsForDate(date);
  const time = DisableSnapshotTimeOffsetPerChartKey[chartKey] ? date.getTime() : applyTimezoneOffsetToUtcTimestamp(date.getTime());
  return Math.floor(time / Time.SECOND);
}

/** The service must have a newer one by now. */
export function isPerformanceChartSnapshotsOutdated(snapshots: readonly { time: string }[], interval: PerformanceChartInterval): boolean {
  const getTime = (snapshot: { time: string } | undefined) => readMoment(snapshot?.time)?.getTime();
  const latest = getTime(last(snapshots));
  const before = getTime(snapshots.at(-2));
  if (latest === undefined) return false;
  const gap = before === undefined ? PerformanceChartIntervalToPeriod[interval] : latest - before;
  return ServerTime.now() - latest > gap;
}
