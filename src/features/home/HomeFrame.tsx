import { type ComponentType, type ReactNode, type Ref, createContext, useContext, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance } from 'react-native';
import Animated, { useAnimatedReaction, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useAppHeaderStore } from '@/core/layout/appHeader';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import {
  InlineFlyout,
  type InlineFlyoutHandle,
  InlineFlyoutHandleHeight,
  useInlineFlyoutContext,
} from '@/core/layout/flyouts/InlineFlyout';
import type { InlineFlyoutSide } from '@/core/layout/flyouts/inlineFlyoutState';
import { useIsFocused } from '@/core/layout/screenFocus';
import { useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { StatusNavBar } from '@/core/layout/StatusNavBar';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { ZelvioAppBackgroundGradientColor, ZelvioBackground } from '@/core/ui/components/ZelvioBackground';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { EdgeFade } from '@/core/ui/EdgeFade';
import { HorizontalSeparator } from '@/core/ui/separators';
import { SkeletonColorRoot } from '@/core/ui/Skeleton';
import { ThemeOverride } from '@/core/ui/theme';
import { useEventCallback } from '@/core/util/hooks';

const SEPARATOR_FADE = 400;
/** Scrolled that far, the widgets pass under the header. */
const SCROLL_OF_SEPARATOR = 15;
const EXPANDED_OFFSET = 15;
/** However much stands above it, the panel shows its tabs and two rows; the widgets scroll then. */
const LEAST_PANEL_HEIGHT = 200;

type Props = {
  /** Lies on the dark, above all that scrolls. `isValueCovered` once the amount below it can't be seen. */
  header: (state: { isValueCovered: boolean }) => ReactNode;
  widgets: (state: { isValueCovered: boolean }) => ReactNode;
  widgetsHeight: number;
  /** How far down the widgets the amount ends. */
  valueBottom: number;
  panel: ComponentType;
  onPanelStateChange?: (state: InlineFlyoutSide) => void;
  scrollViewRef?: Ref<ScrollViewInstance>;
};

const FollowPanelContext = createContext<(visibleHeight: number) => void>(() => {});

/** The simple home: widgets on the dark, and a panel that slides over them. It begins where they end. */
export function HomeFrame({ header, widgets, widgetsHeight, valueBottom, panel, onPanelStateChange, scrollViewRef }: Props) {
  const { height } = useContainerDimensions();
  const { top } = useContainerSafeAreaInsets();
  const ownHeaderHeight = useScreenHeaderHeight();
  const headerHeight = useAppHeaderStore((store) => store.isShown) ? 0 : ownHeaderHeight;
  const panelHeight = Math.max(LEAST_PANEL_HEIGHT, height - headerHeight - widgetsHeight - InlineFlyoutHandleHeight);

  const [isUnderHeader, setIsUnderHeader] = useState(false);
  const scrolled = useRef(0);
  const visiblePanelHeight = useRef(panelHeight);
  const [isValueCovered, setIsValueCovered] = useState(false);
  const follow = () => {
    const panelTop = height - visiblePanelHeight.current - InlineFlyoutHandleHeight - headerHeight;
    setIsValueCovered(Math.min(panelTop, valueBottom) <= scrolled.current + valueBottom / 2);
  };
  const followPanel = useEventCallback((visibleHeight: number) => {
    visiblePanelHeight.current = visibleHeight;
    follow();
  });
  const followScroll = ({ nativeEvent: { contentOffset } }: NativeSyntheticEvent<NativeScrollEvent>) => {
    scrolled.current = contentOffset.y;
    setIsUnderHeader(contentOffset.y > SCROLL_OF_SEPARATOR);
    follow();
  };
  const flyout = useRef<InlineFlyoutHandle>(null);
  const state = { isValueCovered };
  return (
    <CoreView flex={1} overflow="hidden">
      <StatusNavBar isFocused={useIsFocused()} statusBarStyle="light-content" debugID="home" />
      <ZelvioBackground />
      <OnDark>
        <CoreScrollView
          ref={scrollViewRef}
          marginTop={headerHeight}
          scrollIndicatorInsets={{ top }}
          indicatorStyle="white"
          contentContainerStyle={{ paddingBottom: panelHeight + top + InlineFlyoutHandleHeight }}
          onScroll={followScroll}
          scrollEventThrottle={16}
        >
          {/* The keyboard's focus isn't lost behind the panel. */}
          <CoreView onFocus={() => flyout.current?.collapse()}>{widgets(state)}</CoreView>
        </CoreScrollView>
        <HeaderSeparator isShown={isUnderHeader} headerHeight={headerHeight} />
        <CoreView position="absolute" top={0} left={0} right={0} zIndex={2}>
          {header(state)}
        </CoreView>
      </OnDark>
      <FollowPanelContext.Provider value={followPanel}>
        <PanelContext.Provider value={panel}>
          <InlineFlyout
            ref={flyout}
            content={Panel}
            minHeight={panelHeight}
            expandedHeightTopOffset={headerHeight + EXPANDED_OFFSET}
            onStateChangeAfterPanning={onPanelStateChange}
          />
        </PanelContext.Provider>
      </FollowPanelContext.Provider>
    </CoreView>
  );
}

/** The same dark beneath widgets that stand on top of a list. */
export const HomeBackdrop = ({ children }: { children: ReactNode }) => (
  <CoreView overflow="hidden" paddingBottom={5}>
    <ZelvioBackground />
    <OnDark>{children}</OnDark>
  </CoreView>
);

const OnDark = ({ children }: { children: ReactNode }) => (
  <ThemeOverride themeName="dark">
    <SkeletonColorRoot>{children}</SkeletonColorRoot>
  </ThemeOverride>
);

const PanelContext = createContext<ComponentType>(() => null);

function Panel() {
  const Content = useContext(PanelContext);
  const follow = useContext(FollowPanelContext);
  const panel = useInlineFlyoutContext();
  useAnimatedReaction(
    () => panel && Math.round(panel.visibleHeight.value / 10) * 10,
    (visibleHeight, before) => {
      if (visibleHeight !== undefined && visibleHeight !== before) scheduleOnRN(follow, visibleHeight);
    },
  );
  return <Content />;
}

/** Darkens what passes under the header. */
function HeaderSeparator({ isShown, headerHeight }: { isShown: boolean; headerHeight: number }) {
  const duration = getMotionDuration(SEPARATOR_FADE);
  const style = useAnimatedStyle(() => ({ opacity: withTiming(isShown ? 1 : 0, { duration }) }), [isShown, duration]);
  return (
    <Animated.View
      pointerEvents="none"
      style={[{ position: 'absolute', top: 0, left: 0, right: 0, height: headerHeight + 20, zIndex: 2 }, style]}
    >
      <EdgeFade color="black" colorOpacity={0.4} towards="top" top={0} bottom={0} left={0} right={0} />
      <CoreView position="absolute" top={headerHeight} left={0} right={0} opacity={0.2}>
        <HorizontalSeparator color={ZelvioAppBackgroundGradientColor} />
      </CoreView>
    </Animated.View>
  );
}
