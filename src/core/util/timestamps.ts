import { type Moment, readMoment } from './calendarDate';
import { ServerTime } from './serverTime';
import { Time } from './time';

/** Ten digits: seconds since 1970, not milliseconds. */
export const getIsTimestampInSeconds = (timestamp: number): boolean => timestamp >= 1e9 && timestamp < 1e10;

export const toMilliseconds = (timestamp: number): number => (getIsTimestampInSeconds(timestamp) ? timestamp * Time.SECOND : timestamp);

/** The result is in the unit of the timestamp. */
export function applyTimezoneOffsetMinutesToTimestamp(timestamp: number, offsetMinutes: number): number {
  const offset = offsetMinutes * Time.MINUTE;
  return timestamp - (getIsTimestampInSeconds(timestamp) ? offset / Time.SECOND : offset);
}

/** The moment at which a clock in UTC shows what the device's clock shows at the timestamp: for charts that draw in UTC. */
export function applyTimezoneOffsetToUtcTimestamp(timestamp: number): number {
  const date = new Date(toMilliseconds(timestamp));
  return applyTimezoneOffsetMinutesToTimestamp(timestamp, date.getTimezoneOffset());
}

/** 0 is Monday. */
export const getDayInMondayBasedWeek = (date: Date, isUtc = false): number => ((isUtc ? date.getUTCDay() : date.getDay()) + 6) % 7;

/** Whether New York is on daylight saving time today. */
export function getIsEasternTimeInDaylightSavings(): boolean {
  const fourInTheMorning = getStartOfDayTimestamp() + 4 * Time.HOUR;
  const options = { timeZone: 'America/New_York', hour: 'numeric', hourCycle: 'h23' } as const;
  return Number(new Intl.DateTimeFormat('en-US', options).format(fourInTheMorning)) === 0;
}

export const getMinutesSinceDayStart = (date: Date): number => 60 * date.getHours() + date.getMinutes();

/** Of the device, east of UTC: "+05:30". */
export function getPaddedTimeZoneOffsetString(at = new Date()): string {
  const minutes = -at.getTimezoneOffset();
  const pad = (part: number) => String(Math.trunc(Math.abs(part))).padStart(2, '0');
  return `${minutes < 0 ? '-' : '+'}${pad(minutes / 60)}:${pad(minutes % 60)}`;
}

export const roundTimestampDownToInterval = (timestamp: number, interval: number): number => timestamp - (timestamp % interval);

/** Of the day in UTC. */
export const getStartOfDayTimestamp = (): number => roundTimestampDownToInterval(ServerTime.now(), Time.DAY);

export const trimSecondsAndMillisecondsForDate = (date: Date): void => void date.setSeconds(0, 0);

export const isFuture = (moment: string | Moment | null | undefined): boolean => Number(readMoment(moment) ?? 0) > ServerTime.now();
