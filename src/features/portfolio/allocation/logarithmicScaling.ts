/** Falls from the maximum at 0 to the minimum at `end`, fast at first. */
export function logarithmicScaling(
  value: number,
  minimum: number,
  maximum: number,
  end: number,
  rounding: 'floor' | 'ceil' | 'round',
): number {
  const share = Math.min(1, Math.log1p(value) / Math.log1p(end));
  return Math[rounding](maximum - (maximum - minimum) * share);
}
