/*
 * Keeps a bottom panel between a collapsed and an expanded position and moves it by drag, press,
 * wheel, touch or focus. Two shared values carry it: drag holds the state that the functions of
 * inlineFlyoutState turn from step to step, and translateY is where the panel stands. A pan sets
 * both as it goes; press, wheel, touch, focus and collapse go through moveTo, which updates drag
 * before its spring starts. Scroll views in the content join the pan through PanelScrollContext,
 * and other content can read the visible height and the state. Nothing is drawn until the
 * container has been measured.
 */
import {
  type ComponentType,
  type ReactNode,
  type Ref,
  createContext,
  useContext,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import { type GestureResponderEvent, Platform, StyleSheet, View, type ViewInstance } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useTranslate } from '@/core/l10n/useTranslate';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { Clipped } from '@/core/ui/clipped';
import { getShadowStyles } from '@/core/ui/getShadowStyles';
import { useTheme } from '@/core/ui/theme';
import { useEventCallback } from '@/core/util/hooks';
import { isFocusBelow } from '@/platform/keyboardFocus';
import { ContainerProvider, useContainerSafeAreaInsets } from '../container';
import { useGestureInteraction } from '../interactions';
import type { Size } from '../windowThresholds';
import {
  type InlineFlyoutSide,
  type InlineFlyoutState,
  beginScroll,
  endPan,
  endScroll,
  movePan,
  restingDrag,
  scroll,
  setOut,
  startPan,
} from './inlineFlyoutState';
import { PanelScrollContext, type ScrollPlace } from './panelScroll';
import { SheetHandle, SheetHandleHeight } from './SheetHandle';

export const InlineFlyoutHandleHeight = SheetHandleHeight;

type InlineFlyoutInfo = { visibleHeight: SharedValue<number>; flyoutState: SharedValue<InlineFlyoutState> };
const InlineFlyoutContext = createContext<InlineFlyoutInfo | undefined>(undefined);

/** Both follow the finger. Nothing outside such a panel. */
export const useInlineFlyoutContext = (): InlineFlyoutInfo | undefined => useContext(InlineFlyoutContext);

/** A fling takes the panel a little too far: nothing shows beneath it then. */
const OVERSHOOT = 60;

/** Without one the wheel is on another turn. */
const WHEEL_PAUSE = 200;

const TOUCH_SLOP = 8;

/**
 * Critical damping here would be 2 × √(0.4 × 140), about 15. With 14 the panel swings slightly
 * past its target before it rests, which is one reason for the spare height beneath it.
 */
const spring = { mass: 0.4, stiffness: 140, damping: 14 };

export type InlineFlyoutHandle = { collapse: () => void };

type Props = {
  ref?: Ref<InlineFlyoutHandle>;
  /**
   * Drawn without props. It must be the same component from one render to the next, or React
   * mounts the content anew and its state is lost.
   */
  content: ComponentType;
  /** What stays in view below the handle when it is collapsed. */
  minHeight: number;
  /** How far from the top of its container it ends when it is expanded. */
  expandedHeightTopOffset: number;
  /** Only when a drag has taken it to the other side. */
  onStateChangeAfterPanning?: (state: InlineFlyoutSide) => void;
};

/** Follows the panel by itself, or all in it would be drawn anew. */
function Handle({ flyoutState, onPress }: Pick<InlineFlyoutInfo, 'flyoutState'> & { onPress: () => void }) {
  const translate = useTranslate();
  const [isExpanded, setIsExpanded] = useState(false);
  // Compares on the UI thread and goes over to React only when the answer changes, not for each
  // frame of a drag. Only a panel at rest counts: one that is still expanding is announced as not
  // expanded.
  useAnimatedReaction(
    () => flyoutState.value === 'expanded',
    (isNow, wasBefore) => {
      if (isNow !== wasBefore) scheduleOnRN(setIsExpanded, isNow);
    },
  );
  return <SheetHandle aria-label={translate('Accessibility.panel.bottom')} aria-expanded={isExpanded} onPress={onPress} />;
}

/** A panel at the bottom of a screen that is drawn up over it. */
export function InlineFlyout({ ref, content: Content, minHeight, expandedHeightTopOffset, onStateChangeAfterPanning }: Props) {
  const theme = useTheme();
  const insets = useContainerSafeAreaInsets();
  const [size, setSize] = useState<Size>({ width: 0, height: 0 });
  const expandedTranslateY = expandedHeightTopOffset;
  // A container 800 high with a minHeight of 100 gives 800 - 100 - 28 = 672. In a very low
  // container the expanded position wins, so the collapsed one never lies above it and the clamp
  // in onUpdate keeps a valid range.
  const collapsedTranslateY = Math.max(expandedTranslateY, size.height - minHeight - SheetHandleHeight);

  const drag = useSharedValue(restingDrag);
  const translateY = useSharedValue(0);
  const dragStart = useSharedValue(0);
  const flyoutState = useDerivedValue(() => drag.value.flyoutState);
  // The handle isn't counted: at 672 of 800 there are 100 in view, at 50 there are 722. It stops
  // at 0, as the panel may stand lower than the container allows for a moment.
  const visibleHeight = useDerivedValue(() => Math.max(0, size.height - translateY.value - SheetHandleHeight));

  // The panel stays on its side when the screen around it changes. It makes way without a jump when what lies above it grows or shrinks.
  const makeWay = { duration: getMotionDuration(200) };
  useAnimatedReaction(
    () => [expandedTranslateY, collapsedTranslateY, size.height] as const,
    ([expanded, collapsed, height], before) => {
      const { flyoutState: state } = drag.value;
      const isSameScreen = height > 0 && before?.[2] === height;
      const isCollapsed = state === 'collapsed' || state === 'collapsing';
      // While a finger has the panel, the finger decides where it is; the new limits count from
      // its next move.
      if (!isCollapsed && state !== 'expanded' && state !== 'expanding') return;
      // Only a collapsed panel in a container of unchanged height slides: when minHeight grows
      // from 100 to 140 at a height of 800, it goes from 672 to 632. At the first layout or after
      // a turn of the screen it is put in place at once.
      translateY.value = !isCollapsed ? expanded : isSameScreen ? withTiming(collapsed, makeWay) : collapsed;
      // A spring that this ends no longer says so, and the handle would take no press.
      drag.value = { ...drag.value, flyoutState: isCollapsed ? 'collapsed' : 'expanded' };
    },
    [expandedTranslateY, collapsedTranslateY, size.height],
  );

  const report = useEventCallback((state: InlineFlyoutSide) => onStateChangeAfterPanning?.(state));
  const { begin, end } = useGestureInteraction();
  const isDragged = useRef(false);
  const beginDrag = () => {
    isDragged.current = true;
    begin();
  };
  // Called from onFinalize, which also comes when a pan is cancelled, so the interaction doesn't
  // stay open. The flag is cleared a task later, because press reads it to tell a click from a
  // drag.
  const endDrag = () => {
    end();
    // A browser also calls the end of a drag a click, right after it.
    setTimeout(() => (isDragged.current = false));
  };

  // A worklet, as onDeactivate calls it on the UI thread; press, the wheel and the others call it
  // from React's. It doesn't report the change: whoever calls it decides that.
  const moveTo = (target: InlineFlyoutSide, velocity = 0) => {
    'worklet';
    drag.value = setOut(drag.value, target);
    translateY.value = withSpring(
      target === 'expanded' ? expandedTranslateY : collapsedTranslateY,
      { ...spring, velocity },
      (isFinished) => {
        // False when a new value or animation took over translateY. The state then belongs to
        // whatever did so, and writing the old target here would overwrite it.
        if (isFinished) drag.value = { ...drag.value, flyoutState: target };
      },
    );
  };

  // Eight points up or down start the drag. Twenty-four sideways before that give it up, which
  // leaves horizontal swipes to the content.
  const gesture = usePanGesture({
    activeOffsetY: [-8, 8],
    failOffsetX: [-24, 24],
    onActivate() {
      drag.value = startPan(drag.value);
      // The pan counts its translation from 0, so it needs the place where it took hold, also when
      // it catches the panel halfway through a spring.
      dragStart.value = translateY.value;
      scheduleOnRN(beginDrag);
    },
    onUpdate({ translationY }) {
      const moved = movePan(drag.value);
      drag.value = moved.drag;
      // The same pan can belong to the scrolling content; the panel then keeps its place. When it
      // follows, it stops at both limits: from 672, a move of -700 would give -28 and is held at
      // an expanded position of 50.
      if (moved.doesFollow) {
        translateY.value = Math.min(collapsedTranslateY, Math.max(expandedTranslateY, dragStart.value + translationY));
      }
    },
    onDeactivate({ velocityY }) {
      const midpointY = (expandedTranslateY + collapsedTranslateY) / 2;
      // The halfway line between 50 and 672 is 361. The state functions weigh it with the speed;
      // without a result the panel is left as it is.
      const result = endPan(drag.value, { velocityY, translateY: translateY.value, midpointY });
      if (!result) return;
      if (result.isChange) scheduleOnRN(report, result.target);
      moveTo(result.target, result.velocity);
    },
    onFinalize() {
      scheduleOnRN(endDrag);
    },
  });

  // Handed to the scroll views in the content. It is kept between renders so that they get a new
  // object only when the gesture or the expanded position changes.
  const panelScroll = useMemo(
    () => ({
      gesture,
      onBeginDrag(place: ScrollPlace) {
        'worklet';
        const next = beginScroll(drag.value, place);
        // Compared before drag is overwritten. If the scroll has changed the state, the panel is
        // set to its expanded place without a spring, so that it and the content don't move at the
        // same time.
        if (next.flyoutState !== drag.value.flyoutState) translateY.value = expandedTranslateY;
        drag.value = next;
      },
      onScroll(place: ScrollPlace) {
        'worklet';
        drag.value = scroll(drag.value, place);
      },
      onEndDrag() {
        'worklet';
        drag.value = endScroll(drag.value);
      },
      canScroll() {
        'worklet';
        return drag.value.scrollEnabled;
      },
      isHoldingContent() {
        'worklet';
        // True while a drag that began expanded has pulled the panel below its upper limit; the
        // content's offset has to stay still then, or both would move under the finger.
        return drag.value.flyoutState === 'draggingFromExpanded' && translateY.value > expandedTranslateY;
      },
    }),
    [gesture, drag, translateY, expandedTranslateY],
  );

  // The panel has its expanded height in both positions and is only shifted, so a drag causes no
  // new layout. At 800 with an offset of 50 it is 750, and the content gets 722 of that. Its top
  // inset is 0, since the handle lies above it.
  const panelHeight = Math.max(0, size.height - expandedTranslateY);
  const room = useMemo(
    () => ({ width: size.width, height: panelHeight - SheetHandleHeight, insets: { ...insets, top: 0 } }),
    [size.width, panelHeight, insets],
  );
  const info = useMemo(() => ({ visibleHeight, flyoutState }), [visibleHeight, flyoutState]);
  const panelStyle = useAnimatedStyle(() => ({ transform: [{ translateY: translateY.value }] }));

  // Answers only at rest: a press during a drag or a spring does nothing. It moves the panel
  // without a report, as that is kept for drags.
  const press = () => {
    if (isDragged.current) return;
    const { flyoutState: state } = drag.value;
    if (state === 'collapsed') moveTo('expanded');
    else if (state === 'expanded') moveTo('collapsed');
  };
  const isExpanded = () => drag.value.flyoutState === 'expanded' || drag.value.flyoutState === 'expanding';
  const collapse = useEventCallback(() => {
    if (isExpanded()) moveTo('collapsed');
  });
  useImperativeHandle(ref, () => ({ collapse }), [collapse]);
  const container = useRef<ViewInstance>(null);
  // Keyboard focus can land on something in the part that is out of view; the panel then comes up
  // to show it.
  const showFocus = () => {
    if (!isExpanded() && container.current && isFocusBelow(container.current)) moveTo('expanded');
  };
  const lastWheelAt = useRef(0);
  // Turning down expands at once. Turning back collapses only when the content is at its top and a
  // pause came before: events at 1000, 1150 and 1300 ms are one turn, while the next at 1501
  // begins another. Each event moves the time on, even one that does nothing.
  const turnWheel = ({ deltaY, timeStamp }: { deltaY: number; timeStamp: number }) => {
    const isNewTurn = timeStamp - lastWheelAt.current > WHEEL_PAUSE;
    lastWheelAt.current = timeStamp;
    if (deltaY > 0 && !isExpanded()) moveTo('expanded');
    // Who scrolls back to the first row stays there.
    else if (deltaY < 0 && isNewTurn && drag.value.isScrolledToTop) collapse();
  };
  const touch = useRef<{ x: number; y: number; isAtTop: boolean }>(undefined);
  const beginTouch = ({ nativeEvent: { touches } }: GestureResponderEvent) => {
    const [first, second] = touches;
    // A second finger ends the attempt, so a pinch moves nothing. Whether the content was at its
    // top is noted now, as the same swipe may scroll it there.
    touch.current = first && !second ? { x: first.pageX, y: first.pageY, isAtTop: drag.value.isScrolledToTop } : undefined;
  };
  const moveTouch = ({ nativeEvent: { touches } }: GestureResponderEvent) => {
    if (!touch.current || !touches[0]) return;
    const { x, y, isAtTop } = touch.current;
    const [dx, dy] = [touches[0].pageX - x, touches[0].pageY - y];
    if (Math.max(Math.abs(dx), Math.abs(dy)) < TOUCH_SLOP) return;
    // Forgotten before the decision, so one touch moves the panel once at most. With dx 3 and dy
    // -9 it expands; with dx 9 and dy 3 it is a sideways swipe and ends here.
    touch.current = undefined;
    if (Math.abs(dx) > Math.abs(dy)) return;
    const target = dy < 0 ? 'expanded' : 'collapsed';
    // Nothing to do when the panel is already on that side or on its way there. A downward swipe
    // that began further down in the content was meant for scrolling.
    if (isExpanded() === (target === 'expanded') || (target === 'collapsed' && !isAtTop)) return;
    moveTo(target);
    report(target);
  };
  const handle = <Handle flyoutState={flyoutState} onPress={press} />;
  const panel = (
    <Animated.View
      testID="inline-flyout"
      onFocus={showFocus}
      {...{ onWheel: turnWheel }}
      style={[
        styles.panel,
        { height: panelHeight + OVERSHOOT, paddingBottom: OVERSHOOT, backgroundColor: theme.colors.mainBackground },
        getShadowStyles({ theme, opacity: 0.12, radius: 24, offset: { width: 0, height: -4 } }),
        panelStyle,
      ]}
    >
      {Platform.OS === 'web' ? <GestureDetector gesture={gesture}>{handle}</GestureDetector> : handle}
      <ContainerProvider value={room}>
        {/* A browser's own scrolling would end a drag that began on the content. */}
        <View style={styles.content} {...(Platform.OS === 'web' && { onTouchStart: beginTouch, onTouchMove: moveTouch })}>
          <Content />
        </View>
      </ContainerProvider>
    </Animated.View>
  );
  return (
    <InlineFlyoutContext.Provider value={info}>
      <PanelScrollContext.Provider value={panelScroll}>
        <View
          ref={container}
          pointerEvents="box-none"
          style={styles.container}
          onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
        >
          {size.height > 0 && (Platform.OS === 'web' ? panel : <GestureDetector gesture={gesture}>{panel}</GestureDetector>)}
        </View>
      </PanelScrollContext.Provider>
    </InlineFlyoutContext.Provider>
  );
}

/** In the middle of what is in view of the panel, less `offset`. */
export function InlineFlyoutCenteredContent({ offset = 0, children }: { offset?: number; children?: ReactNode }) {
  const info = useInlineFlyoutContext();
  // Follows the visible height on the UI thread, without a render. With 100 in view and an offset
  // of 20 it is 80 high; outside a panel it grows to fill its parent.
  const style = useAnimatedStyle(() => (info ? { height: Math.max(0, info.visibleHeight.value - offset) } : { flexGrow: 1 }));
  return <Animated.View style={[styles.centered, style]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  container: { ...StyleSheet.absoluteFill, overflow: Clipped },
  panel: { borderTopLeftRadius: 24, borderTopRightRadius: 24, overflow: 'hidden' },
  content: { flex: 1 },
  centered: { justifyContent: 'center' },
});
