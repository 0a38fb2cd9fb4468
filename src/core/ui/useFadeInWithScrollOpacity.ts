import { useRef } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';

/** An opacity that rises from 0 to 1 over the last `distanceToThreshold` until an element has scrolled out of view: for a title in the header. */
export function useFadeInWithScrollOpacity({ distanceToThreshold }: { distanceToThreshold: number }) {
  const opacity = useSharedValue(0);
  const end = useRef(Infinity);
  return {
    opacity,
    thresholdElementProps: {
      onLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
        end.current = layout.y + layout.height;
      },
    },
    scrollViewProps: {
      onScroll({ nativeEvent: { contentOffset } }: NativeSyntheticEvent<NativeScrollEvent>) {
        opacity.value = Math.max(0, Math.min(1, 1 - (end.current - contentOffset.y) / distanceToThreshold));
      },
    },
  };
}
