import { type CalendarDate, addDays, getDaysInMonth, getWeekday, writeCalendarDate } from '@/core/util/calendarDate';
import { range } from '@/core/util/collections';

// Months are numbered from 0 here, as a grid of them is.

export const getNextMonth = (month: number, year: number): [month: number, year: number] =>
  month === 11 ? [0, year + 1] : [month + 1, year];

export const getPreviousMonth = (month: number, year: number): [month: number, year: number] =>
  month === 0 ? [11, year - 1] : [month - 1, year];

export const getFirstDayInMonth = (month: number, year: number): CalendarDate =>
  writeCalendarDate({ year, month: month + 1, day: 1 }) as CalendarDate;

export const getLastDayInMonth = (month: number, year: number): number => getDaysInMonth(getFirstDayInMonth(month, year));

/** Takes 0 for Sunday; weeks end with it. */
export const getWeekdayOrder = (weekday: number): number => weekday || 7;

/** Six weeks, so that every month is as high as the others. */
export function getDayMatrix(month: number, year: number): CalendarDate[][] {
  const firstDay = getFirstDayInMonth(month, year);
  const start = addDays(firstDay, -getWeekday(firstDay));
  return range(0, 6).map((week) => range(0, 7).map((day) => addDays(start, 7 * week + day)));
}
