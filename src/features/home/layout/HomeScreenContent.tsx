/*
 * Chooses what home draws. The layout id picks between the ordinary list and the charts, and
 * within the ordinary one a detached screen, the web bundle and the rest each get their own list.
 * A router is rendered alongside and moves home to the layout the customer has chosen.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useIsDetached, useLayoutId } from '@/core/layout/layoutContexts';
import { buildLayoutId } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { useMeasureFocusedTimeEffect } from '@/core/layout/screenFocus';
import { HomeScreenAdvancedLayoutId, HomeScreenId, HomeScreenStandardLayoutId } from '@/store/customer/homeLayouts';
import { HomeScreenInteractiveList } from '../simple/HomeScreenInteractiveList';
import { HomeScreenInitialModeRouter } from './HomeScreenInitialModeRouter';

/**
 * Loaded lazily, so that platforms and layouts which don't draw these don't pay for them up front.
 */
const HomeScreenDetachedContent = lazy(() =>
  import('../simple/HomeScreenDetachedContent').then((module) => module.HomeScreenDetachedContent),
);
const HomeScreenWebMobileList = lazy(() => import('../simple/HomeScreenDetachedContent').then((module) => module.HomeScreenWebMobileList));
const AdvancedHomeCharts = lazy(() => import('../advanced/AdvancedHomeCharts').then((module) => module.AdvancedHomeCharts));

export function HomeScreenContent() {
  // Stands before the early return, so that the time is measured for each variant and the hook
  // order stays the same.
  useMeasureFocusedTimeEffect((timeSpentInSeconds) => AmplitudeLogger.logEvent('home-screen-unfocused', { timeSpentInSeconds }), []);
  if (useIsDetached()) return <HomeScreenDetachedContent />;
  return __WEB_BUNDLE__ ? <HomeScreenWebMobileList /> : <HomeScreenInteractiveList />;
}

/**
 * Keyed by the full layout id, built from screen and layout, because that is the form useLayoutId
 * is compared with.
 */
const contents = {
  [buildLayoutId(HomeScreenId, HomeScreenStandardLayoutId)]: HomeScreenContent,
  [buildLayoutId(HomeScreenId, HomeScreenAdvancedLayoutId)]: AdvancedHomeCharts,
};

export function HomeLayoutScreenContent() {
  // The default layout has no entry, so nothing but the router is drawn there until it has
  // switched home to one of the two that do.
  const Content = contents[useLayoutId() ?? ''];
  return (
    <>
      <HomeScreenInitialModeRouter />
      {Content && <Content />}
    </>
  );
}
