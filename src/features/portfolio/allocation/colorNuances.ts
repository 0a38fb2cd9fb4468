/*
 * Builds lookup tables of colours for price changes and picks one from them. The two hooks take
 * the theme's colours and fill a table through generateColorNuances, once for text and once for
 * backgrounds; getNuance then turns a change in percent into one of the table's keys. Both sides
 * must agree on those keys, which STEPS bounds.
 */
import Color from 'color';
import { useMemo } from 'react';
import { useColors } from '@/core/ui/theme';
import { logarithmicScaling } from './logarithmicScaling';

/** By the change in percent: 0, 0.01, then each whole number, and the same below. */
export type ColorNuances = Readonly<Record<number, string>>;

const STEPS = 16;
const MOST_WEIGHT = 40;

/** Fast at first: between 0 and 3 % lie most days. */
export function generateColorNuances(
  minimum: number,
  maximum: number,
  positive: string,
  negative: string,
  neutral: string,
  mix: (color: string, weight: number) => string,
): ColorNuances {
  const nuances: Record<number, string> = { 0: neutral };
  for (let step = 0; step < STEPS; step++) {
    // The weight is the share of the other colour, so it falls as the change grows: for text it
    // goes from 40 at step 0 through about 20 at step 3 to 0 at step 15, the pure colour.
    const weight = logarithmicScaling(step, minimum, maximum, STEPS - 1, 'floor');
    const key = step === 0 ? 0.01 : step;
    nuances[key] = mix(positive, weight);
    nuances[-key] = mix(negative, weight);
  }
  return nuances;
}

export function getNuance(nuances: ColorNuances, changeInPercent: number): string {
  const size = Math.abs(changeInPercent);
  if (size < 0.005) return nuances[0]!;
  // 0.4 takes 0.01, -2.7 takes -2, and 23 is held at 15, the last key there is.
  const key = size < 1 ? 0.01 : Math.min(STEPS - 1, Math.floor(size));
  return nuances[changeInPercent < 0 ? -key : key]!;
}

const mixWith =
  (other: string) =>
  (color: string, weight: number): string =>
    Color(color)
      .mix(Color(other), weight / 100)
      .hex();

export function useGenerateTextColorNuances(): ColorNuances {
  const { positive, negative, text1 } = useColors();
  return useMemo(() => generateColorNuances(0, MOST_WEIGHT, positive, negative, text1, mixWith(text1)), [positive, negative, text1]);
}

/** The stronger the change, the further from the page's colour. */
export function useGenerateBackgroundColorNuances(): ColorNuances {
  const { positive, negative, mainBackground, highlightNeutral } = useColors();
  return useMemo(
    () => generateColorNuances(66, 92, positive, negative, highlightNeutral, mixWith(mainBackground)),
    [positive, negative, mainBackground, highlightNeutral],
  );
}
