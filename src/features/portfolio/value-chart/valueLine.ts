type Size = { width: number; height: number };

/** Room for the line's own width, and for the dot at its end. */
const INSET = 3;

export type ValueLine = { path: string; end: { x: number; y: number } };

/** From the first value to the last, as wide and as high as there is room. Nothing for fewer than two. */
export function buildValueLine(values: readonly number[], { width, height }: Size, leastRange = 0): ValueLine | undefined {
  const [low, high] = [Math.min(...values), Math.max(...values)];
  const range = Math.max(high - low, leastRange);
  const top = (high + low + range) / 2;
  if (values.length < 2 || width <= 2 * INSET || height <= 2 * INSET) return undefined;
  const points = values.map((value, index) => ({
    x: INSET + ((width - 2 * INSET) * index) / (values.length - 1),
    // A day without a change is a line through the middle.
    y: range === 0 ? height / 2 : INSET + ((height - 2 * INSET) * (top - value)) / range,
  }));
  return { path: `M${points.map(({ x, y }) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}`, end: points.at(-1)! };
}
