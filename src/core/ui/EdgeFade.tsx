import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import type { ViewProps, ViewStyle } from 'react-native';
import type { Paint } from './palettes';
import { readColor } from './theme';
import { withOpacity } from './withOpacity';

export type EdgeFadeProps = Pick<
  ViewStyle,
  'width' | 'height' | 'position' | 'left' | 'top' | 'bottom' | 'right' | 'justifyContent' | 'alignItems'
> & {
  color: Paint;
  colorOpacity?: number;
  /** The side that the colour lies on. */
  towards?: 'top' | 'bottom' | 'left' | 'right';
  /** From there to the side the colour is even. */
  startLocation?: number;
  pointerEvents?: ViewProps['pointerEvents'];
  children?: ReactNode;
};

/** A band over the edge of what scrolls, clear at first and in the colour where it ends. */
export function EdgeFade({
  color: value,
  colorOpacity = 1,
  towards = 'bottom',
  startLocation = 1,
  pointerEvents = 'none',
  children,
  ...style
}: EdgeFadeProps) {
  const color = readColor(value);
  return (
    <LinearGradient
      colors={[withOpacity(color, 0), withOpacity(color, colorOpacity)]}
      locations={[0, Math.min(Math.max(startLocation, 0), 1)]}
      start={{ x: towards === 'left' ? 1 : 0, y: towards === 'top' ? 1 : 0 }}
      end={{ x: towards === 'right' ? 1 : 0, y: towards === 'bottom' ? 1 : 0 }}
      pointerEvents={pointerEvents}
      style={{ position: 'absolute', ...style }}
    >
      {children}
    </LinearGradient>
  );
}
