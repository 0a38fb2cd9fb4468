import { DateFormatters } from '@/core/l10n/dateFormatters';
import { type CalendarDate, getCalendarDateParts, getDaysInMonth, getToday, writeCalendarDate } from '@/core/util/calendarDate';
import { range } from '@/core/util/collections';
import { getFirstDayInMonth } from './months';

/** A date that is chosen part by part. Months are numbered from 1. */
export type DateChoice = { year?: number; month?: number; day?: number };
export type DateBounds = { minimumDate: CalendarDate; maximumDate: CalendarDate };

export const getLocalizedMonths = (languageCode: string): string[] => {
  const { format } = DateFormatters.localised.custom(languageCode, { month: 'long' });
  return range(0, 12).map((month) => format(getFirstDayInMonth(month, 2024)));
};

/** What the other parts and the bounds leave to choose from. */
export function getDateChoices({ year, month }: DateChoice, { minimumDate, maximumDate }: DateBounds) {
  const first = getCalendarDateParts(minimumDate);
  const last = getCalendarDateParts(maximumDate);
  const fromMonth = year === first.year ? first.month : 1;
  const toMonth = year === last.year ? last.month : 12;
  const isFirstMonth = year === first.year && month === first.month;
  const isLastMonth = year === last.year && month === last.month;
  // Without a year, February may have 29 days.
  const length = month ? getDaysInMonth(getFirstDayInMonth(month - 1, year ?? 2024)) : 31;
  const years = range(first.year, last.year + 1);
  return {
    // The nearest first: of birthdays the latest, of expiry dates the earliest.
    years: maximumDate > getToday() ? years : years.toReversed(),
    months: range(fromMonth, toMonth + 1),
    days: range(isFirstMonth ? first.day : 1, (isLastMonth ? last.day : length) + 1),
  };
}

/** Drops what doesn't go with the change: there is no 31 February. */
export function changeDateChoice(choice: DateChoice, change: DateChoice, bounds: DateBounds): DateChoice {
  const next = { ...choice, ...change };
  if (next.month && !getDateChoices(next, bounds).months.includes(next.month)) next.month = undefined;
  if (next.day && !getDateChoices(next, bounds).days.includes(next.day)) next.day = undefined;
  return next;
}

export const toDate = ({ year, month, day }: DateChoice): CalendarDate | undefined =>
  year && month && day ? writeCalendarDate({ year, month, day }) : undefined;
