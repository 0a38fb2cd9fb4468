import { type DateChoice, changeDateChoice, getDateChoices, getLocalizedMonths, toDate } from './dateChoices';

const bounds = { minimumDate: '2020-03-15', maximumDate: '2024-10-05' } as const;

test.each<[DateChoice, DateChoice, DateChoice]>([
  [{ day: 31, month: 1, year: 2023 }, { month: 2 }, { day: undefined, month: 2, year: 2023 }],
  [{ day: 29, month: 2, year: 2024 }, { year: 2023 }, { day: undefined, month: 2, year: 2023 }],
  [{ day: 29, month: 2 }, { year: 2024 }, { day: 29, month: 2, year: 2024 }],
  [{ day: 3, month: 12, year: 2023 }, { year: 2024 }, { day: 3, month: undefined, year: 2024 }],
  [{ day: 6, month: 10, year: 2023 }, { year: 2024 }, { day: undefined, month: 10, year: 2024 }],
])('%j with %j is %j', (choice, change, expected) => expect(changeDateChoice(choice, change, bounds)).toEqual(expected));

test('both bounds may be chosen themselves', () => {
  const first = getDateChoices({ year: 2020, month: 3 }, bounds);
  const last = getDateChoices({ year: 2024, month: 10 }, bounds);
  expect([first.years.at(-1), first.months[0], first.days[0]]).toEqual([2020, 3, 15]);
  expect([last.years[0], last.months.at(-1), last.days.at(-1)]).toEqual([2024, 10, 5]);
  expect([toDate({ year: 2024, month: 2, day: 9 }), toDate({ year: 2024, month: 2 })]).toEqual(['2024-02-09', undefined]);
});

test('the years that are nearest to today come first', () => {
  expect(getDateChoices({}, bounds).years).toEqual([2024, 2023, 2022, 2021, 2020]);
  expect(getDateChoices({}, { minimumDate: '2998-03-15', maximumDate: '3000-03-15' }).years).toEqual([2998, 2999, 3000]);
});

test('months have the names of the language, whatever the day', () => {
  jest.useFakeTimers({ now: new Date('2026-01-31T12:00:00Z') });
  expect([getLocalizedMonths('en').slice(0, 3), new Set(getLocalizedMonths('de')).size]).toEqual([['January', 'February', 'March'], 12]);
  jest.useRealTimers();
});
