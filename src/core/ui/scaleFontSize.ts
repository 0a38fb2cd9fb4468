import { floor } from '@/core/util/rounding';

/** From a length of text on, the font has this share of its size. */
export type ScalingThresholds = readonly (readonly [length: number, factor: number])[];

/** The font size at which a longer text takes no more room; the greatest length reached counts. */
export function scaleFontSize(fontSize: number, length: number, thresholds: ScalingThresholds = []): number {
  let reached: ScalingThresholds[number] | undefined;
  for (const threshold of thresholds) if (threshold[0] <= length && threshold[0] >= (reached?.[0] ?? 0)) reached = threshold;
  return reached ? floor(fontSize * reached[1]) : fontSize;
}
