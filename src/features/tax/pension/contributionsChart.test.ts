/*
 * Pins down the arithmetic of the contributions chart: axis ticks, the scale for small amounts,
 * and the parts of a bar.
 */
import { type ChartMonth, computeYAxisTicks, createScale, getBar } from './contributionsChart';

const month = (bottom: number, top = 0): ChartMonth => ({ bottom, top });

// For 12345 the step is 100, so the top is 12300; 55% of that is 6765, and 6800 is the nearest
// step.
test.each([
  [[], { upper: 1, lower: 0 }],
  [Array.from({ length: 12 }, () => month(0)), { upper: 1, lower: 0 }],
  [[month(12345)], { upper: 12300, lower: 6800 }],
  [[month(800, 200), month(50)], { upper: 1000, lower: 550 }],
  [[month(0.8, 0.2)], { upper: 1, lower: 0.55 }],
])('the scale of %j', (months, ticks) => expect(computeYAxisTicks(months)).toEqual(ticks));

test('small amounts are drawn larger, the farther amounts are apart', () => {
  expect(createScale([month(50), month(100)])(50)).toBe(0.5);
  // The amounts lie 12000 times apart, which is above 10000 and gives the exponent 0.7; 6000 is
  // 0.01 of the maximum.
  expect(createScale([month(50), month(600_000)])(6000)).toBeCloseTo(0.01 ** 0.7);
  expect(createScale([month(0)])(0)).toBe(0);
});

// Heights equal amounts here. For 0.5 and 0.1 both parts are raised to 2, and the gap is a quarter
// of the lower one.
test.each<[string, ChartMonth, ReturnType<typeof getBar>]>([
  ['nothing', month(0), undefined],
  ['a deposit', month(50), { height: 50, top: 0, gap: 0 }],
  ['pending relief alone', month(0, 0.1), { height: 2, top: 2, gap: 0 }],
  ['both', month(80, 20), { height: 100, top: 20, gap: 2 }],
  ['a little of both', month(0.5, 0.1), { height: 4, top: 2, gap: 0.5 }],
])('a bar for %s', (_name, given, bar) => expect(getBar(given, (value) => value)).toEqual(bar));
