import Color from 'color';
import { useEffect } from 'react';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { getMotionDuration } from '../animations/motion';
import { useColors } from '../theme';

export const DATE_PART_SYMBOL_WIDTH = 27;
export const DATE_PART_SYMBOL_HEIGHT = 36;

/** By the number of typed digits, in slots: two of the ten hold a separator. */
const offsets = [0, 1, 3, 4, 6, 7, 8, 9];

/** Frames the place of the next digit. */
export function BirthdayInputCursor({ inputLength }: { inputLength: number }) {
  const { brand } = useColors();
  const target = (offsets[inputLength] ?? 9) * DATE_PART_SYMBOL_WIDTH;
  const offset = useSharedValue(target);
  useEffect(() => {
    offset.value = withTiming(target, { duration: getMotionDuration(100), easing: Easing.linear });
  }, [target, offset]);
  const place = useAnimatedStyle(() => ({ transform: [{ translateX: offset.value }] }));
  return (
    <Animated.View
      pointerEvents="none"
      style={[
        { position: 'absolute', left: 0, top: 0, width: DATE_PART_SYMBOL_WIDTH, height: DATE_PART_SYMBOL_HEIGHT, borderRadius: 6 },
        { backgroundColor: Color(brand).fade(0.85).string() },
        place,
      ]}
    />
  );
}
