import { ServerTime } from './serverTime';
import { Time } from './time';

/** "YYYY-MM-DD": a birthday, an expiry, a plan's end. Compare with `<` and `===`; `new Date(…)` would move it to another time zone. */
export type CalendarDate = `${number}-${number}-${number}`;
/** Months are counted as they are written, from 1. */
export type CalendarDateParts = { year: number; month: number; day: number };
export type Moment = Date | number;

/** A day or month beyond the end runs on into the next. */
const toUtc = ({ year, month, day }: CalendarDateParts): number => Date.UTC(year, month - 1, day);

const fromUtc = (time: number): CalendarDate => new Date(time).toISOString().slice(0, 10) as CalendarDate;

/** The day that a text of the service names, whatever time follows it; nothing when there is no such day. */
export function readCalendarDate(text: string | null | undefined): CalendarDate | undefined {
  const date = /^\d{4}-\d\d-\d\d(?=$|[T ])/.exec(text ?? '')?.[0] as CalendarDate | undefined;
  return date && fromUtc(toUtc(getCalendarDateParts(date))) === date ? date : undefined;
}

/** Nothing for the 31st of April. */
export function writeCalendarDate({ year, month, day }: CalendarDateParts): CalendarDate | undefined {
  const pad = (part: number, length: number) => String(part).padStart(length, '0');
  return readCalendarDate(`${pad(year, 4)}-${pad(month, 2)}-${pad(day, 2)}`);
}

export function getCalendarDateParts(date: CalendarDate): CalendarDateParts {
  const [year, month, day] = date.split('-').map(Number) as [number, number, number];
  return { year, month, day };
}

export function addDays(date: CalendarDate, days: number): CalendarDate {
  const { year, month, day } = getCalendarDateParts(date);
  return fromUtc(toUtc({ year, month, day: day + days }));
}

/** A month after the 31st of January is the last of February. */
export function addMonths(date: CalendarDate, months: number): CalendarDate {
  const { year, month, day } = getCalendarDateParts(date);
  const first = fromUtc(toUtc({ year, month: month + months, day: 1 }));
  return addDays(first, Math.min(day, getDaysInMonth(first)) - 1);
}

export const addYears = (date: CalendarDate, years: number): CalendarDate => addMonths(date, 12 * years);

export function getDaysInMonth(date: CalendarDate): number {
  const { year, month } = getCalendarDateParts(date);
  return new Date(toUtc({ year, month: month + 1, day: 0 })).getUTCDate();
}

/** 0 is Monday. */
export function getWeekday(date: CalendarDate): number {
  return (new Date(toUtc(getCalendarDateParts(date))).getUTCDay() + 6) % 7;
}

export function countDaysBetween(start: CalendarDate, end: CalendarDate): number {
  return (toUtc(getCalendarDateParts(end)) - toUtc(getCalendarDateParts(start))) / Time.DAY;
}

/** In full years. */
export function getAge(birthday: CalendarDate, today = getToday()): number {
  const years = getCalendarDateParts(today).year - getCalendarDateParts(birthday).year;
  return today.slice(5) < birthday.slice(5) ? years - 1 : years;
}

/** The device's day at that moment. */
export function toCalendarDate(moment: Moment): CalendarDate {
  const date = new Date(moment);
  return fromUtc(toUtc({ year: date.getFullYear(), month: date.getMonth() + 1, day: date.getDate() }));
}

/** For the system's own pickers, which take the device's days. At noon no clock change moves it. */
export function toDeviceDate(date: CalendarDate): Date {
  const { year, month, day } = getCalendarDateParts(date);
  return new Date(year, month - 1, day, 12);
}

/** On the device's clock. */
export function getStartOfDay(date: CalendarDate): Date {
  const { year, month, day } = getCalendarDateParts(date);
  return new Date(year, month - 1, day);
}

export const getToday = (): CalendarDate => toCalendarDate(ServerTime.now());

const toDay = (date: CalendarDate | Moment): CalendarDate => (typeof date === 'string' ? date : toCalendarDate(date));

export const isToday = (date: CalendarDate | Moment): boolean => toDay(date) === getToday();

export const isTomorrow = (date: CalendarDate | Moment): boolean => toDay(date) === addDays(getToday(), 1);

/** To the nearest year: a plan of ten years still reads so on the day after it was made. */
export function calculateYearsBetweenDates(start: CalendarDate | Moment, end: CalendarDate | Moment): number {
  return Math.round(countDaysBetween(toDay(start), toDay(end)) / 365.2425);
}

/** Days of 24 hours from now; "ceil" counts a part of a day as a whole one. */
export function remainingDaysToDate(date: Moment, { rounding }: { rounding: 'ceil' | 'floor' }): number {
  return Math[rounding]((Number(date) - ServerTime.now()) / Time.DAY) + 0;
}

/** A moment as the service writes it, in UTC unless it names a zone; nothing when it can't be read. */
export function readMoment(value: string | Moment | null | undefined): Date | undefined {
  if (value == null || value === '') return undefined;
  const date = new Date(typeof value === 'string' ? toStandardForm(value) : value);
  return Number.isNaN(date.getTime()) ? undefined : date;
}

/** For what may be written either way: a day where the service names no time, else a moment. */
export const readDayOrMoment = (text: string | null | undefined): CalendarDate | Date | undefined =>
  (text?.length === 'YYYY-MM-DD'.length ? readCalendarDate(text) : undefined) ?? readMoment(text);

/** The one form that every engine reads alike: with seconds, three decimals and a colon in the zone. */
function toStandardForm(text: string): string {
  return text.replace(
    /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d)(:\d\d)?(\.\d+)?(?:Z|([+-]\d\d):?(\d\d))?$/i,
    (_, day, time, seconds = ':00', fraction = '.', zoneHours = '+00', zoneMinutes = '00') =>
      `${day}T${time}${seconds}${fraction.padEnd(4, '0').slice(0, 4)}${zoneHours}:${zoneMinutes}`,
  );
}
