import { type Ref, useImperativeHandle } from 'react';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

export type CircleHandle = { setFilled: (isFilled: boolean) => void };

type Props = { ref?: Ref<CircleHandle>; size?: number; activeColor: string; inactiveColor: string };

/** Stands for one digit. It switches without drawing what surrounds it again. */
export function Circle({ ref, size = 15, activeColor, inactiveColor }: Props) {
  const isFilled = useSharedValue(false);
  useImperativeHandle(ref, () => ({ setFilled: (next) => void (isFilled.value = next) }), [isFilled]);
  const style = useAnimatedStyle(() => ({ backgroundColor: isFilled.value ? activeColor : inactiveColor }));
  return <Animated.View style={[{ width: size, height: size, borderRadius: size / 2 }, style]} />;
}
