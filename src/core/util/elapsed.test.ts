/*
 * Checks, on fake timers, that `useOldSince` tells nothing before five seconds and then the right
 * start, even if the clock moves.
 */
import { act, renderHook } from '@testing-library/react';
import { startTiming, useOldSince } from './elapsed';
import { ServerTime } from './serverTime';
import { Time } from './time';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

test.each<[string, seconds: number, clockIsMovedBy: number, age: number | undefined]>([
  ['soon after', 4, 0, undefined],
  ['after some seconds', 6, 0, 6],
  ['when the clock was set back meanwhile', 6, -Time.HOUR, 6],
  ['when the device slept meanwhile', 6, Time.HOUR, 3606],
])('tells since when something is old %s', (_, seconds, clockIsMovedBy, age) => {
  const getAge = startTiming();
  const { result } = renderHook(() => useOldSince(getAge));
  act(() => {
    // Moves `Date.now` but not `performance.now`; the larger difference counts, so an hour back
    // still gives 6 and an hour ahead 3606.
    jest.setSystemTime(Date.now() + clockIsMovedBy);
    jest.advanceTimersByTime(seconds * Time.SECOND);
  });
  expect(result.current && Math.round((ServerTime.now() - result.current) / Time.SECOND)).toBe(age);
});
