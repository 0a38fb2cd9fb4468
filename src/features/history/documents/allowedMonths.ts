import { type CalendarDate, addDays, addMonths } from '@/core/util/calendarDate';

/** The first days of all months from one to the other, the newest first. */
export function listMonths({ from, to }: { from: CalendarDate; to: CalendarDate }): CalendarDate[] {
  const months: CalendarDate[] = [];
  for (let month = to; month >= from; month = addMonths(month, -1)) months.push(month);
  return months;
}

export const toMonthPeriod = (month: CalendarDate) => ({ from: month, to: addDays(addMonths(month, 1), -1) });

export const getStatementFileName = (month: CalendarDate): string => `statement-${month.slice(0, 7)}.pdf`;
