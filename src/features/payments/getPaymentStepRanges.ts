/** Up to 20 by ones, up to 100 by fives, and so on. */
const steps = [
  [20, 1],
  [100, 5],
  [500, 10],
  [2000, 50],
  [10000, 100],
  [Infinity, 1000],
] as const;

/** For the sliders that choose an amount: the greater it is, the less a single one counts. */
export const getPaymentStepRanges = (minimum: number, maximum: number): { to: number; step: number }[] =>
  steps
    .filter(([to], index) => to > minimum && (steps[index - 1]?.[0] ?? 0) < maximum)
    .map(([to, step]) => ({ to: Math.min(to, maximum), step }));
