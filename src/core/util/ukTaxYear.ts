import { type CalendarDate, addYears, getCalendarDateParts, writeCalendarDate } from './calendarDate';

/** The 6 April on which the British tax year of that day began. */
export function getUkTaxYearStart(day: CalendarDate): CalendarDate {
  const start = writeCalendarDate({ year: getCalendarDateParts(day).year, month: 4, day: 6 })!;
  return start <= day ? start : addYears(start, -1);
}

/** "2026/27" from 6 April 2026 on. */
export function getUkTaxYear(day: CalendarDate): string {
  const { year } = getCalendarDateParts(getUkTaxYearStart(day));
  return `${year}/${String((year + 1) % 100).padStart(2, '0')}`;
}
