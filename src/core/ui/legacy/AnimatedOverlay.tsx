import { type ReactNode, useEffect } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { getMotionDuration } from '../animations/motion';
import type { ColorName } from '../palettes';
import type { PressAction } from '../pressAction';
import { useColors } from '../theme';
import { LegacyPressable } from './LegacyPressable';

type Props = {
  /** Dims the content and catches its presses. */
  overlay: boolean;
  overlayColor: ColorName;
  onOverlayPress?: PressAction;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
};

const DARKEST = 0.7;

export function AnimatedOverlay({ overlay, overlayColor, onOverlayPress, style, testID, children }: Props) {
  const colors = useColors();
  const translate = useTranslate();
  const shown = useSharedValue(overlay ? 1 : 0);
  useEffect(() => {
    shown.value = withTiming(overlay ? 1 : 0, { duration: getMotionDuration(300) });
  }, [overlay, shown]);
  const opacity = useAnimatedStyle(() => ({ opacity: shown.value * DARKEST }));
  return (
    <View style={style} testID={testID}>
      {children}
      <LegacyPressable
        disabled={!overlay}
        onPress={onOverlayPress}
        pointerEvents={overlay ? 'auto' : 'none'}
        aria-hidden={!overlay}
        aria-label={translate('Accessibility.close')}
        style={StyleSheet.absoluteFill}
      >
        <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: colors[overlayColor] }, opacity]} />
      </LegacyPressable>
    </View>
  );
}
