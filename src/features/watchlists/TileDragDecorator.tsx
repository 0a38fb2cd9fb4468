/*
 * Scales a row and fades in its separator from the same activation progress, which the surrounding
 * sortable item provides; it must therefore be rendered inside one.
 */
import type { ReactNode } from 'react';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useItemContext } from 'react-native-sortables';
import { HorizontalSeparator } from '@/core/ui/separators';

/**
 * Reached at full progress: halfway, the scale is 1 + 0.05 × 0.5 = 1.025.
 */
const DRAGGED_SCALE = 1.05;

/** Lifts a row of a sortable list while it is dragged. */
export function TileDragDecorator({ bottomSeparator, children }: { bottomSeparator?: boolean; children: ReactNode }) {
  const { activationAnimationProgress: progress, isActive } = useItemContext();
  const scale = useAnimatedStyle(() => ({
    transform: [{ scale: isActive.value ? 1 + (DRAGGED_SCALE - 1) * progress.value : 1 }],
  }));
  // At rest the separator is transparent but still laid out, so the row's height doesn't change
  // when a drag begins.
  const separator = useAnimatedStyle(() => ({ opacity: isActive.value ? progress.value : 0 }));
  return (
    <Animated.View style={scale}>
      {children}
      {bottomSeparator && (
        <Animated.View style={separator}>
          <HorizontalSeparator marginLeft={70} marginRight={20} />
        </Animated.View>
      )}
    </Animated.View>
  );
}
