import { CoreView, fillParent } from '../CoreView';
import { useThemeContentType } from '../theme';

/** Darkens the picture before it a little, so that a white one has an edge. */
export function ImageOverlay({ borderRadius = 0, darkeningFactor = 1 }: { borderRadius?: number; darkeningFactor?: number }) {
  const opacity = (useThemeContentType() === 'dark' ? 0.03 : 0.05) * darkeningFactor;
  return <CoreView {...{ borderRadius, opacity }} {...fillParent} backgroundColor="black" pointerEvents="none" />;
}
