import Big from 'big.js';
import {
  ceil,
  floor,
  getFractionDigitsCount,
  getGreatestFractionalDigitsCount,
  getIntegerDigitsCount,
  getNumberWithLimitedIntegerDigitsCount,
  getSignificantDigitsCount,
  round,
  roundUpToTheNearestNumber,
} from './rounding';

test.each([
  // value, digits, down, to nearest, up
  [0.29, 2, 0.29, 0.29, 0.29],
  [1.13, 2, 1.13, 1.13, 1.13],
  [1.005, 2, 1, 1.01, 1.01],
  [-1.005, 2, -1.01, -1.01, -1],
  [10.129, 2, 10.12, 10.13, 10.13],
  [1.1 * 3, 2, 3.3, 3.3, 3.3],
  [0.07 * 100, 0, 7, 7, 7],
  [1e-8, 8, 1e-8, 1e-8, 1e-8],
  [1e-8, 2, 0, 0, 0.01],
  [-0.001, 2, -0.01, 0, 0],
  [1e12 + 0.13, 2, 1e12 + 0.13, 1e12 + 0.13, 1e12 + 0.13],
  [1234567890123.45, 8, 1234567890123.45, 1234567890123.45, 1234567890123.45],
  [2.5, 0, 2, 3, 3],
])('%d with %d decimals', (value, digits, down, nearest, up) => {
  expect([floor(value, digits), round(value, digits), ceil(value, digits)]).toEqual([down, nearest, up]);
});

test('agrees with decimal arithmetic for every amount of up to 15 digits', () => {
  const wrong: unknown[] = [];
  let seed = 1;
  const random = (limit: number) => (seed = (seed * 48271) % 2147483647) % limit;
  for (let i = 0; i < 20_000; i++) {
    const integer = `${random(1e9)}${random(1e6)}`.slice(0, 1 + random(15));
    const exact = new Big(`${random(2) ? '-' : ''}${integer}e-${random(11)}`);
    const digits = random(9);
    const [down, up] = exact.lt(0) ? [3, 0] : [0, 3];
    const expected = [down, 1, up].map((mode) => exact.round(digits, mode as 0 | 1 | 3).toNumber() + 0);
    const value = exact.toNumber();
    const actual = [floor(value, digits), round(value, digits), ceil(value, digits)];
    if (actual.some((result, index) => !Object.is(result, expected[index]))) wrong.push({ value, digits, actual, expected });
  }
  expect(wrong).toEqual([]);
});

test.each([
  [[], 2, 0],
  [[12, 50], 2, 0],
  [[12, 33.3], 2, 1],
  [[12, 33.3001], 2, 2],
  [[0.07 * 100, 0.145 * 100], 2, 1],
  [[1.5e-7], 10, 8],
])('%j shows in full with at most %d decimals: %d', (numbers, maximum, digits) => {
  expect(getGreatestFractionalDigitsCount(numbers, maximum)).toBe(digits);
});

test.each([
  [0.5, 1],
  [-999.99, 3],
  [1000, 4],
])('digits before the point of %d', (value, digits) => {
  expect(getIntegerDigitsCount(value)).toBe(digits);
});

test('digits and multiples', () => {
  expect([0.1 + 0.2, 12, 1.5e-7].map(getFractionDigitsCount)).toEqual([1, 0, 8]);
  expect([getSignificantDigitsCount(10, 0), getSignificantDigitsCount(0.05, 2), getSignificantDigitsCount(5, 1)]).toEqual([2, 1, 2]);
  expect([roundUpToTheNearestNumber(0.3, 0.1), roundUpToTheNearestNumber(101, 50)]).toEqual([0.3, 150]);
  expect([1234.5, -1234, 123.4].map((value) => getNumberWithLimitedIntegerDigitsCount(value, 3))).toEqual([999, -999, 123.4]);
});
