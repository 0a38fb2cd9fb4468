import { addDays, addMonths, addYears, getCalendarDateParts, toCalendarDate, writeCalendarDate } from '@/core/util/calendarDate';

/** The periods that histories offer as filters, as calendar days: from the month that has begun back to the first year. */
export function getPeriods(now: number, first: number) {
  const today = toCalendarDate(now);
  const { year, month } = getCalendarDateParts(today);
  const thisMonth = writeCalendarDate({ year, month, day: 1 })!;
  const thisYear = writeCalendarDate({ year, month: 1, day: 1 })!;
  const years = Array.from({ length: year - new Date(first).getUTCFullYear() + 1 }, (_, index) => addYears(thisYear, -index));
  return [
    { label: 'history.period.this-month', startDate: thisMonth, endDate: today },
    { label: 'history.period.last-month', startDate: addMonths(thisMonth, -1), endDate: addDays(thisMonth, -1) },
    ...years.map((start) => ({ label: start.slice(0, 4), startDate: start, endDate: addDays(addYears(start, 1), -1) })),
  ];
}
