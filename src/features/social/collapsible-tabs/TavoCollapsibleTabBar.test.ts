/*
 * Checks the shift for pages of width 100: between two pages, at rest, and at the first and last
 * page.
 */
import { getSwipeMergerShift } from './TavoCollapsibleTabBar';

test.each([
  [1.5, 3, [100, 50, -50]],
  [0, 3, [0, -100, -100]],
  [2.4, 3, [100, 100, 0]],
  [0.5, 1, [50]],
])('at position %f of %i pages, each one’s copy of the shared bar is shifted by %j', (position, count, expected) => {
  expect(expected.map((_, index) => getSwipeMergerShift(position, index, count, 100))).toEqual(expected);
});
