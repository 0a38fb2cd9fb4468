import { type ComponentType, type ReactNode, memo, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet } from 'react-native';
import { usePanGesture } from 'react-native-gesture-handler';
import Animated, { type SharedValue, useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';
import { useContainerDimensions } from '@/core/layout/container';
import { useIsDeferredRenderReady } from '@/core/layout/deferredRender';
import { useGestureInteraction } from '@/core/layout/interactions';
import { FocusExtensionProvider } from '@/core/layout/screenFocus';
import type { Size } from '@/core/layout/windowThresholds';
import { isRunningInPlaywrightEnvironment } from '@/core/util/automation';
import { useEventCallback } from '@/core/util/hooks';
import { Animations, CommonPanGestureConfig } from '../animations/Animations';
import { unreachable } from '../animations/unreachable';
import { Clipped } from '../clipped';
import { CoreView } from '../CoreView';
import { Loader } from '../Loader';
import { touchAction } from '../touchAction';
import { TavoGestureDetector } from './TavoGestureDetector';
import { useNoClickAfterSwipe } from './useNoClickAfterSwipe';

export type TabRoute = {
  key: string;
  /** Empty where a bar of its own draws the tabs. */
  tabLocalizationKey: string;
};

/** On display, beside it, or further away. */
export type TabViewState = 'active' | 'inactive' | 'suspended';

export type TabSceneProps<Route extends TabRoute> = {
  route: Route;
  routes: readonly Route[];
  index: number;
  /** The fractional index of what is on display. */
  position: SharedValue<number>;
  viewState: TabViewState;
  pauseSwiping: () => void;
  resumeSwiping: () => void;
  layout: Size;
};

export type TabSceneLoaderProps<Route extends TabRoute> = { route: Route; index: number };

export type PagerProps<Route extends TabRoute> = {
  routes: readonly Route[];
  index: number;
  onIndexChange: (index: number) => void;
  /** Gets the way to another tab by both of its names. */
  // oxlint-disable-next-line typescript/no-explicit-any -- the faces say which of them is theirs
  SceneComponent: ComponentType<any>;
  SceneLoaderComponent?: ComponentType<TabSceneLoaderProps<Route>>;
  /** Scenes that aren't on display wait until there is time to draw them. */
  isDeferred?: boolean;
  /** `slideTo` changes the index once the scene has arrived. */
  renderBar: (position: SharedValue<number>, slideTo: (index: number) => void) => ReactNode;
  lazy?: boolean;
  lazyPreloadDistance?: number;
  isSwipeEnabled?: boolean;
  onSwipeStart?: () => void;
  onSwipeEnd?: () => void;
  isSceneFocused?: (viewState: TabViewState) => boolean;
  testID?: string;
  /** Between two scenes on their way. */
  gap?: number;
};

/** More than what sliders and scrollers in a scene wait for: they go first. */
const SWIPE_SLOP = 18;
const NEVER = 100_000;

/** Beyond the ends it follows the finger reluctantly. */
function resist(position: number, last: number): number {
  'worklet';
  const inside = Math.min(last, Math.max(0, position));
  return inside + (position - inside) * 0.25;
}

/** The scene that a swipe from `start` leads to: the next one after a flick, else the nearest. */
export function getSwipeTarget({ start, position, velocity, last }: Record<'start' | 'position' | 'velocity' | 'last', number>): number {
  'worklet';
  const flicked = velocity > 0 ? Math.floor(position) + 1 : Math.ceil(position) - 1;
  const target = Math.abs(velocity) > CommonPanGestureConfig.VelocitySnapThreshold ? flicked : Math.round(position);
  return Math.min(last, start + 1, Math.max(0, start - 1, target));
}

type AnyScene = TabSceneProps<TabRoute> & { jumpTo: (index: number) => void; setActiveRouteIndex: (index: number) => void };

/** Draws the children once there is time for them. */
export const TabViewRouteDefer = ({ shouldDefer, children }: { shouldDefer: boolean; children: ReactNode }) =>
  useIsDeferredRenderReady({ shouldDefer }) && children;

/** What only the container shows (movement, focus) doesn't reach it. */
const SceneContent = memo(function SceneContent({ Content, ...scene }: AnyScene & { Content: ComponentType<AnyScene> }) {
  return <Content {...scene} />;
});

type SceneProps = AnyScene & {
  gap: number;
  isShown: boolean;
  isLoaded: boolean;
  isFocused: boolean;
  isDeferred: boolean;
  Content: ComponentType<AnyScene>;
  LoaderContent?: ComponentType<TabSceneLoaderProps<TabRoute>>;
};

const Scene = memo(function Scene({ gap, isShown, isLoaded, isFocused, isDeferred, LoaderContent, ...scene }: SceneProps) {
  const { route, index, layout, viewState } = scene;
  const isActive = viewState === 'active';
  return (
    <CoreView
      width={layout.width}
      marginLeft={index === 0 ? 0 : gap}
      overflow="hidden"
      aria-hidden={!isActive}
      role="tabpanel"
      testID={isActive ? `tab-content-${route.key}` : 'hidden-view'}
      style={!isShown && unreachable}
    >
      {isLoaded ? (
        <FocusExtensionProvider isFocused={isFocused}>
          <TabViewRouteDefer shouldDefer={isDeferred && !isActive}>
            <SceneContent {...scene} />
          </TabViewRouteDefer>
        </FocusExtensionProvider>
      ) : LoaderContent ? (
        <LoaderContent route={route} index={index} />
      ) : (
        <Loader indicatorSize="large" />
      )}
    </CoreView>
  );
});

type Move = {
  target: number;
  /** Of the finger, in scenes a second. */
  velocity?: number;
  /** Of the press or swipe that made it: a later one overtakes it. */
  id: number;
  /** A press on a tab is reported also when that is the active one. */
  isPress?: boolean;
};

/** Scenes side by side under a bar, one of them on display. The owner holds the index. */
export function Pager<Route extends TabRoute>({
  routes,
  index,
  onIndexChange,
  SceneComponent,
  SceneLoaderComponent,
  isDeferred = false,
  renderBar,
  lazy = false,
  lazyPreloadDistance = 0,
  isSwipeEnabled = true,
  onSwipeStart,
  onSwipeEnd,
  isSceneFocused,
  testID,
  gap = 20,
}: PagerProps<Route>) {
  const { width } = useContainerDimensions();
  const distance = width + gap;
  const last = routes.length - 1;
  const position = useSharedValue(index);
  const swipeStart = useSharedValue({ position: 0, translation: 0 });
  const swipes = useSharedValue(0);

  /** Where a movement under way leads; −1 at rest. */
  const [pendingIndex, setPendingIndex] = useState(-1);
  const [isPaused, setIsPaused] = useState(false);
  const [height, setHeight] = useState(0);
  const interaction = useGestureInteraction();
  const latestMove = useRef(0);
  const restingIndex = useRef(index);
  const departedFrom = useRef(index);

  const changeIndex = useEventCallback(onIndexChange);
  const depart = useEventCallback((id: number, target: number) => {
    latestMove.current = id;
    departedFrom.current = index;
    interaction.begin();
    setPendingIndex(target);
  });
  const arrive = useEventCallback(({ id, target, isPress }: Move) => {
    if (latestMove.current !== id) return;
    interaction.end();
    restingIndex.current = target;
    setPendingIndex(-1);
    // What the owner has chosen meanwhile stands.
    if (index === departedFrom.current && (isPress || target !== index)) onIndexChange(target);
  });
  const move = (to: Move) => {
    'worklet';
    const config = { ...Animations.TAB_VIEW_SPRING_CONFIG, overshootClamping: true, velocity: to.velocity };
    position.value = withSpring(to.target, config, (isFinished) => {
      if (isFinished) scheduleOnRN(arrive, to);
    });
  };

  const presses = useRef(0);
  const slideTo = useEventCallback((target: number) => {
    if (isRunningInPlaywrightEnvironment()) {
      position.value = target;
      restingIndex.current = target;
      onIndexChange(target);
      return;
    }
    const id = ++presses.current;
    depart(id, target);
    scheduleOnUI(move, { id, target, isPress: true });
  });

  // The owner may choose another scene by itself, or keep the one that a swipe has left. Before it is painted: neither scene would show.
  useLayoutEffect(() => {
    if (pendingIndex !== -1 || restingIndex.current === index) return;
    const id = ++presses.current;
    depart(id, index);
    position.value = withTiming(index, Animations.TAB_VIEW_TIMING_CONFIG, (isFinished) => {
      if (isFinished) scheduleOnRN(arrive, { id, target: index });
    });
    // oxlint-disable-next-line react/exhaustive-deps -- only these start it
  }, [index, pendingIndex]);

  const { view, noteSwipe } = useNoClickAfterSwipe();
  const startSwipe = useEventCallback((id: number) => {
    noteSwipe();
    depart(id, index);
    onSwipeStart?.();
  });
  const endSwipe = useEventCallback(() => onSwipeEnd?.());
  const gesture = usePanGesture({
    [touchAction]: 'pan-y',
    enabled: isSwipeEnabled && !isPaused && last > 0,
    // Where there is no further scene, the swipe may be meant for what this stands in: other scenes, or the way back.
    activeOffsetX: [index < last ? -SWIPE_SLOP : -NEVER, index > 0 ? SWIPE_SLOP : NEVER],
    failOffsetY: [-12, 12],
    onActivate({ translationX }) {
      swipes.value += 1;
      swipeStart.value = { position: position.value, translation: translationX };
      scheduleOnRN(startSwipe, -swipes.value);
    },
    onUpdate({ translationX }) {
      const { position: start, translation } = swipeStart.value;
      position.value = resist(start - (translationX - translation) / distance, last);
    },
    onDeactivate({ velocityX, canceled }) {
      const start = Math.round(swipeStart.value.position);
      const target = canceled ? start : getSwipeTarget({ start, position: position.value, velocity: -velocityX, last });
      move({ id: -swipes.value, target, velocity: -velocityX / distance });
      scheduleOnRN(endSwipe);
    },
  });

  const loaded = useRef(new Set<string>()).current;
  if (!lazy) for (const { key } of routes) loaded.add(key);
  for (const { key } of routes.slice(Math.max(0, index - lazyPreloadDistance), index + lazyPreloadDistance + 1)) loaded.add(key);

  const pauseSwiping = useEventCallback(() => setIsPaused(true));
  const resumeSwiping = useEventCallback(() => setIsPaused(false));
  const layout = useMemo(() => ({ width, height }), [width, height]);
  const stripStyle = useAnimatedStyle(() => ({ transform: [{ translateX: -position.value * distance }] }), [distance]);
  return (
    <CoreView flexGrow={1} flexShrink={1} testID={testID}>
      {renderBar(position, slideTo)}
      <TavoGestureDetector gesture={gesture}>
        <CoreView ref={view} flexGrow={1} flexShrink={1} overflow={Clipped}>
          <Animated.View
            style={[styles.strip, stripStyle]}
            onLayout={({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height)}
          >
            {routes.map((route, at) => {
              const away = Math.abs(at - index);
              const viewState = away === 0 ? 'active' : away === 1 ? 'inactive' : 'suspended';
              const isHeadingNear = pendingIndex >= 0 && Math.abs(pendingIndex - index) <= 1;
              return (
                <Scene
                  key={route.key}
                  gap={gap}
                  isShown={away === 0 || pendingIndex !== -1}
                  isLoaded={loaded.has(route.key)}
                  isFocused={away === 0 || (away === 1 && isHeadingNear) || isSceneFocused?.(viewState) === true}
                  isDeferred={isDeferred}
                  Content={SceneComponent}
                  LoaderContent={SceneLoaderComponent as ComponentType<TabSceneLoaderProps<TabRoute>> | undefined}
                  {...{ route, routes, index: at, position, viewState, pauseSwiping, resumeSwiping, layout }}
                  jumpTo={changeIndex}
                  setActiveRouteIndex={changeIndex}
                />
              );
            })}
          </Animated.View>
        </CoreView>
      </TavoGestureDetector>
    </CoreView>
  );
}

const styles = StyleSheet.create({ strip: { flexDirection: 'row', flexGrow: 1, flexShrink: 1 } });
