import type { ReactNode } from 'react';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

type Props = {
  /** How far the content has scrolled. */
  scrollY?: SharedValue<number>;
  height: number;
  children: ReactNode;
};

/** Lies at the top of a screen, and fades and sinks away as the content scrolls over it. */
export function SinkingPicture({ scrollY, height, children }: Props) {
  const style = useAnimatedStyle(() => {
    const progress = height === 0 ? 0 : (scrollY?.value ?? 0) / height;
    return { opacity: 1 - progress, transform: [{ translateY: 30 * progress }, { scale: 1 - 0.2 * progress }] };
  });
  return (
    <Animated.View pointerEvents="none" style={[{ position: 'absolute', top: 0, left: 0, right: 0, alignItems: 'center' }, style]}>
      {children}
    </Animated.View>
  );
}
