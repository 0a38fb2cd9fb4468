import {
  applyTimezoneOffsetMinutesToTimestamp,
  getDayInMondayBasedWeek,
  getIsEasternTimeInDaylightSavings,
  getPaddedTimeZoneOffsetString,
} from './timestamps';

test('a shifted timestamp keeps its unit', () => {
  expect([1_700_000_000, 1_700_000_000_000].map((timestamp) => applyTimezoneOffsetMinutesToTimestamp(timestamp, -60))).toEqual([
    1_700_003_600, 1_700_003_600_000,
  ]);
});

test('the week begins on Monday', () => {
  expect(['2026-03-01', '2026-03-02'].map((date) => getDayInMondayBasedWeek(new Date(date), true))).toEqual([6, 0]);
});

test.each([
  [-330, '+05:30'],
  [240, '-04:00'],
  [210, '-03:30'],
  [0, '+00:00'],
])('an offset of %i minutes is written %s', (minutes, text) => {
  jest.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(minutes);
  expect(getPaddedTimeZoneOffsetString()).toBe(text);
});

test.each([
  ['2026-07-01T12:00:00Z', true],
  ['2026-12-01T12:00:00Z', false],
])('New York saves daylight at %s: %s', (time, isSaving) => {
  jest.useFakeTimers({ now: Date.parse(time) });
  expect(getIsEasternTimeInDaylightSavings()).toBe(isSaving);
  jest.useRealTimers();
});
