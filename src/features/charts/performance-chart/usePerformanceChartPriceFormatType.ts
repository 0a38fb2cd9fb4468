/*
 * Chooses between two label formats by the span of the values: the hook gathers the highest and
 * lowest in a ref across renders, and a plain function decides from these and the precision.
 */
import { useRef } from 'react';
import { getIntegerDigitsCount, round } from '@/core/util/rounding';

type Point = { value: number; secondValue?: number };
type FormatType = 'custom' | 'volume';

const getValues = (points: readonly Point[]) =>
  points.flatMap(({ value, secondValue }) => (secondValue === undefined ? value : [value, secondValue]));

function toCompact(value: number, precision: number) {
  // Steps of a thousand: five integer digits give floor(4 / 3) = 1, so 25300 becomes 25.3 with a
  // magnitude of 1000.
  const magnitude = 10 ** (3 * Math.floor((getIntegerDigitsCount(value) - 1) / 3));
  return { magnitude, value: round(value / magnitude, precision) };
}

/** Short labels only where they still tell the highest value from the lowest. */
export function getPerformanceChartPriceFormatType(greatest: number, smallest: number, precision: number): FormatType {
  if (greatest < 1000) return 'custom';
  const high = toCompact(greatest, precision);
  const low = toCompact(smallest, precision);
  // Compares in units of `high`. At precision 2 the limit is 0.1: 25300 and 24900 differ by 0.4
  // and give `volume`, 25340 and 25300 by 0.04 and give `custom`.
  return high.value - (low.value * low.magnitude) / high.magnitude > 10 ** -(precision - 1) ? 'volume' : 'custom';
}

/** Keeps the widest span that was seen, so that labels don't change to and fro. */
export function usePerformanceChartPriceFormatType(
  resetKey: string,
  backendSnapshots: readonly Point[],
  ownPoints: readonly Point[],
  precision: number,
): FormatType {
  const seen = useRef({ resetKey: '', backendSnapshots, ownPoints, greatest: -Infinity, smallest: Infinity });
  const { current } = seen;
  const isFirst = current.greatest === -Infinity;
  const isNewList = isFirst || current.resetKey !== resetKey || current.backendSnapshots !== backendSnapshots;
  if (isNewList || current.ownPoints !== ownPoints) {
    // When only the own points changed, the kept span widens by them; another key or snapshot list
    // starts it afresh from both lists.
    const values = getValues(isNewList ? [...backendSnapshots, ...ownPoints] : ownPoints);
    seen.current = {
      resetKey,
      backendSnapshots,
      ownPoints,
      greatest: values.reduce((a, b) => Math.max(a, b), isNewList ? -Infinity : current.greatest),
      smallest: values.reduce((a, b) => Math.min(a, b), isNewList ? Infinity : current.smallest),
    };
  }
  return getPerformanceChartPriceFormatType(seen.current.greatest, seen.current.smallest, precision);
}
