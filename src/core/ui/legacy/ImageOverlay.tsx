import { CoreView } from '../CoreView';
import { useThemeContentType } from '../theme';

/** Darkens the picture before it a little, so that a white one has an edge. */
export function ImageOverlay({ borderRadius = 0, darkeningFactor = 1 }: { borderRadius?: number; darkeningFactor?: number }) {
  const opacity = (useThemeContentType() === 'dark' ? 0.03 : 0.05) * darkeningFactor;
  return (
    <CoreView
      {...{ borderRadius, opacity }}
      position="absolute"
      top={0}
      right={0}
      bottom={0}
      left={0}
      backgroundColor="black"
      pointerEvents="none"
    />
  );
}
