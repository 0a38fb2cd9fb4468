import { type CalendarDate, getCalendarDateParts } from '@/core/util/calendarDate';

/** "2026/27" from 6 April 2026 on. */
export function getUkTaxYear(today: CalendarDate): string {
  const { year, month, day } = getCalendarDateParts(today);
  const start = month > 4 || (month === 4 && day >= 6) ? year : year - 1;
  return `${start}/${String((start + 1) % 100).padStart(2, '0')}`;
}
