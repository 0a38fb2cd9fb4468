import { type ReactNode, useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { getMotionDuration } from '../animations/motion';

type Props = {
  visible: boolean;
  /** What is there from the beginning doesn't grow. */
  skipScaleInInIfVisibleOnMount?: boolean;
  duration?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Grows from its middle, and shrinks into it. */
export function AnimatedScaleInOut({ visible, skipScaleInInIfVisibleOnMount = false, duration = 200, style, children }: Props) {
  const scale = useSharedValue(visible && skipScaleInInIfVisibleOnMount ? 1 : 0);
  useEffect(() => {
    scale.value = withTiming(visible ? 1 : 0, { duration: getMotionDuration(duration) });
  }, [visible, duration, scale]);
  const size = useAnimatedStyle(() => ({ transform: [{ scale: scale.value }] }));
  return (
    <Animated.View pointerEvents={visible ? undefined : 'none'} style={[size, style]}>
      {children}
    </Animated.View>
  );
}
