import { useEffect } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { LayerProps } from '@/core/layout/layers';
import { createAppStore } from '@/core/util/stores';
import { keyboardHeight } from '@/platform/keyboardHeight';
import { getMotionDuration } from '../animations/motion';
import { CoreText } from '../CoreText';
import { useColors } from '../theme';
import { useAnnouncement } from '../useAnnouncement';

const FADE_DURATION = 300;

/** How high the bar reaches that leads on from the main tabs: words about what was done don't cover what comes next. */
export const useToastFloor = createAppStore('The bar sets it while it is there', () => 0);

type Props = { text: string; onShow?: () => void; isAtTop?: boolean };

export function ToastLayerContent({ text, onShow, isAtTop = false, close }: Props & LayerProps) {
  const colors = useColors();
  const insets = useContainerSafeAreaInsets();
  const opacity = useSharedValue(0);

  useAnnouncement(text);
  useEffect(() => {
    const duration = getMotionDuration(FADE_DURATION);
    const stay = Math.max(2000, 100 * text.length);
    opacity.value = withTiming(1, { duration });
    const timers = [
      setTimeout(() => onShow?.(), duration),
      setTimeout(() => (opacity.value = withTiming(0, { duration })), stay),
      setTimeout(() => close(false), stay + duration),
    ];
    return () => timers.forEach(clearTimeout);
    // oxlint-disable-next-line react/exhaustive-deps -- a toast's life is set when it appears
  }, []);

  const bottom = Math.max(80, insets.bottom + 60, useToastFloor() + 10);
  const style = useAnimatedStyle(() => ({
    opacity: opacity.value,
    // Clear of the keyboard, over which the words would be lost.
    transform: [{ translateY: isAtTop ? 0 : -Math.max(0, keyboardHeight.value + 20 - bottom) }],
  }));
  return (
    <Animated.View
      pointerEvents="none"
      role="status"
      testID="toast"
      style={[
        {
          position: 'absolute',
          ...(isAtTop ? { top: insets.top + 5 } : { bottom }),
          alignSelf: 'center',
          maxWidth: 320,
          paddingHorizontal: 15,
          paddingVertical: 10,
          borderRadius: 15,
          backgroundColor: colors.invertedBackground,
        },
        style,
      ]}
    >
      <CoreText.DescriptionLight color="invertedText" textAlign="center">
        {text}
      </CoreText.DescriptionLight>
    </Animated.View>
  );
}
