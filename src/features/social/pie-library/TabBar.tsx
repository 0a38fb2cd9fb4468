/*
 * Draws the library's tabs as a horizontally scrolling row and colours each one by how near the
 * displayed list is to it. The bar passes the shared animated position and the index setter on to
 * its items, adding to each its route, its index and whether it is selected. A press only reports
 * an index to the owner; the highlight then follows the position, while the text colour and the
 * accessibility state follow the active index.
 */
import Animated, { type SharedValue, interpolateColor, useAnimatedStyle } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useSignColor } from '@/core/ui/Avatar';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, fillParent } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import type { TabBarComponentProps } from '@/core/ui/tabView/TabView';
import type { TabBarRoute } from '@/core/ui/tabView/TavoTabBar';
import { useColors } from '@/core/ui/theme';

/** "restricted": a pie can only be chosen. */
export type SocialPieLibraryMode = 'restricted' | 'full';

const GAP = 5;
const PADDING = 20;

/** The library's lists. In the restricted mode tabs are as wide as their content, else they share the bar. */
export function TabBarComponent({
  mode,
  routes,
  activeRouteIndex,
  ...item
}: TabBarComponentProps<TabBarRoute> & { mode: SocialPieLibraryMode }) {
  // With large text the tabs keep the width of their content even in the full mode, and the bar
  // scrolls instead of squeezing the labels.
  const isSharing = !useIsTextLarge() && mode === 'full';
  // `flexGrow: 1` on the content lets it fill the bar when the tabs are narrower than it; without
  // that, sharing tabs would have no spare width to grow into.
  return (
    <CoreScrollView
      horizontal
      role="tablist"
      flexGrow={0}
      flexShrink={0}
      contentContainerStyle={{ flexGrow: 1, gap: GAP, paddingVertical: 10, paddingHorizontal: PADDING }}
      testID="social-pies-library-bar"
    >
      {routes.map((route, index) => (
        <TabBarItem key={route.key} {...{ ...item, route, index, isSharing }} isSelected={index === activeRouteIndex} />
      ))}
    </CoreScrollView>
  );
}

/**
 * What the bar works out for one tab, along with the two values it passes on from the tab view.
 */
type ItemProps = {
  route: TabBarRoute;
  index: number;
  isSharing: boolean;
  isSelected: boolean;
  /** The fractional index of the list on display. */
  position: SharedValue<number>;
  setActiveRouteIndex: (index: number) => void;
};

export function TabBarItem({ route, index, isSharing, isSelected, position, setActiveRouteIndex }: ItemProps) {
  const translate = useTranslate();
  const { transparent, highlightBrand } = useColors();
  // Full at the tab's own index and gone one whole tab away. At position 0.25 tab 0 has 1 - 0.25 =
  // 0.75, tab 1 has 1 - 0.75 = 0.25, and tab 2 would have -0.75, which `Math.max` raises to 0.
  const highlight = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(Math.max(0, 1 - Math.abs(position.value - index)), [0, 1], [transparent, highlightBrand]),
  }));
  // The highlight comes first among the children and fills the tab, so the emoji and the label are
  // drawn over it; `overflow` cuts it to the rounded corners. The emoji is hidden from screen
  // readers, which leaves the label to name the tab.
  return (
    <CoreRow
      role="tab"
      aria-selected={isSelected}
      justifyContent="center"
      gap={7}
      paddingHorizontal={isSharing ? 10 : 20}
      paddingVertical={10}
      borderRadius={10}
      overflow="hidden"
      noPressFeedback
      {...(isSharing && { flexGrow: 1, flexShrink: 1 })}
      onPress={() => setActiveRouteIndex(index)}
      testID={route.key}
    >
      <Animated.View style={[fillParent, highlight]} />
      <CoreText.DescriptionRegular plain numberOfLines={1} lineHeight="compact" color={useSignColor(route.tabEmoji)} aria-hidden>
        {route.tabEmoji}
      </CoreText.DescriptionRegular>
      <CoreText.DescriptionRegular numberOfLines={1} lineHeight="compact" flexShrink={1} color={isSelected ? 'brand' : 'text1'}>
        {translate([route.tabLocalizationKey])}
      </CoreText.DescriptionRegular>
    </CoreRow>
  );
}
