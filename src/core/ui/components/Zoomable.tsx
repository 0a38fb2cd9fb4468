import type { ReactNode } from 'react';
import { GestureDetector, usePanGesture, usePinchGesture, useSimultaneousGestures, useTapGesture } from 'react-native-gesture-handler';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { getMotionDuration } from '../animations/motion';
import { CoreView } from '../CoreView';

type Size = { width: number; height: number };
type Axis = 'x' | 'y';

type Options = Size & {
  /** What of the area the content takes; all of it by default. It can't be moved further than to its edges. */
  content?: Size;
  minZoom: number;
  maxZoom: number;
  doubleTapZoom: number;
};

/** Beyond the bounds a value follows ever more slowly, by half of the bound at most. */
export function withExponentialBackoff({ requestedValue, minValue, maxValue }: Record<'requestedValue' | 'minValue' | 'maxValue', number>) {
  'worklet';
  const bound = Math.min(maxValue, Math.max(minValue, requestedValue));
  const furthest = bound / 2;
  const excess = requestedValue - bound;
  return bound + Math.sign(excess) * furthest * (1 - Math.exp(-Math.abs(excess) / furthest));
}

/** How far content of that size may be moved to either side. */
export function getZoomLimit(zoom: number, area: number, content: number): number {
  'worklet';
  return Math.max(0, (zoom * content - area) / 2);
}

/**
 * Where the content has to be moved so that the point under the fingers stays there. All are measured from the middle: the fingers, and
 * where the content was at `zoomBefore`.
 */
export function keepUnderFingers(fingers: number, before: number, zoomBefore: number, zoom: number): number {
  'worklet';
  return fingers - (zoom / zoomBefore) * (fingers - before);
}

/** Less than its own size, the content hangs on to its place. */
const LOOSE = 0.3;

/** All of it runs beside the app's logic. */
export function useZoomableGestures({ width, height, content = { width, height }, minZoom, maxZoom, doubleTapZoom }: Options) {
  const zoom = useSharedValue(1);
  /** From zooming about a point. */
  const focal = { x: useSharedValue(0), y: useSharedValue(0) };
  /** From being dragged. */
  const translate = { x: useSharedValue(0), y: useSharedValue(0) };
  const pinched = useSharedValue({ zoom: 1, fingers: { x: 0, y: 0 }, focal: { x: 0, y: 0 }, translate: { x: 0, y: 0 } });
  const dragged = useSharedValue({ x: 0, y: 0 });

  const timing = { duration: getMotionDuration(250), easing: Easing.out(Easing.cubic) };
  const area = { x: width, y: height };
  const size = { x: content.width, y: content.height };

  const getFocalForAxis = (axis: Axis, atZoom: number) => {
    'worklet';
    const start = pinched.value;
    const before = start.focal[axis] + start.translate[axis];
    return keepUnderFingers(start.fingers[axis], before, start.zoom, atZoom) - start.translate[axis];
  };
  const beginZoom = (x: number, y: number) => {
    'worklet';
    pinched.value = {
      zoom: zoom.value,
      fingers: { x: x - width / 2, y: y - height / 2 },
      focal: { x: focal.x.value, y: focal.y.value },
      translate: { x: translate.x.value, y: translate.y.value },
    };
  };
  /** Brings the content back within its limits, at that zoom. */
  const settle = (atZoom: number, focalAt: Record<Axis, number>) => {
    'worklet';
    const isReset = atZoom <= 1;
    zoom.value = withTiming(isReset ? 1 : atZoom, timing);
    for (const axis of ['x', 'y'] as const) {
      const limit = isReset ? 0 : getZoomLimit(atZoom, area[axis], size[axis]);
      const place = translate[axis].value + focalAt[axis];
      const isWithin = Math.abs(place) <= limit;
      translate[axis].value = withTiming(isWithin ? translate[axis].value : Math.sign(place) * limit, timing);
      focal[axis].value = withTiming(isWithin ? focalAt[axis] : 0, timing);
    }
  };
  const settleHere = () => {
    'worklet';
    settle(Math.min(maxZoom, zoom.value), { x: focal.x.value, y: focal.y.value });
  };

  const pinch = usePinchGesture({
    onActivate({ focalX, focalY }) {
      beginZoom(focalX, focalY);
    },
    onUpdate({ scale }) {
      zoom.value = withExponentialBackoff({ requestedValue: pinched.value.zoom * scale, minValue: minZoom, maxValue: maxZoom });
      focal.x.value = getFocalForAxis('x', zoom.value);
      focal.y.value = getFocalForAxis('y', zoom.value);
    },
    onDeactivate() {
      const target = Math.min(maxZoom, Math.max(minZoom, zoom.value));
      settle(target, { x: getFocalForAxis('x', target), y: getFocalForAxis('y', target) });
    },
  });
  const startDrag = () => {
    'worklet';
    dragged.value = { x: translate.x.value, y: translate.y.value };
  };
  const drag = ({ translationX, translationY }: { translationX: number; translationY: number }) => {
    'worklet';
    const share = zoom.value < 1 ? LOOSE : 1;
    translate.x.value = dragged.value.x + share * translationX;
    translate.y.value = dragged.value.y + share * translationY;
  };
  const dragWithTwo = usePanGesture({
    minPointers: 2,
    maxPointers: 2,
    averageTouches: true,
    enableTrackpadTwoFingerGesture: true,
    onActivate: startDrag,
    onUpdate: drag,
    onDeactivate: settleHere,
  });
  const dragWithOne = usePanGesture({
    maxPointers: 1,
    onActivate: startDrag,
    onUpdate(event) {
      if (zoom.value > 1) drag(event);
    },
    onDeactivate: settleHere,
  });
  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    // Two quick drags are no taps.
    maxDistance: 20,
    onActivate({ x, y }) {
      const target = zoom.value > 1 ? 1 : doubleTapZoom;
      beginZoom(x, y);
      settle(target, { x: getFocalForAxis('x', target), y: getFocalForAxis('y', target) });
    },
  });

  const animatedStyle = useAnimatedStyle(() => ({
    transform: [
      { translateX: translate.x.value + focal.x.value },
      { translateY: translate.y.value + focal.y.value },
      { scale: zoom.value },
    ],
  }));
  return { gestures: useSimultaneousGestures(pinch, dragWithTwo, dragWithOne, doubleTap), animatedStyle };
}

/** Content that fingers enlarge and move. */
export function Zoomable({ children, ...options }: Options & { children?: ReactNode }) {
  const { gestures, animatedStyle } = useZoomableGestures(options);
  return (
    <GestureDetector gesture={gestures}>
      <CoreView width={options.width} height={options.height} overflow="hidden">
        {/* A browser would drag the picture itself. */}
        <Animated.View pointerEvents="none" style={[{ flex: 1 }, animatedStyle]}>
          {children}
        </Animated.View>
      </CoreView>
    </GestureDetector>
  );
}
