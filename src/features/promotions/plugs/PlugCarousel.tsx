import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import Animated, {
  Easing,
  FadeOut,
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useContainerDimensions } from '@/core/layout/container';
import { useExecuteOnInterval } from '@/core/layout/useExecuteOnInterval';
import { getMotionDuration, isMotionReduced } from '@/core/ui/animations/motion';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { useEventCallback } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import type { Plug } from '../plugSchemas';
import { PlugContent } from './PlugContent';
import { maybeMarkPlugAsSeen } from './seenPlugs';

const GAP = 10;
/** Of the next one, so that it is clear that there is more. */
const PEEK = 24;

/** Where one has just gone from the list; -1 once its gap has closed. */
function useDeletedIndex(plugs: readonly Plug[]): [number, () => void] {
  const [{ previous, deletedIndex }, setState] = useState({ previous: plugs, deletedIndex: -1 });
  if (previous !== plugs) {
    const isDeletion = previous.length === plugs.length + 1;
    setState({ previous: plugs, deletedIndex: isDeletion ? previous.findIndex((plug) => !plugs.includes(plug)) : -1 });
  }
  return [deletedIndex, () => setState({ previous: plugs, deletedIndex: -1 })];
}

type Props = { plugs: readonly Plug[]; automaticScrollSeconds: number; marginHorizontal: number };

export function PlugCarousel({ plugs, automaticScrollSeconds, marginHorizontal }: Props) {
  // Known well enough before it is measured: the place opens as far as its content is high then.
  const [width, setWidth] = useState(useContainerDimensions().width);
  const plugScrollItemWidth = width - 2 * marginHorizontal - (plugs.length > 1 ? PEEK : 0) + GAP;
  const scrollView = useAnimatedRef<ScrollViewInstance>();
  const offset = useRef(0);
  const isTouched = useRef(false);
  const [index, setIndex] = useState(0);

  const current = plugs[index];
  useEffect(() => {
    if (current) void maybeMarkPlugAsSeen(current.name, current.location);
  }, [current]);

  const scroll = (x: number, animated: boolean) => scrollView.current?.scrollTo({ x, animated });
  useExecuteOnInterval(
    plugs.length > 1 && automaticScrollSeconds > 0 && !isMotionReduced() ? automaticScrollSeconds * Time.SECOND : null,
    () => {
      if (!isTouched.current) scroll(((index + 1) % plugs.length) * plugScrollItemWidth, true);
    },
    { disableIntervalSyncing: true, shouldExecuteOnNextFocus: false },
  );

  // While the gap of a deleted plug closes, a second one opens at the front by as much, and the row scrolls along with it: what follows
  // slides into place, and the row never becomes shorter than where it stands.
  const [deletedIndex, forgetDeleted] = useDeletedIndex(plugs);
  const deletedPlugPlaceholderWidth = useSharedValue(0);
  const fullWidth = useSharedValue(0);
  const start = useSharedValue(0);
  const onDeletedPlugAnimationFinish = useEventCallback(forgetDeleted);
  useLayoutEffect(() => {
    if (deletedIndex < 0) return scroll(start.value, false);
    const duration = getMotionDuration(250);
    start.value = offset.current;
    fullWidth.value = plugScrollItemWidth;
    deletedPlugPlaceholderWidth.value = plugScrollItemWidth;
    deletedPlugPlaceholderWidth.value = withTiming(0, { duration, easing: Easing.out(Easing.cubic) });
    // By the clock: a hidden page draws no frames.
    const timer = setTimeout(onDeletedPlugAnimationFinish, duration);
    return () => {
      clearTimeout(timer);
      fullWidth.value = 0;
    };
    // oxlint-disable-next-line react/exhaustive-deps -- once for each that goes
  }, [deletedIndex]);
  useAnimatedReaction(
    () => fullWidth.value && fullWidth.value - deletedPlugPlaceholderWidth.value,
    (extra) => {
      if (fullWidth.value) scrollTo(scrollView, start.value + extra, 0, false);
    },
  );
  const gapStyle = useAnimatedStyle(() => ({ width: deletedPlugPlaceholderWidth.value }));
  const extraPlaceholderWidthAtTheFront = useAnimatedStyle(() => ({ width: fullWidth.value - deletedPlugPlaceholderWidth.value }));

  const items = plugs.map((plug) => (
    <Animated.View key={plug.name} exiting={FadeOut.duration(100)} style={{ width: plugScrollItemWidth, paddingRight: GAP }}>
      <PlugContent plug={plug} initialWidth={plugScrollItemWidth - GAP} disableCollapseAnimation />
    </Animated.View>
  ));
  if (deletedIndex >= 0) {
    items.splice(deletedIndex, 0, <Animated.View key="/deleted" style={gapStyle} />);
    items.unshift(<Animated.View key="/front" style={extraPlaceholderWidthAtTheFront} />);
  }
  return (
    <CoreView onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} testID="plug-carousel">
      {width > 0 && (
        <CoreScrollView
          ref={scrollView}
          horizontal
          horizontalScrollArrowsProps={{ small: true, getScrollDistance: () => plugScrollItemWidth }}
          snapToInterval={plugScrollItemWidth}
          decelerationRate="fast"
          contentContainerStyle={{ paddingLeft: marginHorizontal, paddingRight: marginHorizontal - GAP }}
          onTouchStart={() => void (isTouched.current = true)}
          onTouchEnd={() => void (isTouched.current = false)}
          onTouchCancel={() => void (isTouched.current = false)}
          onScroll={({ nativeEvent: { contentOffset } }) => {
            if (deletedIndex >= 0) return;
            offset.current = contentOffset.x;
            setIndex(Math.min(plugs.length - 1, Math.max(0, Math.round(contentOffset.x / plugScrollItemWidth))));
          }}
        >
          {items}
        </CoreScrollView>
      )}
    </CoreView>
  );
}
