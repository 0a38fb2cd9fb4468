/*
 * Leaves a transparent gap of full height; `width` comes last, so `style` can't change it.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { View } from 'react-native';

export const VerticalSpacer = ({ width, style }: { width: number; style?: StyleProp<ViewStyle> }) => (
  <View style={[{ height: '100%', backgroundColor: 'transparent' }, style, { width }]} />
);
