import Color from 'color';
import { LinearGradient } from 'expo-linear-gradient';
import type { ViewStyle } from 'react-native';

type Props = Pick<ViewStyle, 'top' | 'bottom' | 'left' | 'right' | 'width' | 'height'> & {
  color: string;
  towards?: 'bottom' | 'left' | 'right';
};

/** A band over the edge of what scrolls, clear at first and in the colour where it ends. */
export function EdgeFade({ color, towards = 'bottom', ...placement }: Props) {
  const clear = Color(color).alpha(0).string();
  return (
    <LinearGradient
      colors={towards === 'left' ? [color, clear] : [clear, color]}
      start={{ x: 0, y: 0 }}
      end={towards === 'bottom' ? { x: 0, y: 1 } : { x: 1, y: 0 }}
      pointerEvents="none"
      style={{ position: 'absolute', ...placement }}
    />
  );
}
