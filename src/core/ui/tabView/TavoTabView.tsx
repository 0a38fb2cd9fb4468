/*
 * Joins a `Pager` to a tab bar with badges, or to one the owner supplies, and passes most props
 * straight on. The owner holds the index. A press on the default bar goes through `slideTo` and is
 * reported on arrival; a custom bar calls `onIndexChange` directly, and the strip follows the new
 * index.
 */
import type { ComponentType } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import { biometricsAwareIsAppFocusedProvider } from '@/core/util/biometricPrompt';
import { Pager, type TabSceneLoaderProps, type TabSceneProps } from './Pager';
import type { TabWidthMode } from './tabWidths';
import { type TabBadges, type TabBarRoute, TavoTabBar } from './TavoTabBar';

/**
 * `jumpTo` reports to the owner at once, without waiting for a slide.
 */
export type TavoTabSceneProps<Route extends TabBarRoute> = TabSceneProps<Route> & { jumpTo: (index: number) => void };

export type TavoTabBarComponentProps<Route extends TabBarRoute = TabBarRoute> = {
  routes: readonly Route[];
  index: number;
  position: SharedValue<number>;
  jumpTo: (index: number) => void;
};

type Props<Route extends TabBarRoute> = {
  routes: readonly Route[];
  index: number;
  /** Also told of a press on the tab that is active already. */
  onIndexChange: (index: number) => void;
  SceneComponent: ComponentType<TavoTabSceneProps<Route>>;
  SceneLoaderComponent?: ComponentType<TabSceneLoaderProps<Route>>;
  tabBar?: 'default' | 'custom';
  TabBarComponent?: ComponentType<TavoTabBarComponentProps<Route>>;
  tabBarMode?: TabWidthMode;
  /**
   * Reaches the default bar only; a custom one has to get its badges elsewhere.
   */
  badgesByTab?: TabBadges;
  /** A scene is drawn once it comes as near to the active one as `lazyPreloadDistance`. */
  lazy?: boolean;
  lazyPreloadDistance?: number;
  swipeEnabled?: boolean;
  onSwipeStart?: () => void;
  onSwipeEnd?: () => void;
  testID?: string;
};

/** Scenes to swipe between, under tabs that may carry emoji and badges. */
export function TavoTabView<Route extends TabBarRoute>({
  tabBar = 'default',
  TabBarComponent,
  tabBarMode,
  badgesByTab,
  swipeEnabled,
  ...props
}: Props<Route>) {
  // Read from `props` so that the spread below still carries them to the pager. An absent
  // `swipeEnabled` leaves swiping on, by the pager's default.
  const { routes, index, onIndexChange } = props;
  return (
    <Pager
      {...props}
      isSwipeEnabled={swipeEnabled}
      isSceneFocused={biometricsAwareIsAppFocusedProvider}
      renderBar={(position, slideTo) =>
        tabBar === 'default' ? (
          <TavoTabBar {...{ routes, index, position, tabBarMode, badgesByTab }} jumpTo={slideTo} />
        ) : (
          TabBarComponent && <TabBarComponent {...{ routes, index, position }} jumpTo={onIndexChange} />
        )
      }
    />
  );
}
