import type { ReactNode } from 'react';
import Animated, { useAnimatedStyle, interpolateColor, withTiming } from 'react-native-reanimated';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';

type Props = {
  width: number;
  height: number;
  /** From 0 to 1. */
  progress: number;
  hasFailed: boolean;
  /** Drawn over the empty track and again, in colours of its own, over the filled part. */
  renderContent: (role: 'background' | 'filled') => ReactNode;
};

export function LayeredProgressBar({ width, height, progress, hasFailed, renderContent }: Props) {
  const { brand, positive, negative } = useColors();
  const duration = getMotionDuration(400);
  const filled = useAnimatedStyle(() => ({
    width: withTiming(width * progress, { duration }),
    backgroundColor: withTiming(hasFailed ? negative : interpolateColor(progress, [0, 1], [brand, positive]), { duration }),
  }));
  return (
    <CoreView width={width} height={height} borderRadius={height / 2} overflow="hidden" backgroundColor="altBackground">
      {renderContent('background')}
      <Animated.View aria-hidden style={[fillParent, { right: undefined, overflow: 'hidden' }, filled]}>
        {renderContent('filled')}
      </Animated.View>
    </CoreView>
  );
}
