/** `precision`: the decimals that a field shows at least when the slider chose the value. */
export type SliderStep = { value: number; precision?: number };

export type SliderStepsRequest = {
  min: number;
  max: number;
  /** The multiples of `step` up to `to`; in ascending order. Whole steps stay exact. */
  ranges: readonly { to: number; step: number }[];
  /** Are among the steps, whatever the ranges give. */
  requiredValues?: readonly number[];
};

/** From `min` to `max`, ascending, no value twice. */
export function getSliderStepsFromRanges({ min, max, ranges, requiredValues = [] }: SliderStepsRequest): SliderStep[] {
  if (!(max >= min) || max === Infinity) return [];
  const required = requiredValues.filter((value) => value >= min && value <= max).toSorted((a, b) => a - b);
  const values = [min];
  const getLast = () => values.at(-1) as number;
  const add = (value: number) => value > getLast() && values.push(value);
  const addRequiredBelow = (end: number) => {
    while (required.length > 0 && (required[0] as number) < end) add(required.shift() as number);
  };

  for (const { to, step } of ranges) {
    if (to <= min) continue;
    for (;;) {
      const last = getLast();
      const next = last + step - (last % step);
      // A step that isn't positive, or too small for the number, leads nowhere.
      if (!(next > last)) break;
      addRequiredBelow(next);
      if (next > Math.min(to, max)) break;
      add(next);
    }
  }
  addRequiredBelow(max);
  add(max);
  return values.map((value) => ({ value }));
}

/** Where on a slider the value lies, counted in steps; between two of them it is a fraction. */
export function getSliderRawValue(steps: readonly SliderStep[], value: number | null | undefined): number {
  if (value == null) return 0;
  const next = steps.findIndex((step) => step.value >= value);
  if (next === -1) return Math.max(0, steps.length - 1);
  const after = steps[next]!.value;
  const before = steps[next - 1]?.value;
  return before === undefined ? 0 : next - 1 + (value - before) / (after - before);
}
