import {
  addDays,
  addMonths,
  addYears,
  calculateYearsBetweenDates,
  type CalendarDate,
  countDaysBetween,
  getAge,
  getDaysInMonth,
  getWeekday,
  isToday,
  isTomorrow,
  readCalendarDate,
  readDayOrMoment,
  readMoment,
  remainingDaysToDate,
  toCalendarDate,
  writeCalendarDate,
} from './calendarDate';
import { ServerTime } from './serverTime';
import { Time } from './time';

test.each([
  ['1990-05-01', '1990-05-01'],
  ['1990-05-01T00:00:00.000+03:00', '1990-05-01'],
  ['2024-02-29', '2024-02-29'],
  ['2023-02-29', undefined],
  ['1990-13-01', undefined],
  ['1990-5-1', undefined],
  ['0090-05-01', undefined],
  ['', undefined],
  [null, undefined],
])('the text %j names the day %s', (text, date) => {
  expect(readCalendarDate(text)).toBe(date);
});

test('counts days, months and years as a calendar does', () => {
  expect(writeCalendarDate({ year: 2026, month: 4, day: 30 })).toBe('2026-04-30');
  expect(writeCalendarDate({ year: 2026, month: 4, day: 31 })).toBeUndefined();
  expect(addDays('2026-12-31', 1)).toBe('2027-01-01');
  expect(addDays('2024-03-01', -1)).toBe('2024-02-29');
  expect(addMonths('2024-01-31', 1)).toBe('2024-02-29');
  expect(addMonths('2026-01-15', -2)).toBe('2025-11-15');
  expect(addYears('2024-02-29', 1)).toBe('2025-02-28');
  expect(getDaysInMonth('2023-02-10')).toBe(28);
  expect(countDaysBetween('2026-03-01', '2026-04-01')).toBe(31);
  expect(['2026-05-04', '2026-05-10'].map((date) => getWeekday(date as CalendarDate))).toEqual([0, 6]);
});

test.each([
  ['2008-05-02', '2026-05-01', 17],
  ['2008-05-01', '2026-05-01', 18],
  ['2008-02-29', '2026-02-28', 17],
  ['2008-02-29', '2026-03-01', 18],
] as const)('who was born on %s is on %s aged %d', (birthday, today, age) => {
  expect(getAge(birthday, today)).toBe(age);
});

describe('today', () => {
  beforeEach(() => {
    jest.useFakeTimers({ now: new Date(2026, 4, 1, 23, 30) });
  });
  afterEach(() => {
    ServerTime.adjust(Date.now());
    jest.useRealTimers();
  });

  test("is the device's day by the service's clock", () => {
    expect(toCalendarDate(new Date(2026, 4, 1, 0, 10))).toBe('2026-05-01');
    expect([isToday(new Date(2026, 4, 1, 0, 10)), isToday('2026-05-01'), isToday(new Date(2026, 4, 2, 0, 10))]).toEqual([
      true,
      true,
      false,
    ]);
    expect([isTomorrow(new Date(2026, 4, 2, 22)), isTomorrow('2026-05-02'), isTomorrow('2026-05-01')]).toEqual([true, true, false]);
    ServerTime.adjust(Date.now() + Time.HOUR);
    expect(isToday('2026-05-02')).toBe(true);
  });

  test('what remains counts a part of a day as a day', () => {
    expect(remainingDaysToDate(Date.now() + 1.2 * Time.DAY, { rounding: 'ceil' })).toBe(2);
    expect(remainingDaysToDate(Date.now() - 0.2 * Time.DAY, { rounding: 'ceil' })).toBe(0);
  });
});

test('the years of a plan', () => {
  expect(calculateYearsBetweenDates('2026-05-01', '2066-05-01')).toBe(40);
  expect(calculateYearsBetweenDates(new Date(2026, 4, 2), '2036-05-01')).toBe(10);
});

test.each([
  ['2026-05-01T10:00:00.5Z', '2026-05-01T10:00:00.500Z'],
  ['2026-05-01T10:00:00.123456789+0300', '2026-05-01T07:00:00.123Z'],
  ['2026-05-01T10:00:00', '2026-05-01T10:00:00.000Z'],
  ['2026-05-01 10:00', '2026-05-01T10:00:00.000Z'],
  ['2026-05-01', '2026-05-01T00:00:00.000Z'],
  [1777629600000, '2026-05-01T10:00:00.000Z'],
  ['soon', undefined],
  [null, undefined],
])('the moment %j', (value, expected) => {
  expect(readMoment(value)?.toISOString()).toBe(expected);
});

test('a text without a time is a day, wherever the device is', () => {
  expect(readDayOrMoment('2027-04-06')).toBe('2027-04-06');
  expect(readDayOrMoment('2027-04-06T10:00:00+0200')).toEqual(new Date('2027-04-06T08:00:00Z'));
});
