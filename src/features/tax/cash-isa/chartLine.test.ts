/*
 * Pins down the geometry of the chart line on an area of 300 by 100, where y grows downwards.
 */
import type { CashIsaChartSnapshot } from '@/features/wallets/cashIsaEndpoints';
import { findNearest, getChartPoints } from './chartLine';

const at = (day: number, totalValue: number): CashIsaChartSnapshot => ({
  time: `2026-08-${String(day).padStart(2, '0')}T00:00:00Z`,
  totalValue,
  dailyEarnings: null,
  dailyInterest: null,
});

// Days 1, 2 and 11 lie 0, 1 and 10 days from the start, hence x of 0, 30 and 300.
test('the line goes by time and value, and a finger finds the nearest point', () => {
  const points = getChartPoints([at(1, 100), at(2, 150), at(11, 200)], 300, 100);
  expect(points).toEqual([
    { x: 0, y: 100 },
    { x: 30, y: 50 },
    { x: 300, y: 0 },
  ]);
  // The midpoints are 15 and 165; beyond the ends the outermost point wins.
  expect([-20, 14, 16, 164, 166, 999].map((x) => findNearest(points, x))).toEqual([0, 0, 1, 1, 2, 2]);
});

// For 1000 and 950 the range is widened from 50 to 100 and the top is 1025, which gives 25 and 75.
test.each([
  ['one point', [at(1, 100)], [{ x: 300, y: 50 }]],
  [
    'a small withdrawal',
    [at(1, 1000), at(2, 950)],
    [
      { x: 0, y: 25 },
      { x: 300, y: 75 },
    ],
  ],
  ['an empty account', [at(1, 0)], [{ x: 300, y: 50 }]],
  ['nothing', [], []],
])('%s', (_name, snapshots, points) => expect(getChartPoints(snapshots, 300, 100)).toEqual(points));
