/*
 * Lets several scrolling pages look as if they share one header and one tab bar, although each
 * page draws its own copy of both inside its own scroller. The page on display publishes its
 * scroll offset in a shared value, and the other pages react to it on the UI thread and move their
 * own scrollers through `align`. Shared values, the measured header height and the registry of
 * pages reach the pages by context. A tab press goes from the page's bar through `jumpTo` to the
 * pager, while `scrollToTabBar` goes through the registry to the page at the current index.
 */
import { type ReactNode, type Ref, createContext, useContext, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react';
import type { ViewStyle } from 'react-native';
import {
  type AnimatedRef,
  type ScrollHandlerProcessed,
  type SharedValue,
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useSharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';
import { isMotionReduced } from '@/core/ui/animations/motion';
import { CoreView } from '@/core/ui/CoreView';
import { Pager } from '@/core/ui/tabView/Pager';
import { type TabBarRoute, DefaultTabBarHeight } from '@/core/ui/tabView/TavoTabBar';
import type { TavoTabSceneProps } from '@/core/ui/tabView/TavoTabView';
import { useEventCallback } from '@/core/util/hooks';
import { StandingStill, TavoCollapsibleTabBar } from './collapsible-tabs/TavoCollapsibleTabBar';

/** What a page gives to its one `CoreFlatList` or `CoreAnimatedScrollView`, also while that shows a loader. */
export type CollapsiblePageBindings = {
  // oxlint-disable-next-line typescript/no-explicit-any -- lists and scroll views alike
  scrollRef: AnimatedRef<any>;
  scrollHandler: ScrollHandlerProcessed;
  /** Stands first in what scrolls. */
  renderHeader: () => ReactNode;
  /** Stands next, and stays at the top: a sticky first row. */
  renderTabBar: () => ReactNode;
  /** Lets a short page scroll until the tab bar is at the top. */
  contentContainerStyle: ViewStyle;
  /**
   * Header height plus bar height, for what must start below both: the bar's part is 0 without a
   * tab bar, and the header's part is 0 until it has been measured.
   */
  scrollContentInsetTop: number;
};

type Route = TabBarRoute;
type SceneInfo<R extends Route> = Pick<TavoTabSceneProps<R>, 'route' | 'index' | 'viewState' | 'layout'>;

export type TavoCollapsibleTabViewHandle = { scrollToTabBar: () => void };

type Props<R extends Route> = {
  ref?: Ref<TavoCollapsibleTabViewHandle>;
  routes: readonly R[];
  index: number;
  onIndexChange: (index: number) => void;
  renderScene: (scene: SceneInfo<R>, bindings: CollapsiblePageBindings) => ReactNode;
  renderHeader: () => ReactNode;
  onHeaderHeightMeasured?: () => void;
  noTabBar?: boolean;
  swipeEnabled?: boolean;
  /** Pages are drawn again when it changes, the header with its owner. */
  extraData?: unknown;
  /** In points scrolled. */
  scrollThresholdValue?: number;
  onPassedScrollThresholdDown?: () => void;
  onPassedScrollThresholdUp?: () => void;
  testID?: string;
};

type Shared = {
  renderScene: (scene: SceneInfo<Route>, bindings: CollapsiblePageBindings) => ReactNode;
  extraData: unknown;
  hasTabBar: boolean;
  headerHeight: number;
  measureHeader: (height: number) => void;
  jumpTo: (index: number) => void;
  registerPage: (index: number, scrollToTabBar: () => void) => () => void;
  /** The page on display, which the others follow. */
  leader: SharedValue<number>;
  /**
   * Written by the leading page as it scrolls, and once by a page that takes over the lead; the
   * other pages and the threshold reaction read it.
   */
  leaderOffset: SharedValue<number>;
  header: SharedValue<number>;
};

/**
 * The default is null and `Page` asserts that it is not, so a page can be drawn only below the
 * provider in `TavoCollapsibleTabView`.
 */
const SharedContext = createContext<Shared | null>(null);
/**
 * Apart from `SharedContext`, so that a new `renderHeader` reaches the `Header` copies without
 * changing the value that `Page` reads.
 */
const HeaderContext = createContext<() => ReactNode>(() => null);

/** Pages to swipe between under one header and one tab bar; the header scrolls away with any of them. */
export function TavoCollapsibleTabView<R extends Route>({
  ref,
  routes,
  index,
  onIndexChange,
  renderScene,
  renderHeader,
  onHeaderHeightMeasured,
  noTabBar = false,
  swipeEnabled,
  extraData,
  scrollThresholdValue,
  onPassedScrollThresholdDown,
  onPassedScrollThresholdUp,
  testID,
}: Props<R>) {
  // Undefined until the first layout, which is how `measureHeader` knows the first measurement;
  // pages get 0 meanwhile. The shared value below holds the same height for worklets.
  const [headerHeight, setHeaderHeight] = useState<number>();
  const header = useSharedValue(0);
  const leader = useSharedValue(index);
  const leaderOffset = useSharedValue(0);
  // `useSharedValue` takes `index` for its first value alone, so later changes have to be written
  // here.
  useEffect(() => {
    leader.value = index;
  }, [leader, index]);

  // Runs for each page's copy of the header and again when a layout changes it. The owner is told
  // just while the state is still undefined, so later changes of height update the pages silently.
  const measureHeader = useEventCallback((height: number) => {
    header.value = height;
    setHeaderHeight(height);
    if (headerHeight === undefined) onHeaderHeightMeasured?.();
  });

  const passDown = useEventCallback(() => onPassedScrollThresholdDown?.());
  const passUp = useEventCallback(() => onPassedScrollThresholdUp?.());
  useAnimatedReaction(
    () => scrollThresholdValue !== undefined && leaderOffset.value > scrollThresholdValue,
    (isPast, wasPast) => {
      // On the first run `wasPast` is null and counts as false, so a view that begins above the
      // threshold reports nothing. With a threshold of 200, an offset of 200 is not past yet, 201
      // calls `passDown`, and coming back to 200 calls `passUp`.
      if (isPast !== (wasPast ?? false)) scheduleOnRN(isPast ? passDown : passUp);
    },
    [scrollThresholdValue],
  );

  // Scroll functions by page index, filled by `registerPage`. The handle does nothing when no page
  // is registered at the current index.
  const pages = useRef(new Map<number, () => void>()).current;
  useImperativeHandle(ref, () => ({ scrollToTabBar: () => pages.get(index)?.() }), [pages, index]);

  // Falls back to `onIndexChange` until the pager has handed over its own function in `renderBar`,
  // so that `jumpTo` works from the start.
  const slide = useRef(onIndexChange);
  const jumpTo = useEventCallback((target: number) => slide.current(target));
  // The latest `renderScene` is read through a ref, so a new function alone leaves `shared` as it
  // is and doesn't redraw the pages through context. `extraData` is among the dependencies of
  // `shared`, and that is what makes them draw again.
  const drawScene = useRef(renderScene as Shared['renderScene']);
  drawScene.current = renderScene as Shared['renderScene'];
  const shared = useMemo<Shared>(
    () => ({
      renderScene: (...page) => drawScene.current(...page),
      extraData,
      hasTabBar: !noTabBar,
      headerHeight: headerHeight ?? 0,
      measureHeader,
      jumpTo,
      registerPage(at, scrollToTabBar) {
        pages.set(at, scrollToTabBar);
        return () => void pages.delete(at);
      },
      leader,
      leaderOffset,
      header,
    }),
    [extraData, noTabBar, headerHeight, measureHeader, jumpTo, pages, leader, leaderOffset, header],
  );

  return (
    <SharedContext.Provider value={shared}>
      <HeaderContext.Provider value={renderHeader}>
        <Pager
          gap={0}
          routes={routes}
          index={index}
          onIndexChange={onIndexChange}
          SceneComponent={Page}
          isSwipeEnabled={swipeEnabled}
          testID={testID}
          renderBar={(_position, slideTo) => {
            // The pager's bar serves just to get hold of `slideTo`; it draws nothing, because the
            // pages draw the tab bar themselves.
            slide.current = slideTo;
            return null;
          }}
        />
      </HeaderContext.Provider>
    </SharedContext.Provider>
  );
}

function Header({ onMeasure, onStart }: { onMeasure: (height: number) => void; onStart: () => void }) {
  const hasStarted = useRef(false);
  return (
    <CoreView
      onLayout={({ nativeEvent }) => {
        // The height goes first, so that the alignment started by `onStart` reads the new one.
        // `onStart` runs once per mount: a page that swaps its loader for a list mounts a new
        // header and is aligned again.
        onMeasure(nativeEvent.layout.height);
        if (!hasStarted.current) onStart();
        hasStarted.current = true;
      }}
    >
      {useContext(HeaderContext)()}
    </CoreView>
  );
}

function Page({ route, routes, index, position, viewState, layout }: TavoTabSceneProps<Route>) {
  const { renderScene, hasTabBar, headerHeight, measureHeader, jumpTo, registerPage, leader, leaderOffset, header } =
    useContext(SharedContext)!;
  const scrollRef = useAnimatedRef();
  // Where this page stands as far as is known: set by its scroll events and, ahead of them, by
  // `align`.
  const offset = useSharedValue(0);

  const scrollHandler = useAnimatedScrollHandler(({ contentOffset }) => {
    offset.value = contentOffset.y;
    // Followers are scrolled by `align` and get scroll events of their own; without this check
    // those events would overwrite the offset they are following.
    if (leader.value === index) leaderOffset.value = contentOffset.y;
  });

  // A page that draws its list anew begins at the top, wherever the header stands.
  const startAnew = useEventCallback(() => {
    // A new scroller stands at 0 while `offset` may still hold the place of the one before.
    // Without the reset, `align` could find the target already reached and leave the page at the
    // top.
    scheduleOnUI(() => {
      'worklet';
      offset.value = 0;
      align(scrollRef, offset, leaderOffset.value, header.value);
    });
  });
  // The callback uses neither `headerOffset` nor `isMoving`; they are there so that the reaction
  // also depends on the leader's offset, the header height and the pager's position. `before` is
  // null on the first run, so a page that starts as the leader publishes nothing, and one that
  // takes over publishes its own offset.
  useAnimatedReaction(
    () => ({
      isLeading: leader.value === index,
      headerOffset: Math.min(leaderOffset.value, header.value),
      // A list that still rolled when its tab was left is caught up with before it shows again.
      isMoving: position.value !== Math.round(position.value),
    }),
    ({ isLeading }, before) => {
      if (!isLeading) align(scrollRef, offset, leaderOffset.value, header.value);
      else if (before?.isLeading === false) leaderOffset.value = offset.value;
    },
    [index],
  );

  // The target equals the header height, the offset at which the tab bar reaches the top. It is
  // read when the scroll runs, so a header measured later needs no new registration. A changed
  // index removes the old entry first.
  useEffect(
    () =>
      registerPage(index, () =>
        scheduleOnUI((isAnimated: boolean) => {
          'worklet';
          scrollTo(scrollRef, 0, header.value, isAnimated);
        }, !isMotionReduced()),
      ),
    [registerPage, index, scrollRef, header],
  );

  const place = { position, index, routes, layoutWidth: layout.width };
  const barHeight = hasTabBar ? DefaultTabBarHeight : 0;
  // The minimum height leaves a short page just enough room: with a layout of 700 and a header of
  // 200 the content is at least 900 high, so it can scroll by 200 and bring the bar to the top.
  return renderScene(
    { route, index, viewState, layout },
    {
      scrollRef,
      scrollHandler,
      renderHeader: () => (
        <StandingStill {...place}>
          <Header onMeasure={measureHeader} onStart={startAnew} />
        </StandingStill>
      ),
      renderTabBar: () => hasTabBar && <TavoCollapsibleTabBar {...place} jumpToIndex={jumpTo} />,
      contentContainerStyle: { minHeight: layout.height + headerHeight },
      scrollContentInsetTop: headerHeight + barHeight,
    },
  );
}

/** The header stands where the page on display has it; further down each page keeps its own place. */
// oxlint-disable-next-line typescript/no-explicit-any -- lists and scroll views alike
function align(scrollRef: AnimatedRef<any>, offset: SharedValue<number>, leaderOffset: number, header: number): void {
  'worklet';
  // With a header of 200 and the leader at 120, a follower goes to 120. Once the leader is at 900,
  // a follower at 120 goes to 200, where its header is just out of sight, and one at 650 stays. A
  // leader pulled below 0 counts as 0.
  const target = leaderOffset < header ? Math.max(0, leaderOffset) : Math.max(header, offset.value);
  // Differences under one point aren't worth a scroll. Without a mounted scroller `offset` stays
  // untouched too, so a later run still sees the difference and tries again.
  if (Math.abs(target - offset.value) < 1 || !scrollRef()) return;
  offset.value = target;
  scrollTo(scrollRef, 0, target, false);
}
