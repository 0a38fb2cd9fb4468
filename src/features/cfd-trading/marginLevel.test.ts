/*
 * Checks the two margin formulas against each other: the largest order from one goes into the
 * other, which must cross the closing level at a move of one in a hundred.
 */
import { getMarginLevelAfter, getMostThatLasts } from './marginLevel';
import { CfdMarginLevels } from './useCfdMarginHealth';

test.each([
  ['nothing held, a tenth as margin', { total: 1000, margin: 0 }, 0.1, 0.001],
  ['a half held, a thirtieth as margin', { total: 1000, margin: 500 }, 1 / 30, 0.0002],
  ['a share, with a wide spread', { total: 1000, margin: 100 }, 0.2, 0.01],
])('the most that lasts stays open when the price moves by one in a hundred: %s', (_what, account, marginRate, spreadRate) => {
  const most = getMostThatLasts(account, marginRate, spreadRate);
  // A move against the position is added to the spread, since both lower the account's total.
  const getLevel = (move: number) => getMarginLevelAfter(account, { margin: most * marginRate, spread: most * (spreadRate + move) })!;
  expect(getLevel(0)).toBeGreaterThan(CfdMarginLevels.closePositions);
  expect(getLevel(0.0099)).toBeGreaterThan(CfdMarginLevels.closePositions);
  expect(getLevel(0.0101)).toBeLessThan(CfdMarginLevels.closePositions);
});

test('nothing lasts where positions are being closed, and what closes one frees its margin', () => {
  expect(getMostThatLasts({ total: 1000, margin: 800 }, 0.1, 0)).toBe(0);
  // Nothing stays held: 100 * (1000 - 800 + 800) / 1000.
  expect(getMarginLevelAfter({ total: 1000, margin: 800 }, { margin: -800, spread: 0 })).toBe(100);
  expect(getMarginLevelAfter({ total: 0, margin: 0 }, { margin: 10, spread: 0 })).toBeUndefined();
  // The total falls to 1000 - 2000 = -1000; dividing two negatives would otherwise clamp to 100.
  expect(getMarginLevelAfter({ total: 1000, margin: 0 }, { margin: 500_000, spread: 2000 })).toBe(0);
});
