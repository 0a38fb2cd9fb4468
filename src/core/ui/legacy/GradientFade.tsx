import Color from 'color';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import type { ViewProps, ViewStyle } from 'react-native';
import type { ColorName } from '../palettes';
import { useColors } from '../theme';

type Props = Pick<ViewStyle, 'width' | 'height' | 'position' | 'left' | 'top' | 'bottom' | 'right' | 'justifyContent' | 'alignItems'> & {
  color: ColorName;
  colorOpacity?: number;
  /** The side that the colour lies on. */
  direction: 'top' | 'bottom' | 'left' | 'right';
  /** From there to the side the colour is even. */
  startLocation: number;
  pointerEvents?: ViewProps['pointerEvents'];
  children?: ReactNode;
};

export function GradientFade({ color: colorName, colorOpacity = 1, direction, startLocation, pointerEvents, children, ...style }: Props) {
  const color = Color(useColors()[colorName]);
  return (
    <LinearGradient
      colors={[color.alpha(0).string(), color.alpha(color.alpha() * colorOpacity).string()]}
      locations={[0, Math.min(Math.max(startLocation, 0), 1)]}
      start={{ x: direction === 'left' ? 1 : 0, y: direction === 'top' ? 1 : 0 }}
      end={{ x: direction === 'right' ? 1 : 0, y: direction === 'bottom' ? 1 : 0 }}
      pointerEvents={pointerEvents}
      style={style}
    >
      {children}
    </LinearGradient>
  );
}
