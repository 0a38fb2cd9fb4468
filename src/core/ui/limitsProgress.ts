import type { ColorName, Palette } from './palettes';

/** The percentage of a limit that a bar shows. Any use at all can be seen. */
export function getLimitsDisplayedProgress(used: number, limit: number | undefined): number {
  const progress = limit ? Math.min(100, (used / limit) * 100) : 0;
  return progress > 0 ? Math.max(0.5, progress) : 0;
}

export function getLimitsProgressBarColorName(progress: number): ColorName {
  if (progress < 75) return 'positive';
  return progress === 100 ? 'negative' : 'amber';
}

export const getLimitsProgressBarColor = (progress: number, colors: Palette) => colors[getLimitsProgressBarColorName(progress)];
