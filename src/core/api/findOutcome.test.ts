import { changeSession } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { findOutcome } from './findOutcome';

beforeEach(() => {
  jest.useFakeTimers();
  changeSession({ customerId: 1, accountId: 1 });
});
afterEach(() => jest.useRealTimers());

/** Each reading tells of when it was asked for, and arrives so much later. */
const readSlowly = (arrivesAfter: number, answerAfter: number) => {
  const since = Date.now();
  return async () => {
    const hasArrived = Date.now() - since >= arrivesAfter;
    await new Promise((resolve) => setTimeout(resolve, answerAfter));
    return hasArrived;
  };
};

test.each([
  ['done', 3 * Time.SECOND, 6 * Time.SECOND],
  ['not-done', Infinity, 6 * Time.SECOND],
  ['not-done', Infinity, 0],
])('a write is called %s only by a reading from after it could arrive', async (expected, arrivesAfter, answerAfter) => {
  const outcome = findOutcome(readSlowly(arrivesAfter, answerAfter));
  await jest.advanceTimersByTimeAsync(20 * Time.SECOND);
  expect(await outcome).toBe(expected);
});

test.each([
  ['unknown', {}],
  ['done', { isInAnyAccount: true }],
])('for who goes to another account it is %s with %j', async (expected, options) => {
  const outcome = findOutcome(readSlowly(3 * Time.SECOND, 0), options);
  changeSession({ customerId: 1, accountId: 2 });
  await jest.advanceTimersByTimeAsync(20 * Time.SECOND);
  expect(await outcome).toBe(expected);
});
