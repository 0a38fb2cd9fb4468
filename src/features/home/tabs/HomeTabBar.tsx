/*
 * Draws the bar of watchlist tabs with round buttons at its end, and the skeleton that stands in
 * for it until the lists are loaded. The container at the bottom picks between an empty strip, the
 * skeleton and the bar. The bar measures itself during layout: places of the tabs and the width of
 * the scroll view go into refs, from which the selected tab is scrolled to the middle. The widths
 * of the bar and of its content are state, because they decide whether the button for all lists is
 * rendered.
 */
import { useEffect, useRef, useState } from 'react';
import type { LayoutRectangle, ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { useWindowSupportsTabletLayout } from '@/core/layout/windowMetrics';
import { isMotionReduced } from '@/core/ui/animations/motion';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { EdgeFade } from '@/core/ui/EdgeFade';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import type { PressAction } from '@/core/ui/pressAction';
import { repeat } from '@/core/ui/repeat';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { useGetWatchlists } from '@/features/watchlists/useGetWatchlists';
import { openCreateWatchlistFlyout } from '@/features/watchlists/watchlistActions';
import { selectWatchlistContextMenu } from '@/features/watchlists/watchlistFlyouts';
import { useAreWatchlistsLoaded } from '@/features/watchlists/watchlistsStore';
import {
  HomeTabBarHeight,
  HomeTabBarItemPaddingHorizontal,
  HomeTabBarItemsGap,
  HomeTabBarPaddingHorizontal,
} from '@/store/customer/homeLayouts';
import { openEditHomeScreen } from '../edit/openEditHomeScreen';
import { homeTabContextMenu } from './homeTabContextMenu';
import { type HomeTab, useHomeTabs } from './useHomeTabs';

/**
 * Height of a tab and both sides of a round button. The overflow test in HomeTabBar counts with it
 * too, so a change here moves the point where the button for all lists appears.
 */
const BUTTON_SIZE = 40;

type TabProps = { tab: HomeTab; isSelected: boolean; onPress: () => void; onLayout: (place: LayoutRectangle) => void };

function Tab({ tab, isSelected, onPress, onLayout }: TabProps) {
  // One opener serves both long press and context menu, so touch and mouse reach the same menu.
  const menu = homeTabContextMenu.useOpen(() => ({ tab }));
  return (
    <CoreView
      role="tab"
      aria-selected={isSelected}
      height={BUTTON_SIZE}
      borderRadius={BUTTON_SIZE / 2}
      paddingHorizontal={HomeTabBarItemPaddingHorizontal}
      justifyContent="center"
      backgroundColor={isSelected ? 'highlightBrand' : undefined}
      onPress={onPress}
      onLongPress={menu}
      onContextMenu={menu}
      onLayout={({ nativeEvent }) => onLayout(nativeEvent.layout)}
      testID={`home-tab-${tab.watchlistId}`}
    >
      <CoreText.DescriptionRegular
        plain
        selectable={false}
        lineHeight="compact"
        maxFontSizeMultiplier={MostFontScaleInBars}
        color={isSelected ? 'brand' : 'text2'}
      >
        {tab.text}
      </CoreText.DescriptionRegular>
    </CoreView>
  );
}

/**
 * Hooks called in the middle of the props are fine here, as they run on each render in the same
 * order. That ends once one of them stands behind a condition.
 */
const CreateWatchlistButton = () => (
  <RoundButton
    icon="plus-size-small-outline-yes-platform-mobile"
    iconSize={18}
    label={useTranslate()('watchlist.create')}
    onPress={() => openCreateWatchlistFlyout({ shouldAvoidKeyboard: true, type: 'new' })}
    testID="create-watchlist"
  />
);

/** All lists under each other, for those who have more than fit beside each other. */
const SelectWatchlistButton = () => (
  <RoundButton
    icon="direction-direction-down-thickness-default"
    iconSize={18}
    label={useTranslate()('watchlist.lists')}
    onPress={selectWatchlistContextMenu.useOpen()}
    testID="select-watchlist"
  />
);

const EditHomeButton = () => (
  <RoundButton
    icon="edit-size-default"
    iconSize={16}
    label={useTranslate()('home.edit.title')}
    onPress={openEditHomeScreen}
    testID="edit-home"
  />
);

type RoundButtonProps = { icon: string; iconSize: number; label: string; onPress: PressAction; testID: string };

/**
 * The label is what names the button to a screen reader, since only an icon is drawn. With a
 * hitSlop of 0 the touch area ends at the 40 by 40 square and doesn't reach into the neighbouring
 * button.
 */
const RoundButton = ({ icon, iconSize, label, onPress, testID }: RoundButtonProps) => (
  <CoreButton.Icon
    icon={icon}
    iconSize={iconSize}
    width={BUTTON_SIZE}
    height={BUTTON_SIZE}
    backgroundColor="highlightNeutral"
    aria-label={label}
    hitSlop={0}
    onPress={onPress}
    testID={testID}
  />
);

/**
 * The overflow test in HomeTabBar allows 10 beside the 40 of each permanent button. A wider gap or
 * a third permanent button has to be carried over to that sum.
 */
export const HomeScreenTabBarFooter = ({ hasHiddenTabs }: { hasHiddenTabs: boolean }) => (
  <CoreRow justifyContent="flex-end" gap={10} paddingLeft={5}>
    {hasHiddenTabs && <SelectWatchlistButton />}
    <CreateWatchlistButton />
    <EditHomeButton />
  </CoreRow>
);

/** One tab a list, and at the end what makes and arranges them. */
function HomeTabBar() {
  const translate = useTranslate();
  const { tabs, selectedTabIndex, jumpTo } = useHomeTabs();
  const scrollView = useRef<ScrollViewInstance>(null);
  // A ref, since a new width has to move the scroll position but needs no render. 0 means that
  // there was no layout yet.
  const width = useRef(0);
  // Infinity until the first layout, so that no tab counts as hidden before the bar is measured.
  const [barWidth, setBarWidth] = useState(Infinity);
  // Width of the scrolled content with its paddings. The test below takes the two permanent
  // buttons off the bar, 2 * (40 + 10) = 100: in a bar of 700, content of 650 exceeds 600 and
  // brings the third button, content of 600 doesn't. The third button isn't part of the sum, so
  // its own coming can't change the answer back and forth.
  const [tabsWidth, setTabsWidth] = useState(0);
  // Phones have no room for one more button; there a swipe does it.
  const hasHiddenTabs = useWindowSupportsTabletLayout() && tabsWidth > barWidth - 2 * (BUTTON_SIZE + 10);
  // Keyed by list and not by index, so a place stays with its tab when the order changes. An entry
  // left by a removed list isn't looked up, since selectedId is taken from the current tabs.
  const places = useRef(new Map<number, LayoutRectangle>()).current;
  const selectedId = selectedTabIndex === null ? undefined : tabs[selectedTabIndex]?.watchlistId;

  // Does nothing until both the selected tab and the scroll view have been laid out. Their layout
  // events may come in either order, so each of them calls this again, and the later one succeeds.
  const showSelected = (animated: boolean) => {
    const place = selectedId !== undefined && places.get(selectedId);
    if (place && width.current) {
      // Puts the middle of the tab in the middle of the view: a tab at 300, 80 wide, in a view of
      // 360 gives 300 - (360 - 80) / 2 = 160. A tab at 16 would give -124, which is raised to 0.
      scrollView.current?.scrollTo({
        x: Math.max(0, place.x - (width.current - place.width) / 2),
        animated: animated && !isMotionReduced(),
      });
    }
  };
  // oxlint-disable-next-line react/exhaustive-deps -- only another selection scrolls
  useEffect(() => showSelected(true), [selectedId]);

  // The whole row is measured for barWidth and not the scroll view, because the scroll view
  // shrinks when the footer gets another button.
  return (
    <CoreRow
      height={HomeTabBarHeight}
      paddingRight={HomeTabBarPaddingHorizontal}
      onLayout={({ nativeEvent }) => setBarWidth(nativeEvent.layout.width)}
    >
      <CoreView flex={1}>
        <CoreScrollView
          ref={scrollView}
          horizontal
          role="tablist"
          aria-label={translate('home.tabs')}
          contentContainerStyle={{
            gap: HomeTabBarItemsGap,
            paddingLeft: HomeTabBarPaddingHorizontal,
            paddingRight: HomeTabBarPaddingHorizontal,
          }}
          onContentSizeChange={setTabsWidth}
          onLayout={({ nativeEvent }) => {
            width.current = nativeEvent.layout.width;
            // Needs the width stored just before. After a rotation or resize the selected tab is
            // centred again, without animation, as nobody has chosen anything.
            showSelected(false);
          }}
        >
          {tabs.map((tab) => (
            <Tab
              key={tab.watchlistId}
              tab={tab}
              isSelected={tab.watchlistId === selectedId}
              onPress={() => jumpTo(tab)}
              onLayout={(place) => {
                places.set(tab.watchlistId, place);
                // A new tab gets its place only after the effect for the selection has run, and a
                // longer name or a new order moves it later. Other tabs just store their place, or
                // each layout would scroll.
                if (tab.watchlistId === selectedId) showSelected(false);
              }}
            />
          ))}
        </CoreScrollView>
        <EdgeFade color="mainBackground" towards="right" width={HomeTabBarPaddingHorizontal} right={0} top={0} bottom={0} />
      </CoreView>
      <HomeScreenTabBarFooter hasHiddenTabs={hasHiddenTabs} />
    </CoreRow>
  );
}

/**
 * The width also tells how many are needed: with a gap of 8, a container of 392 gives 392 / 74,
 * about 5.3. The row hides what sticks out.
 */
const Bone = { width: 66, height: 25 };

/** As many as it takes to fill the width. */
export const SkeletonWatchlistsTabView = () => (
  <Skeleton.Row height={HomeTabBarHeight} marginLeft={HomeTabBarPaddingHorizontal} gap={HomeTabBarItemsGap} overflow="hidden">
    {repeat(useContainerDimensions().width / (Bone.width + HomeTabBarItemsGap), <Skeleton.Wurst {...Bone} />)}
  </Skeleton.Row>
);

/**
 * The fade has the same measures as the one in HomeTabBar, so the right edge looks alike before
 * and after the lists arrive.
 */
export function HomeScreenStandaloneTabBarSkeletons() {
  return (
    <CoreView flex={1} backgroundColor="mainBackground" overflow="hidden">
      <SkeletonWatchlistsTabView />
      <EdgeFade color="mainBackground" towards="right" width={HomeTabBarPaddingHorizontal} right={0} top={0} bottom={0} />
    </CoreView>
  );
}

/**
 * An error is looked at before areLoaded, so it replaces the tabs even if lists are there. The
 * empty strip keeps the height of the bar, and what stands below doesn't jump; the separator goes
 * as well.
 */
export function HomeScreenStandaloneTabBarContainer({ showSeparator }: { showSeparator: boolean }) {
  const { error } = useGetWatchlists();
  const areLoaded = useAreWatchlistsLoaded();
  // What stands below says so, and asks again.
  if (error) return <CoreView height={HomeTabBarHeight} />;
  return (
    <CoreView>
      <CoreAnimations.FadeInOut condition={areLoaded} FalseComponent={HomeScreenStandaloneTabBarSkeletons} height={HomeTabBarHeight}>
        <HomeTabBar />
      </CoreAnimations.FadeInOut>
      {showSeparator && <HorizontalSeparator />}
    </CoreView>
  );
}
