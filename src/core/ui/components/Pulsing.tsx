import { type ReactNode, useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { cancelAnimation, interpolate, useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';
import { isMotionReduced } from '../animations/motion';

/** Swells a little, again and again, to draw the eye to what is missing. */
export function Pulsing({ isAnimating, style, children }: { isAnimating: boolean; style?: StyleProp<ViewStyle>; children?: ReactNode }) {
  const phase = useSharedValue(0);
  useEffect(() => {
    phase.value = 0;
    if (isAnimating && !isMotionReduced()) phase.value = withRepeat(withTiming(1, { duration: 1090 }), -1, true);
    return () => cancelAnimation(phase);
  }, [isAnimating, phase]);
  const pulse = useAnimatedStyle(() => ({ transform: [{ scale: interpolate(phase.value, [0, 0.5, 1], [1, 1.125, 1]) }] }));
  return <Animated.View style={[pulse, style]}>{children}</Animated.View>;
}
