/*
 * Draws the slider's thumb and derives the colours of its track from the theme.
 */
import Color from 'color';
import { memo, useMemo } from 'react';
import { CoreRow, CoreView } from '../CoreView';
import type { ColorCode } from '../palettes';
import { repeat } from '../repeat';
import { useColors } from '../theme';

/**
 * The slider subtracts this from its own width to get the thumb's travel, so drawing and
 * arithmetic must use the same number.
 */
export const ThumbWidth = 29;

export function useCoreSliderColors() {
  const colors = useColors();
  // The colours are computed again only when the theme's set changes.
  return useMemo(
    () => ({
      filledTrack: Color(colors.brand).darken(0.05).string() as ColorCode,
      fillableTrack: colors.stroke,
      disabledTrack: Color(colors.stroke).fade(0.8).string() as ColorCode,
    }),
    [colors],
  );
}

export const CoreSliderThumb = memo(function CoreSliderThumb() {
  return (
    <CoreRow width={ThumbWidth} height={20} borderRadius={2} backgroundColor="brand" justifyContent="center" gap={1}>
      {repeat(3, <CoreView width={1} height={8} borderRadius={2} backgroundColor="white" />)}
    </CoreRow>
  );
});
