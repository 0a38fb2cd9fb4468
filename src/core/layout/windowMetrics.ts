/*
 * Holds the window's size and safe-area insets in one store, read through a getter outside React
 * and through hooks within it. Changes of the window's size update just the dimensions; the stored
 * insets are a start value, used until the safe-area context supplies its own.
 */
import { useContext } from 'react';
import { type EdgeInsets, SafeAreaInsetsContext, initialWindowMetrics } from 'react-native-safe-area-context';
import { createAppStore } from '@/core/util/stores';
import { getWindowSize, listenToWindowSize } from '@/platform/windowSize';
import { type Size, getWindowSupportsTabletLayout, getWindowSupportsTabletLayoutInAnyOrientation } from './windowThresholds';

export type WindowMetrics = { dimensions: Size; safeAreaInsets: EdgeInsets };
type WindowMetricsStore = WindowMetrics & { setWindowMetrics: (metrics: Partial<WindowMetrics>) => void };

export const useWindowMetricsStore = createAppStore<WindowMetricsStore>('The window is the same for everyone', (set) => ({
  dimensions: getWindowSize(),
  safeAreaInsets: initialWindowMetrics?.insets ?? { top: 0, right: 0, bottom: 0, left: 0 },
  // Relies on `set` merging: a resize passes `dimensions` alone, and the insets must stay.
  setWindowMetrics: (metrics) => set(metrics),
}));

/** Called once at start-up. */
export function startFollowingWindow(): () => void {
  const follow = () => useWindowMetricsStore.getState().setWindowMetrics({ dimensions: getWindowSize() });
  // The store measured the window when it was created. Measuring again catches a change between
  // then and the start of listening.
  follow();
  return listenToWindowSize(follow);
}

/**
 * A snapshot for event handlers and other code outside rendering. A component that calls it isn't
 * rendered again on a resize, as it is with the hook below.
 */
export const getWindowDimensions = (): Size => useWindowMetricsStore.getState().dimensions;
export const useWindowDimensions = (): Size => useWindowMetricsStore((store) => store.dimensions);

/** They change when the device is turned. */
export function useWindowSafeAreaInsets(): EdgeInsets {
  // Read even when the context has insets, because hooks must run in the same order on every
  // render.
  const atStart = useWindowMetricsStore((store) => store.safeAreaInsets);
  return useContext(SafeAreaInsetsContext) ?? atStart;
}

export const useWindowSupportsTabletLayout = (): boolean =>
  useWindowMetricsStore(({ dimensions }) => getWindowSupportsTabletLayout(dimensions));
/** @public */
export const useWindowSupportsTabletLayoutInAnyOrientation = (): boolean =>
  useWindowMetricsStore(({ dimensions }) => getWindowSupportsTabletLayoutInAnyOrientation(dimensions));
