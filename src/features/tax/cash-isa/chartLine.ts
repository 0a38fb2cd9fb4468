import type { CashIsaChartSnapshot } from '@/features/wallets/cashIsaEndpoints';

export type Point = { x: number; y: number };

/** Of the highest value: a small withdrawal isn't a crash. */
const LEAST_RANGE = 0.1;

/** By time from left to right, and by value within the height. What hardly changes lies in the middle. */
export function getChartPoints(snapshots: readonly CashIsaChartSnapshot[], width: number, height: number): Point[] {
  const times = snapshots.map(({ time }) => Date.parse(time));
  const values = snapshots.map(({ totalValue }) => totalValue);
  const [start, end] = [times[0] ?? 0, times.at(-1) ?? 0];
  const [min, max] = [Math.min(...values), Math.max(...values)];
  const range = Math.max(max - min, LEAST_RANGE * max);
  const top = (max + min + range) / 2;
  return snapshots.map((_, index) => ({
    x: end > start ? ((times[index]! - start) / (end - start)) * width : width,
    y: range > 0 ? ((top - values[index]!) / range) * height : height / 2,
  }));
}

export function findNearest(points: readonly Point[], x: number): number {
  let nearest = 0;
  for (const [index, point] of points.entries()) if (Math.abs(point.x - x) < Math.abs(points[nearest]!.x - x)) nearest = index;
  return nearest;
}
