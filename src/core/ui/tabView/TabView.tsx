/*
 * Puts tabs, tags or a bar of the owner's above a `Pager`, which lays out the scenes and moves
 * between them. The index stays with the owner: it goes in as `activeRouteIndex` and changes come
 * back through `onRouteIndexChange`. A press on a default tab slides the strip first and reports
 * the index on arrival. Tags and custom bars change the index at once, and the pager then moves
 * the strip after it.
 */
import { type ComponentType, useEffect, useMemo, useState } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useEventCallback } from '@/core/util/hooks';
import { CoreView } from '../CoreView';
import { TagsHorizontalList } from '../TagsHorizontalList';
import { Pager, type TabRoute, type TabSceneLoaderProps, type TabSceneProps } from './Pager';
import type { TabWidthMode } from './tabWidths';
import { DefaultTabBarHeight, TavoTabBar } from './TavoTabBar';

/** For who sizes what stands below the bar. */
export const TabItemHeight = { default: DefaultTabBarHeight, tags: 40 };

export type TabViewSceneProps<Route extends TabRoute> = TabSceneProps<Route> & { setActiveRouteIndex: (index: number) => void };

export type TabBarComponentProps<Route extends TabRoute = TabRoute> = {
  routes: readonly Route[];
  activeRouteIndex: number;
  position: SharedValue<number>;
  setActiveRouteIndex: (index: number) => void;
};

type Props<Route extends TabRoute> = {
  routes: readonly Route[];
  activeRouteIndex: number;
  onRouteIndexChange: (index: number) => void;
  RouteComponent: ComponentType<TabViewSceneProps<Route>>;
  RouteLoaderComponent?: ComponentType<TabSceneLoaderProps<Route>>;
  tabBar?: 'default' | 'tags' | 'custom';
  /**
   * Drawn only with `tabBar` set to "custom"; in that mode nothing stands above the scenes when it
   * is absent.
   */
  TabBarComponent?: ComponentType<TabBarComponentProps<Route>>;
  tabBarTagsStroke?: boolean;
  tabBarItemWidth?: TabWidthMode;
  tabBarBottomSeparator?: boolean;
  /** Scenes are drawn when they are first on display. */
  lazy?: boolean;
  disableSwiping?: boolean;
  testID?: string;
  /** Once the scene on display has been drawn. */
  onReadyForPresentation?: () => void;
};

/** Scenes to swipe between, under tabs, tags or a bar of the owner's. */
export function TabView<Route extends TabRoute>({
  routes,
  activeRouteIndex,
  onRouteIndexChange,
  RouteComponent,
  RouteLoaderComponent,
  tabBar = 'default',
  TabBarComponent,
  tabBarTagsStroke,
  tabBarItemWidth,
  tabBarBottomSeparator,
  lazy,
  disableSwiping = false,
  testID,
  onReadyForPresentation,
}: Props<Route>) {
  const translate = useTranslate();
  // The route's key serves as the tag's id, which is how a pressed tag finds its index again.
  const tags = useMemo(
    () =>
      routes.map(({ key, tabLocalizationKey }) => ({
        id: key,
        props: { text: translate([tabLocalizationKey]), stroke: tabBarTagsStroke },
      })),
    [routes, translate, tabBarTagsStroke],
  );
  // Runs after the first commit. The pager doesn't ask the active scene to defer, only the others.
  // The effect hangs on `present` alone, so a new `onReadyForPresentation` isn't meant to report a
  // second time.
  const present = useEventCallback(() => onReadyForPresentation?.());
  useEffect(present, [present]);

  return (
    <Pager
      isDeferred
      routes={routes}
      index={activeRouteIndex}
      onIndexChange={onRouteIndexChange}
      SceneComponent={RouteComponent}
      SceneLoaderComponent={RouteLoaderComponent}
      lazy={lazy}
      isSwipeEnabled={!disableSwiping}
      testID={testID}
      renderBar={(position, slideTo) => {
        // This bar gets the owner's setter and not `slideTo`, so `activeRouteIndex` changes before
        // the strip moves, while `position` follows the movement itself.
        if (tabBar === 'custom') {
          return (
            TabBarComponent && (
              <TabBarComponent
                routes={routes}
                activeRouteIndex={activeRouteIndex}
                position={position}
                setActiveRouteIndex={onRouteIndexChange}
              />
            )
          );
        }
        // The tags know only the selected key, not `position`: with `slideTo` the highlight would
        // wait until the scene had arrived. Pressing the third of three tags reports 2 right away,
        // and the pager animates from there.
        return tabBar === 'tags' ? (
          <CoreView marginBottom={20}>
            <TagsHorizontalList
              tags={tags}
              scrollToSelectedTag
              selectedTagId={routes[activeRouteIndex]?.key}
              onTagPress={({ id }) => onRouteIndexChange(routes.findIndex(({ key }) => key === id))}
            />
          </CoreView>
        ) : (
          <TavoTabBar
            routes={routes}
            index={activeRouteIndex}
            position={position}
            jumpTo={slideTo}
            tabBarMode={tabBarItemWidth}
            hasSeparator={tabBarBottomSeparator}
          />
        );
      }}
    />
  );
}

/** The active tab's index, from that of `initialKey` on. */
export function useTabViewActiveRouteIndex(routes: readonly { key: string }[], initialKey: string | undefined) {
  // `initialKey` counts on the first render only. A key that is missing or unknown makes
  // `findIndex` return -1, which becomes 0, the first tab.
  const [activeTabViewRouteIndex, setActiveTabViewRouteIndex] = useState(() =>
    Math.max(
      0,
      routes.findIndex(({ key }) => key === initialKey),
    ),
  );
  return { activeTabViewRouteIndex, setActiveTabViewRouteIndex };
}
