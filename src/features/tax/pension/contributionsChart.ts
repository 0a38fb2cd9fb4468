import type { SippMonth } from '@/core/schemas/sippContributions';

/** What the customer paid in, with the tax relief on top. */
export type ChartMonth = { bottom: number; top: number };

export const toChartMonths = (months: readonly SippMonth[]): ChartMonth[] =>
  months.map(({ depositedAmount, receivedTaxRelief, pendingTaxRelief }) => ({
    bottom: depositedAmount,
    top: receivedTaxRelief + pendingTaxRelief,
  }));

export const getChartMax = (months: readonly ChartMonth[]): number => Math.max(0, ...months.map(({ bottom, top }) => bottom + top));

/** How large a part of the height an amount takes. Where amounts are far apart, small ones are drawn larger, so that they can be seen. */
export function createScale(months: readonly ChartMonth[]): (value: number) => number {
  const values = months.flatMap(({ bottom, top }) => [bottom, top]).filter((value) => value > 0);
  const max = getChartMax(months);
  if (values.length === 0 || max === 0) return () => 0;
  const ratio = Math.max(...values) / Math.min(...values);
  const exponent = ratio > 10_000 ? 0.7 : ratio > 1000 ? 0.8 : ratio > 100 ? 0.9 : 1;
  return (value) => (value / max) ** exponent;
}

const LEAST_HEIGHT = 2;

/** In points: `height` is the whole bar, `top` the part for tax relief, `gap` what is left free between the two. */
export type ChartBar = { height: number; top: number; gap: number };

export function getBar({ bottom, top }: ChartMonth, toHeight: (value: number) => number): ChartBar | undefined {
  if (bottom + top <= 0) return undefined;
  if (bottom <= 0 || top <= 0) {
    const height = Math.max(toHeight(bottom + top), LEAST_HEIGHT);
    return { height, top: top > 0 ? height : 0, gap: 0 };
  }
  const topHeight = Math.max(toHeight(bottom + top) - toHeight(bottom), LEAST_HEIGHT);
  const height = Math.max(toHeight(bottom + top), LEAST_HEIGHT + topHeight);
  return { height, top: topHeight, gap: Math.min(2, (height - topHeight) / 4) };
}

const TICKS = 100;

/** Round values for the top and about the middle of the scale. */
export function computeYAxisTicks(months: readonly ChartMonth[]): { upper: number; lower: number } {
  const max = getChartMax(months);
  if (max === 0) return { upper: 1, lower: 0 };
  const magnitude = 10 ** Math.floor(Math.log10(max / TICKS));
  const share = max / TICKS / magnitude;
  const factor = share >= Math.sqrt(50) ? 10 : share >= Math.sqrt(10) ? 5 : share >= Math.SQRT2 ? 2 : 1;
  // Dividing by a whole number keeps steps below 1 exact.
  const toTick = (index: number) => (magnitude < 1 ? (index * factor) / Math.round(1 / magnitude) : index * factor * magnitude);
  const count = Math.floor(max / toTick(1) + 1e-9);
  const upper = toTick(count);
  const target = upper * 0.55;
  const getDistance = (index: number) => Math.abs(toTick(index) - target);
  let lower = Math.floor((count + 1) * 0.4);
  for (let index = 0; index <= count && getDistance(lower) > 0; index++) if (getDistance(index) < getDistance(lower)) lower = index;
  return { upper, lower: toTick(lower) };
}
