/*
 * Shows the shared Loader in a colour given by palette name, which is looked up in the current
 * theme; size and style are passed on.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { Loader } from '../Loader';
import type { ColorName } from '../palettes';
import { useColors } from '../theme';

export type LegacyLoaderProps = {
  size?: 'small' | 'large';
  color?: ColorName;
  width?: number;
  height?: number;
  style?: StyleProp<ViewStyle>;
};

export const LegacyLoader = ({ size, color = 'text1', ...props }: LegacyLoaderProps) => (
  <Loader {...props} indicatorSize={size} indicatorColor={useColors()[color]} />
);
