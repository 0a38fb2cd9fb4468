/*
 * Draws the row of chart tabs, with buttons to add a tab, to fold the side columns and, in a
 * modal, to close it. The tabs and the selected id come from `useGetAdvancedChartTabs`; presses
 * call the functions that select, open and remove tabs, and the row draws what the hook then
 * returns. Layout events record where the tabs are and how wide the row is, and from these the
 * selected tab is scrolled to the middle.
 */
import { useEffect, useRef } from 'react';
import type { LayoutRectangle, ScrollViewInstance } from 'react-native';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CellController } from '@/core/layout/cellOverrides';
import { useContainerDimensions } from '@/core/layout/container';
import { homeAdvancedInstrumentColumn } from '@/core/layout/homeAdvancedInstrumentColumn';
import { useIsDetached, useIsInModal, useLayoutId, useLayoutRoute } from '@/core/layout/layoutContexts';
import { buildLayoutId } from '@/core/layout/layoutModel';
import { ScreenHeaderCloseButton } from '@/core/layout/ScreenHeader';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, type CoreViewProps } from '@/core/ui/CoreView';
import { EdgeFade } from '@/core/ui/EdgeFade';
import { Icon } from '@/core/ui/Icon';
import { repeat } from '@/core/ui/repeat';
import { Skeleton } from '@/core/ui/Skeleton';
import { appArch } from '@/core/util/appArch';
import { useEventCallback } from '@/core/util/hooks';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useHasInstruments } from '@/features/instruments/instrumentsStore';
import { searchScreen } from '@/features/search/searchScreen';
import { homeAdvancedWatchlistsColumn } from '@/features/watchlists/homeAdvancedWatchlistsColumn';
import { HomeScreenAdvancedLayoutId, HomeScreenId } from '@/store/customer/homeLayouts';
import {
  type AdvancedChartTab,
  openAdvancedChartTabWithTicker,
  removeAdvancedChartTab,
  removeAdvancedChartTabsToTheRight,
  removeAllOtherAdvancedChartTabs,
  selectAdvancedChartTab,
  useAdvancedChartTabName,
  useGetAdvancedChartTabs,
} from '../advancedChartTabs';
import { AdvancedChartsLayoutId, homeAdvancedModeChartsInstrumentColumn } from '../homeAdvancedModeChartsScreen';
import { CollapseSideColumnButton } from './CollapseSideColumnButton';
import { MultipleInstrumentAvatars } from './MultipleInstrumentAvatars';

/**
 * Given to the fade around both the tabs and their skeleton, so that what lies beneath doesn't
 * move when one replaces the other.
 */
export const AdvancedChartTabsHeight = 60;
const ITEM_HEIGHT = 40;
const ITEM_SKELETON_WIDTH = 124;
const GAP = 10;

export function AdvancedChartTabs() {
  const { data } = useGetAdvancedChartTabs({});
  const hasInstruments = useHasInstruments();
  // An empty list of tabs counts as not ready and keeps the skeleton, as does a list that comes
  // before the instruments.
  const isReady = hasInstruments && !!data && data.tabs.length > 0;
  const scrollView = useRef<ScrollViewInstance>(null);
  // The measurements live in refs: they are needed only for scrolling, and as state they would
  // render the row again for layout events.
  const width = useRef(0);
  const places = useRef(new Map<string, LayoutRectangle>());
  /** What is traded beneath the chart is named only there. */
  const showSelected = useEventCallback(() => {
    const place = places.current.get(data?.selectedTabId ?? '');
    // Brings the tab's middle to the row's middle. A tab 100 wide at 400, in a row 300 wide, gives
    // 400 - (300 - 100) / 2 = 300. The same tab at 0 gives -100, which is raised to 0. Until both
    // are measured nothing happens; the layout handlers below call again.
    if (place && width.current) scrollView.current?.scrollTo({ x: Math.max(0, place.x - (width.current - place.width) / 2) });
  });
  // Answers a change of selection among tabs already measured. A tab just added has no place yet;
  // its own `onLayout` does the scrolling.
  useEffect(showSelected, [showSelected, data?.selectedTabId]);
  return (
    <CoreAnimations.FadeInOut condition={isReady} FalseComponent={AdvancedChartTabsSkeleton} height={AdvancedChartTabsHeight}>
      <CoreRow flex={1} paddingHorizontal={GAP} gap={GAP}>
        <AdvancedChartTabsModalCloseButton />
        <SideColumnButton side="left" />
        <CoreScrollView
          ref={scrollView}
          horizontal
          role="tablist"
          flexShrink={1}
          contentContainerStyle={{ gap: GAP }}
          onLayout={({ nativeEvent }) => {
            // A row that gets wider or narrower has its middle elsewhere, so the selected tab is
            // brought back there.
            width.current = nativeEvent.layout.width;
            showSelected();
          }}
        >
          {data?.tabs.map((tab, index) => (
            <Tab
              key={tab.id}
              tab={tab}
              isSelected={tab.id === data.selectedTabId}
              count={data.tabs.length}
              isLast={index === data.tabs.length - 1}
              onLayout={({ nativeEvent }) => {
                // Places are kept for the other tabs too, since a tab selected later need not be
                // laid out again. Only the selected one scrolls here, or each tab laid out would
                // set the row moving.
                places.current.set(tab.id, nativeEvent.layout);
                if (tab.id === data.selectedTabId) showSelected();
              }}
            />
          ))}
        </CoreScrollView>
        <AddTabButton />
        <SideColumnButton side="right" />
      </CoreRow>
    </CoreAnimations.FadeInOut>
  );
}

/** Whoever listens may first have to turn the phone. */
function AdvancedChartTabsModalCloseButton() {
  const layerId = useLayoutRoute()?.place.layerId;
  // `useIsInModal` has to come first: behind `!layerId ||` it would be skipped in some renders,
  // which hooks don't allow. The `layerId` goes with the event so that a listener can tell which
  // modal is meant.
  if (!useIsInModal() || !layerId) return null;
  return <ScreenHeaderCloseButton onPress={() => appArch.emit('closeAdvancedChartModalScreen', { layerId })} />;
}

/**
 * The columns that can be folded, by layout and side. A layout or side without an entry gets no
 * button: the charts layout has just a right one.
 */
const columnsByLayoutId: Readonly<Record<string, { left?: CellController; right?: CellController }>> = {
  [AdvancedChartsLayoutId]: { right: homeAdvancedModeChartsInstrumentColumn },
  [buildLayoutId(HomeScreenId, HomeScreenAdvancedLayoutId)]: { left: homeAdvancedWatchlistsColumn, right: homeAdvancedInstrumentColumn },
};

/** Where a column stands on that side of the charts. */
function SideColumnButton({ side }: { side: 'left' | 'right' }) {
  const column = columnsByLayoutId[useLayoutId() ?? '']?.[side];
  // `useIsDetached` stands before `column` so that the hook also runs where there is no column.
  return useIsDetached() && column ? <CollapseSideColumnButton cellController={column} side={side} /> : null;
}

/**
 * Uses the plain `translate`, as it runs from a press, where no hook may be called.
 */
function openTabMenu({ id }: AdvancedChartTab, isLast: boolean): void {
  // The last tab has nothing to its right, so that entry becomes false and is filtered out.
  const actions = [
    { title: translate('advanced-chart.close-others'), run: () => removeAllOtherAdvancedChartTabs(id) },
    !isLast && { title: translate('advanced-chart.close-right'), run: () => removeAdvancedChartTabsToTheRight(id) },
  ].filter((action) => action !== false);
  // Cancel comes after the actions, so its index is their count. For the last tab that is one
  // action, with cancel at 1; `actions[1]` is undefined, and nothing runs.
  openActionSheet({
    options: { options: [...actions.map(({ title }) => title), translate('UIControls.cancel')], cancelButtonIndex: actions.length },
    callback: (index) => actions[index]?.run(),
  });
}

type TabProps = { tab: AdvancedChartTab; isSelected: boolean; count: number; isLast: boolean } & Pick<CoreViewProps, 'onLayout'>;

function Tab({ tab, isSelected, count, isLast, onLayout }: TabProps) {
  const translate = useTranslate();
  const name = useAdvancedChartTabName(tab);
  // The only tab left can't be closed from here: with a count of 1 it has neither menu nor cross.
  const canClose = count > 1;
  const openMenu = canClose ? () => openTabMenu(tab, isLast) : undefined;
  // The cross stands beside the part that selects, not within it, so pressing it closes the tab
  // without selecting it first.
  return (
    <CoreRow height={ITEM_HEIGHT} borderRadius={10} backgroundColor={isSelected ? 'highlightBrand' : 'altBackground'} onLayout={onLayout}>
      <CoreRow
        height={ITEM_HEIGHT}
        gap={8}
        paddingLeft={8}
        paddingRight={canClose ? 0 : 12}
        role="tab"
        aria-selected={isSelected}
        onPress={() => selectAdvancedChartTab(tab.id)}
        onLongPress={openMenu}
        onContextMenu={openMenu}
      >
        {tab.instruments.length > 1 ? (
          <MultipleInstrumentAvatars instruments={tab.instruments} />
        ) : (
          <InstrumentAvatar ticker={tab.instruments[0]?.ticker ?? ''} size={24} />
        )}
        <CoreText.DescriptionRegular plain lineHeight="compact" numberOfLines={1} maxWidth={160}>
          {name}
        </CoreText.DescriptionRegular>
      </CoreRow>
      {canClose && (
        <Icon
          name="close-small"
          size={12}
          containerSize={32}
          color={isSelected ? 'brand' : 'strongStroke'}
          aria-label={translate('advanced-chart.close-tab', { name })}
          onPress={() => removeAdvancedChartTab(tab.id)}
          testID="chart-close-button"
        />
      )}
    </CoreRow>
  );
}

export function AddTabButton() {
  const translate = useTranslate();
  const open = () =>
    searchScreen.open(
      {
        mode: 'select-instrument',
        sourceUI: 'home-advanced-mode-chart-context-menu',
        disableSelectViewOnlyInstrument: false,
        folderNavigationHistory: [],
        // The search goes away first, then the tab opens; `void` marks that nothing here waits for
        // it.
        onInstrumentPress(ticker) {
          searchScreen.closeAllModals();
          void openAdvancedChartTabWithTicker(ticker);
        },
      },
      { strategy: 'modal' },
    );
  return (
    <Icon
      name="plus-size-default-outline-no-platform-mobile"
      size={16}
      color="brand"
      containerSize={ITEM_HEIGHT}
      borderWidth={1}
      borderColor="stroke"
      aria-label={translate('advanced-chart.add-tab')}
      onPress={open}
      testID="add-tab-button"
    />
  );
}

function AdvancedChartTabsSkeleton() {
  // As many bones as the width takes: 402 gives 402 / (124 + 10) = 3. What sticks out is cut off
  // by `overflow`, with a fade at the edge. The close button is the real one, so a modal can be
  // left while the tabs are loading.
  const { width } = useContainerDimensions();
  return (
    <CoreRow flex={1} paddingHorizontal={GAP} gap={GAP}>
      <AdvancedChartTabsModalCloseButton />
      <Skeleton.Container flex={1} flexDirection="row" gap={GAP} overflow="hidden">
        {repeat(width / (ITEM_SKELETON_WIDTH + GAP), <Skeleton.Bone width={ITEM_SKELETON_WIDTH} height={ITEM_HEIGHT} />)}
        <EdgeFade color="mainBackground" towards="right" top={0} right={0} bottom={0} width={GAP} />
      </Skeleton.Container>
      <Skeleton.Container>
        <Skeleton.Bone width={ITEM_HEIGHT} height={ITEM_HEIGHT} borderRadius={ITEM_HEIGHT / 2} />
      </Skeleton.Container>
    </CoreRow>
  );
}
