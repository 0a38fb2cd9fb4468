/*
 * Fills the shapes given as children with one horizontal gradient in the theme's colours, shifted
 * in the middle.
 */
import { type ReactNode, useId } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Svg, { Defs, G, LinearGradient, Stop, type SvgProps } from 'react-native-svg';
import { useColors } from '../theme';
import { shiftBrightness } from './shiftBrightness';

type Props = Pick<SvgProps, 'viewBox' | 'preserveAspectRatio'> & {
  /** Rectangles and circles, placed within the view box. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** A placeholder of drawn shapes, such as a chart's. */
export function SkeletonContainer({ children, ...props }: Props) {
  const { altBackground } = useColors();
  // Each instance needs its own id, or several on one page would refer to the same gradient.
  const id = useId();
  // The gradient is measured in the drawing's own space, so it runs once across all shapes instead
  // of starting again in each.
  return (
    <Svg aria-hidden width="100%" height="100%" {...props}>
      <Defs>
        <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1="0%" y1="0" x2="100%" y2="0">
          <Stop offset="0" stopColor={altBackground} />
          <Stop offset="0.5" stopColor={shiftBrightness(altBackground, 'low')} />
          <Stop offset="1" stopColor={altBackground} />
        </LinearGradient>
      </Defs>
      <G fill={`url(#${id})`}>{children}</G>
    </Svg>
  );
}
