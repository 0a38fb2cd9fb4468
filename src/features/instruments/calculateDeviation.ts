import type { ColorName } from '@/core/ui/palettes';
import { getThemeColorNameForNumber } from '@/core/ui/theme';

export type Deviation = {
  direction: 'up' | 'down' | 'neutral';
  /** A fraction of the old value: 0.0123 is 1.23 %. */
  percent: number;
  value: number;
  colorName: ColorName;
};

/** What is shown has two decimals, and a change never reads as none. */
const LEAST_PERCENT = 0.0001;

export function calculateDeviation(
  newValue: number | null | undefined,
  oldValue: number | null | undefined,
  neutralColorName: ColorName,
): Deviation | undefined {
  if (newValue == null || oldValue == null) return undefined;
  const value = newValue - oldValue;
  const exact = oldValue === 0 ? 0 : value / oldValue;
  const percent = exact === 0 ? 0 : Math.sign(exact) * Math.max(Math.abs(exact), LEAST_PERCENT);
  const colorName = getThemeColorNameForNumber(percent * 100, 2, neutralColorName);
  return { direction: colorName === neutralColorName ? 'neutral' : percent < 0 ? 'down' : 'up', percent, value, colorName };
}
