import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { RecurringIntervalWeekDaySchema } from '@/core/schemas/recurringPayments';
import {
  type CalendarDate,
  addDays,
  addMonths,
  countDaysBetween,
  getCalendarDateParts,
  getDaysInMonth,
  getWeekday,
} from '@/core/util/calendarDate';

const DAYS_A_YEAR = 365.2425;

type Slice = { ticker: string; expectedShare: number };

/** What a pie's instruments have returned a year, in percent, each by its target share. Nothing while a rate is unknown. */
export function calculatePieAar(rates: Readonly<Record<string, number>>, slices: readonly Slice[]): number | undefined {
  const kept = slices.filter(({ expectedShare }) => expectedShare > 0);
  if (kept.length === 0 || kept.some(({ ticker }) => rates[ticker] === undefined)) return undefined;
  const shares = kept.reduce((sum, { expectedShare }) => sum + expectedShare, 0);
  return kept.reduce((sum, { ticker, expectedShare }) => sum + rates[ticker]! * expectedShare, 0) / shares;
}

export type ProjectionInput = {
  startDate: CalendarDate;
  endDate: CalendarDate;
  /** There at the start, as `additionalInvestment` is. */
  initialInvestmentAmount: number;
  additionalInvestment?: number;
  recurringDepositAmount: number;
  recurringInterval: RecurringInterval;
  /** The next one, where it is known: of two weeks or more, some may have passed. Else the first that fits after the start. */
  nextDepositDate?: CalendarDate;
  /** In percent: 7.5 is 7.5 %. */
  averageAnnualReturn: number;
};

type Deposits = { count: number; last: CalendarDate; yearsBetween: number };

const monthsOf = { MONTH: 1, TWO_MONTHS: 2, SIX_MONTHS: 6 };
const daysOf = { DAY: 1, WEEK: 7, TWO_WEEKS: 14 };

/** In a month that is too short, its last day. */
const setDayOfMonth = (date: CalendarDate, day: number): CalendarDate =>
  addDays(date, Math.min(day, getDaysInMonth(date)) - getCalendarDateParts(date).day);

/** The last falls by the end. In a rhythm that only newer versions know, nobody knows how many there are. */
function getDeposits({ recurringInterval: interval, startDate: start, nextDepositDate }: ProjectionInput, end: CalendarDate): Deposits {
  if (!(interval.paymentPeriodicity in { ...monthsOf, ...daysOf })) return { count: NaN, last: start, yearsBetween: 0 };
  if ('executionDayOfMonth' in interval) {
    const day = interval.executionDayOfMonth;
    const months = monthsOf[interval.paymentPeriodicity];
    const ofThisMonth = setDayOfMonth(start, day);
    const first = nextDepositDate ?? (ofThisMonth > start ? ofThisMonth : setDayOfMonth(addMonths(setDayOfMonth(start, 1), 1), day));
    const toMonth = (date: CalendarDate) => 12 * getCalendarDateParts(date).year + getCalendarDateParts(date).month;
    const span = toMonth(end) - toMonth(first) - (setDayOfMonth(end, day) > end ? 1 : 0);
    const count = first > end ? 0 : Math.floor(span / months) + 1;
    return { count, last: setDayOfMonth(addMonths(setDayOfMonth(first, 1), (count - 1) * months), day), yearsBetween: months / 12 };
  }
  const days = daysOf[interval.paymentPeriodicity];
  const tomorrow = addDays(start, 1);
  const wait =
    'executionDayOfWeek' in interval
      ? (RecurringIntervalWeekDaySchema.options.indexOf(interval.executionDayOfWeek) - getWeekday(tomorrow) + 7) % 7
      : 0;
  const first = nextDepositDate ?? addDays(tomorrow, wait);
  const count = Math.floor(countDaysBetween(first, end) / days) + 1;
  return { count, last: addDays(first, (count - 1) * days), yearsBetween: days / DAYS_A_YEAR };
}

/** What a plan comes to by its end, when every year returns the same: what is there grows from the start, each deposit from its day. */
export function calculateProjectedValue(input: ProjectionInput): number {
  const { startDate, endDate, initialInvestmentAmount, additionalInvestment = 0, recurringDepositAmount } = input;
  const atStart = initialInvestmentAmount + additionalInvestment;
  if (endDate < startDate) return atStart;
  const growth = Math.max(0, 1 + input.averageAnnualReturn / 100);
  const grow = (years: number) => growth ** years;
  const getYearsLeft = (date: CalendarDate) => countDaysBetween(date, endDate) / DAYS_A_YEAR;

  const { count, last, yearsBetween } = getDeposits(input, endDate);
  const ratio = grow(yearsBetween);
  const sum = count <= 0 ? 0 : ratio === 1 ? count : ((ratio ** count - 1) / (ratio - 1)) * grow(getYearsLeft(last));
  return atStart * grow(getYearsLeft(startDate)) + recurringDepositAmount * sum;
}

export type ProjectionPoint = { date: CalendarDate; value: number };

/**
 * The way there: the same formula for days that lie evenly between the start and the end, both included. `atDeposits`: each moved back to
 * the last deposit before it, so that the line between them has no steps.
 */
export function projectValues(input: ProjectionInput, count: number, atDeposits = false): ProjectionPoint[] {
  const days = countDaysBetween(input.startDate, input.endDate);
  if (days <= 0) return [{ date: input.startDate, value: calculateProjectedValue(input) }];
  const steps = Math.min(days, count - 1);
  return Array.from({ length: steps + 1 }, (_, index) => {
    const day = addDays(input.startDate, Math.round((days * index) / steps));
    const deposits = getDeposits(input, day);
    const date = !atDeposits || index === steps ? day : deposits.count > 0 ? deposits.last : input.startDate;
    return { date, value: calculateProjectedValue({ ...input, endDate: date }) };
  });
}
