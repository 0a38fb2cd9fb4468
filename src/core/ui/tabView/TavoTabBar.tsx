/*
 * Draws a row of tabs that can scroll sideways when they don't share the bar equally. Each item
 * lays itself out, reports its width by key, and gets a final width back once the bar's own width
 * is known too; until then the row is laid out but transparent. Two inputs drive the look: the
 * shared `position` fades labels and lines along with the finger without a render, while `index`
 * sets the selected state and scrolls the active tab into view.
 */
import { memo, useEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, Platform, type ScrollViewInstance, StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useEventCallback } from '@/core/util/hooks';
import { writeOutCode } from '@/core/util/text';
import { isMotionReduced } from '../animations/motion';
import { CoreScrollView } from '../CoreScrollView';
import { CoreText } from '../CoreText';
import { CoreRow, CoreView, fillParent } from '../CoreView';
import { LegacyText } from '../legacy/LegacyText';
import type { ColorName } from '../palettes';
import { usePressThroughGuard } from '../pressThroughGuard';
import { HorizontalSeparator } from '../separators';
import { TavoCircle } from '../TavoCircle';
import { useColors } from '../theme';
import type { TabRoute } from './Pager';
import { type TabWidthMode, getTabWidths } from './tabWidths';

export const DefaultTabBarHeight = 50;
/** @public */
export const DefaultTabBarItemHeight = 50;
/**
 * Part of each label's measured width, and also the space at both ends of the bar when the tabs
 * are equal. `room` and the short line count on the same value.
 */
export const TabBarItemHorizontalPadding = 20;

export type TabBarRoute = TabRoute & {
  tabEmoji?: string;
  /** Follows the label: how many there are. */
  tabCount?: string;
};
type TabBadge = { color: ColorName; /** What it means, for whom a dot says nothing. */ label?: string };
/**
 * By route key. A tab without an entry has no dot.
 */
export type TabBadges = Readonly<Record<string, TabBadge | undefined>>;

/**
 * Half of it goes as a negative margin to either side of the label, so a tab 90 wide still offers
 * its label 1090 to lay out in.
 */
const LONGEST_LABEL = 1000;

/** How much a tab is the chosen one, from 0 to 1, while the scenes move. */
export function getTabSelection(position: number, index: number): number {
  'worklet';
  // At position 1.25 tab 1 gets 0.75, tab 2 gets 0.25 and tab 3, being 1.75 away, is held at 0
  // instead of going negative.
  return Math.max(0, 1 - Math.abs(position - index));
}

const TabBarEmoji = ({ emoji }: { emoji: string }) => (
  <LegacyText postProcessing="none" type="content-medium" lineHeight={20} color="text1" weight={350} marginRight={7} bottom={-1}>
    {emoji}
  </LegacyText>
);

type ItemProps = {
  route: TabBarRoute;
  index: number;
  isActive: boolean;
  position: SharedValue<number>;
  height: number;
  /** Absent until all are measured. */
  width?: number;
  fontSize: number;
  /** As long as the label, or as the whole tab. */
  isLineShort: boolean;
  lineColor: ColorName;
  badge?: TabBadge;
  onPress: (index: number) => void;
  /**
   * The width includes the padding on both sides of the label.
   */
  onMeasure: (key: string, width: number) => void;
};

/**
 * The label is drawn twice, one copy over the other, in the two colours. The lower copy gives the
 * size; the upper one fills it and is hidden from screen readers, or the label would be read
 * twice.
 */
export const TavoTabBarItem = memo(function TavoTabBarItem({
  route: { key, tabLocalizationKey, tabEmoji, tabCount },
  index,
  isActive,
  position,
  height,
  width,
  fontSize,
  isLineShort,
  lineColor,
  badge,
  onPress,
  onMeasure,
}: ItemProps) {
  const colors = useColors();
  const translate = useTranslate();
  // The two opacities add up to 1, so one copy fades in as the other fades out. The line under the
  // tab shares this one.
  const chosen = useAnimatedStyle(() => ({ opacity: getTabSelection(position.value, index) }));
  const unchosen = useAnimatedStyle(() => ({ opacity: 1 - getTabSelection(position.value, index) }));
  // Without a translation the key is written out instead. An absent count is filtered away so that
  // no space trails, but "0" is a non-empty string and stays: "Replies" with "3" becomes "Replies
  // 3".
  const label = [translate([tabLocalizationKey]) ?? writeOutCode(key), tabCount].filter(Boolean).join(' ');
  const text = { fontSize, weight: 500, lineHeight: 'compact', numberOfLines: 1, selectable: false } as const;
  // The inset equals the label's padding: in a tab 100 wide the short line runs from 20 to 80, the
  // long one from 0 to 100.
  const lineInset = isLineShort ? TabBarItemHorizontalPadding : 0;
  const press = () => onPress(index);
  return (
    <CoreView
      ref={usePressThroughGuard(press)}
      role="tab"
      aria-selected={isActive}
      aria-label={badge?.label ? `${label}, ${badge.label}` : label}
      width={width}
      height={height}
      alignItems="center"
      justifyContent="center"
      pressDebounceDuration={0}
      onPress={press}
      testID={`tab-${key}`}
    >
      <CoreRow
        paddingHorizontal={TabBarItemHorizontalPadding}
        // A label that has grown is measured whole, though its tab is still as wide as before.
        marginHorizontal={-LONGEST_LABEL / 2}
        onLayout={({ nativeEvent }) => onMeasure(key, nativeEvent.layout.width)}
      >
        {tabEmoji && <TabBarEmoji emoji={tabEmoji} />}
        <CoreView>
          <Animated.View style={unchosen}>
            <CoreText.Master {...text} color="text2">
              {label}
            </CoreText.Master>
          </Animated.View>
          <Animated.View aria-hidden style={[fillParent, chosen]}>
            <CoreText.Master {...text} color="text1">
              {label}
            </CoreText.Master>
          </Animated.View>
        </CoreView>
        {badge && (
          <CoreView position="absolute" top={0} right={TabBarItemHorizontalPadding - 11}>
            <TavoCircle filled size={8} color={badge.color} />
          </CoreView>
        )}
      </CoreRow>
      <Animated.View
        pointerEvents="none"
        style={[styles.line, { left: lineInset, right: lineInset, backgroundColor: colors[lineColor] }, chosen]}
      />
    </CoreView>
  );
});

type Props = {
  variant?: 'default';
  routes: readonly TabBarRoute[];
  /** The fractional index of the scene on display. */
  position: SharedValue<number>;
  index: number;
  height?: number;
  jumpTo: (index: number) => void;
  /** "equal" shares the bar among the tabs, "auto" makes each as wide as its label; by itself it is equal where all labels fit. */
  tabBarMode?: TabWidthMode;
  /**
   * Passing this at all, even empty, turns the line from the brand colour to that of the text.
   */
  badgesByTab?: TabBadges;
  hasSeparator?: boolean;
};

export function TavoTabBar({
  routes,
  position,
  index,
  height = DefaultTabBarHeight,
  jumpTo,
  tabBarMode,
  badgesByTab,
  hasSeparator = true,
}: Props) {
  const scrollView = useRef<ScrollViewInstance>(null);
  // Zero stands for not laid out yet; no widths are worked out before that changes.
  const [barWidth, setBarWidth] = useState(0);
  // Kept by key and not by index, so a width stays with its tab when the routes change order.
  const [measured, setMeasured] = useState<Readonly<Record<string, number>>>({});
  // Several tabs may report in one go, so each update builds on the one before. A width already
  // known returns the same object, which spares a render when tabs are laid out again at their
  // final width.
  const measure = useEventCallback((key: string, width: number) =>
    setMeasured((before) => (before[key] === width ? before : { ...before, [key]: width })),
  );
  const press = useEventCallback(jumpTo);

  // A bar 390 wide leaves 350 for the tabs.
  const room = barWidth - 2 * TabBarItemHorizontalPadding;
  const tabs = barWidth > 0 ? getTabWidths(routes, measured, room, tabBarMode) : undefined;
  const isEqual = tabs?.mode === 'equal';

  // The active tab stays in view, with a part of its neighbours.
  const widths = tabs?.widthsByKey;
  // Centres the active tab. In a bar 300 wide with tabs of 100, 120 and 140, the third starts at
  // 220 and x is 220 - (300 - 140) / 2 = 140. For the first it would be -100, hence the floor of
  // 0. Equal tabs need no scrolling, and an index without a route is left alone.
  useEffect(() => {
    const active = routes[index];
    if (!widths || isEqual || !active) return;
    const start = routes.slice(0, index).reduce((sum, { key }) => sum + widths[key]!, 0);
    const x = Math.max(0, start - (barWidth - widths[active.key]!) / 2);
    scrollView.current?.scrollTo({ x, animated: !isMotionReduced() });
  }, [widths, isEqual, routes, index, barWidth]);

  return (
    <CoreView
      height={height}
      backgroundColor="mainBackground"
      onLayout={({ nativeEvent }: LayoutChangeEvent) => setBarWidth(nativeEvent.layout.width)}
    >
      {hasSeparator && <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />}
      <CoreScrollView
        ref={scrollView}
        horizontal
        // In a browser a finger on what may not scroll couldn't scroll the page either.
        scrollEnabled={Platform.OS === 'web' || !isEqual}
        role="tablist"
        {...arrowKeys(jumpTo)}
        contentContainerStyle={isEqual && { paddingHorizontal: TabBarItemHorizontalPadding }}
        style={!tabs && styles.unmeasured}
      >
        {routes.map((route, at) => (
          <TavoTabBarItem
            key={route.key}
            route={route}
            index={at}
            isActive={at === index}
            position={position}
            height={height}
            width={widths?.[route.key]}
            fontSize={routes.length > 3 ? 15 : 17}
            isLineShort={!isEqual}
            lineColor={badgesByTab ? 'text1' : 'brand'}
            badge={badgesByTab?.[route.key]}
            onPress={press}
            onMeasure={measure}
          />
        ))}
      </CoreScrollView>
    </CoreView>
  );
}

/** With a tab in focus, they lead to the next one, as everywhere in a browser. */
const arrowKeys = (jumpTo: (index: number) => void): object =>
  Platform.OS === 'web'
    ? {
        onKeyDown({ key, target }: { key: string; target: HTMLElement }) {
          // At either end there is no sibling, so focus stays put and doesn't wrap around.
          const next = key === 'ArrowRight' ? target.nextElementSibling : key === 'ArrowLeft' ? target.previousElementSibling : null;
          if (!(next instanceof HTMLElement)) return;
          next.focus();
          // The place among the siblings is taken for the route's index, so the scroller's content
          // may hold nothing but the tabs, in the order of `routes`.
          jumpTo([...next.parentElement!.children].indexOf(next));
        },
      }
    : {};

/**
 * The unmeasured row is transparent rather than left out, because only what is laid out can report
 * its width.
 */
const styles = StyleSheet.create({
  line: { position: 'absolute', bottom: 0, height: 2, borderRadius: 1 },
  unmeasured: { opacity: 0 },
});
