/*
 * Moves the height or width of a box to a new size and clips the content meanwhile. A change of
 * size starts an effect that gives the shared value a number to start from, runs the timing and
 * sets a timer; settle then ends the move. The content is measured all along in an inner view that
 * doesn't shrink, since "auto" can't be animated and needs a number in its place.
 */
import { type ReactNode, type Ref, useEffect, useRef, useState } from 'react';
import { View, type ViewInstance } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useEventCallback } from '@/core/util/hooks';
import { type CoreViewProps, splitStyleProperties } from '../CoreView';
import { getMotionDuration } from './motion';
import { unreachable } from './unreachable';

type Size = number | 'auto';

export type SizeAnimationProps = Omit<CoreViewProps, 'height' | 'width' | 'onPress' | 'ref'> & {
  duration?: number;
  disableAnimation?: boolean;
  onAnimationDidFinish?: () => void;
  ref?: Ref<ViewInstance>;
  children?: ReactNode;
};

/** Animates one side of its box; "auto" is that of the content, which it follows once it is there. */
export function AnimatedSize({
  dimension,
  size,
  duration = 250,
  disableAnimation,
  onAnimationDidFinish,
  children,
  style: own,
  ...props
}: SizeAnimationProps & { dimension: 'height' | 'width'; size: Size }) {
  const isHeight = dimension === 'height';
  const contentSize = useRef(0);
  // Starts as the first size, so that the effect finds no change on mount and nothing moves.
  const shownSize = useRef(size);
  const current = useSharedValue<Size>(size);
  const [isMoving, setIsMoving] = useState(false);

  // Gives "auto" back only after the move, so that the box follows content that grows later.
  const settle = useEventCallback(() => {
    if (size === 'auto') current.value = 'auto';
    setIsMoving(false);
    onAnimationDidFinish?.();
  });
  useEffect(() => {
    const before = shownSize.current;
    if (before === size) return;
    shownSize.current = size;
    const time = disableAnimation ? 0 : getMotionDuration(duration);
    // Leaving "auto" needs a number to start from: content of 120 closing to 0 starts at 120. A
    // box turned round halfway, say at 60, already holds a number and goes on from there.
    if (before === 'auto' && !isMoving) current.value = contentSize.current;
    current.value = withTiming(size === 'auto' ? contentSize.current : size, { duration: time, easing: Easing.out(Easing.cubic) });
    setIsMoving(true);
    // By the clock: a hidden page draws no frames.
    const timer = setTimeout(settle, time);
    // A new size during a move cancels the old timer, so onAnimationDidFinish is called for the
    // last size only.
    return () => clearTimeout(timer);
    // oxlint-disable-next-line react/exhaustive-deps -- only a new size starts an animation
  }, [size]);

  const animatedStyle = useAnimatedStyle(() => (isHeight ? { height: current.value } : { width: current.value }));
  const { style, rest } = splitStyleProperties(props);
  // Hidden only once closed, or the content would vanish at the start of the closing move.
  const isHidden = size === 0 && !isMoving;
  return (
    <Animated.View
      {...rest}
      aria-hidden={size === 0}
      style={[
        { flexDirection: isHeight ? 'column' : 'row', overflow: size === 'auto' && !isMoving ? 'visible' : 'hidden' },
        style,
        own,
        isHidden && unreachable,
        animatedStyle,
      ]}
    >
      <View style={{ flexShrink: 0 }} onLayout={({ nativeEvent }) => (contentSize.current = nativeEvent.layout[dimension])}>
        {children}
      </View>
    </Animated.View>
  );
}

export const Height = ({ height, ...props }: SizeAnimationProps & { height: Size }) => (
  <AnimatedSize {...props} dimension="height" size={height} />
);
