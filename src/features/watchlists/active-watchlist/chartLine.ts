/** Of the price: a quiet day looks quiet beside a wild one. */
const LEAST_RANGE = 0.025;

type Size = { width: number; height: number; strokeWidth: number };

/** The path of the closes, oldest first and as wide as the chart. Nothing for fewer than two. */
export function buildChartLine(closes: readonly number[], { width, height, strokeWidth }: Size): string | undefined {
  if (closes.length < 2) return undefined;
  const [low, high] = [Math.min(...closes), Math.max(...closes)];
  const range = Math.max(high - low, high * LEAST_RANGE);
  const top = (high + low + range) / 2;
  const [innerWidth, innerHeight] = [width - strokeWidth, height - strokeWidth];
  const points = closes.map((close, index) => {
    const x = strokeWidth / 2 + (innerWidth * index) / (closes.length - 1);
    const y = strokeWidth / 2 + (innerHeight * (top - close)) / range;
    return `${x.toFixed(1)} ${y.toFixed(1)}`;
  });
  return `M${points.join('L')}`;
}
