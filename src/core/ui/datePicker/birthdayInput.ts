import { GreatestAge, LeastAge } from '@/core/util/ages';
import { type CalendarDate, getAge, getToday, readCalendarDate } from '@/core/util/calendarDate';
import { toLatinDigits } from '@/core/util/text';

/** The digits typed so far, in the order of `DateInputConfig`. */
export type BirthdayInput = readonly number[];

export const DateInputConfig = [
  { type: 'day', magnitude: 'tens' },
  { type: 'day', magnitude: 'ones' },
  { type: 'month', magnitude: 'tens' },
  { type: 'month', magnitude: 'ones' },
  { type: 'year', magnitude: 'thousands' },
  { type: 'year', magnitude: 'hundreds' },
  { type: 'year', magnitude: 'tens' },
  { type: 'year', magnitude: 'ones' },
] as const;

export const getDateOfBirthInputFromSelectedDate = (date: CalendarDate): BirthdayInput => {
  const [year, month, day] = date.split('-');
  return Array.from(`${day}${month}${year}`, Number);
};

export const readTypedDigits = (text: string): BirthdayInput =>
  Array.from(toLatinDigits(text).replace(/\D/g, ''), Number).slice(0, DateInputConfig.length);

/** The date, or the key of the text that says what is wrong with it. */
export function checkBirthday(input: BirthdayInput, { ignoresAge = false } = {}): { date: CalendarDate } | { errorKey: string } {
  if (input.length < DateInputConfig.length) return { errorKey: 'DateOfBirth.error.incomplete' };
  const digits = input.join('');
  const date = readCalendarDate(`${digits.slice(4)}-${digits.slice(2, 4)}-${digits.slice(0, 2)}`);
  if (!date) return { errorKey: 'DateOfBirth.error.noSuchDay' };
  const age = getAge(date);
  if (date > getToday() || age > GreatestAge) return { errorKey: 'DateOfBirth.error.invalid' };
  return !ignoresAge && age < LeastAge ? { errorKey: 'DateOfBirth.error.tooYoung' } : { date };
}
