import { type CalendarDate, addDays, addYears, getCalendarDateParts, getToday, writeCalendarDate } from '@/core/util/calendarDate';
import { getUkTaxYearStart } from '@/core/util/ukTaxYear';

export type Period = { from: CalendarDate; to: CalendarDate };

/**
 * Most customers come for one of these, and most of them for their taxes: the first is the year that these are about. None ends after
 * today, or before there was anything to tell of.
 */
export function getExportPeriods(first: CalendarDate, country = 'GB', today = getToday()): (Period & { id: string })[] {
  const { year } = getCalendarDateParts(today);
  const start = writeCalendarDate({ year, month: 1, day: 1 })!;
  const taxYear = getUkTaxYearStart(today);
  const thisYear = { id: String(year), from: start, to: today };
  const lastYear = { id: String(year - 1), from: addYears(start, -1), to: addDays(start, -1) };
  const years =
    country === 'GB'
      ? [
          { id: 'last-tax-year', from: addYears(taxYear, -1), to: addDays(taxYear, -1) },
          { id: 'this-tax-year', from: taxYear, to: today },
          thisYear,
          lastYear,
        ]
      : [lastYear, thisYear];
  return [...years, { id: 'all', from: first, to: today }].filter(({ to }) => to >= first);
}
