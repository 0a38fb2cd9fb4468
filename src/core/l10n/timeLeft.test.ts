import { Time } from '@/core/util/time';
import { formatDateAsTimeLeft } from './timeLeft';
import { translate } from './translate';

const { DAY, HOUR, MINUTE, SECOND } = Time;

test.each([
  [2 * DAY + 3 * HOUR + 5 * MINUTE, false, '2d 3h 5m'],
  [DAY - 20 * SECOND, false, '23h 59m'],
  [DAY, false, '1d 0h 0m'],
  [40 * SECOND, false, '1m'],
  [40 * SECOND, true, '0m'],
  [-DAY, false, '1m'],
  [-DAY, true, '0m'],
])('%d ms, with 0 minutes allowed: %s', (left, allowZeroMinutes, text) => {
  jest.useFakeTimers({ now: 0 });
  expect(formatDateAsTimeLeft(translate, left, allowZeroMinutes)).toBe(text);
  jest.useRealTimers();
});
