import Animated, { cubicBezier } from 'react-native-reanimated';
import { isMotionReduced } from './animations/motion';

type Props = { color: string; width: number; containerWidth: number };

const quadraticEaseInOut = cubicBezier(0.455, 0.03, 0.515, 0.955);

/** A bar that runs to and fro in its container for as long as something takes. */
export function LinearBounceLoader({ color, width, containerWidth }: Props) {
  const way = containerWidth - width;
  return (
    <Animated.View
      // A new way starts from its beginning.
      key={way}
      style={[
        { width, flexGrow: 1, marginVertical: 1, borderRadius: 2, backgroundColor: color, transform: [{ translateX: 1 }] },
        !isMotionReduced() && {
          animationName: { from: { transform: [{ translateX: 1 }] }, to: { transform: [{ translateX: way - 1 }] } },
          animationDuration: 1000,
          animationTimingFunction: quadraticEaseInOut,
          animationIterationCount: 'infinite',
          animationDirection: 'alternate',
        },
      ]}
    />
  );
}
