import { useSyncExternalStore } from 'react';
import { getFontScale, listenToFontScale } from '@/platform/fontScale';

/** How much larger than usual the customer reads. Texts grow by themselves; this is for what is drawn around them. */
export const useFontScale = (): number => useSyncExternalStore(listenToFontScale, getFontScale, getFontScale);

export const LargeFontScale = 1.3;

/** Texts are so large that a value stands under its title, not beside it. */
export const useIsTextLarge = (): boolean => useFontScale() >= LargeFontScale;

/** Of a box around lines of text: it grows by as much as they do, and the space around them stays. */
export const useHeightWithText = (height: number, lineHeight = 24): number => height + lineHeight * Math.max(0, useFontScale() - 1);

/** How far texts grow in the bars above and below a screen, which keep their height. */
export const MostFontScaleInBars = 1.3;
