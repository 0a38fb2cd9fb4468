import { Dimensions } from 'react-native';
import { type EdgeInsets, initialWindowMetrics } from 'react-native-safe-area-context';
import { createAppStore } from '@/core/util/stores';
import type { Size } from './windowThresholds';

type WindowMetrics = { dimensions: Size; safeAreaInsets: EdgeInsets };
type WindowMetricsStore = WindowMetrics & { setWindowMetrics: (metrics: Partial<WindowMetrics>) => void };

const getSize = ({ width, height }: Size): Size => ({ width, height });

export const useWindowMetricsStore = createAppStore<WindowMetricsStore>('The window is the same for everyone', (set) => ({
  dimensions: getSize(Dimensions.get('window')),
  safeAreaInsets: initialWindowMetrics?.insets ?? { top: 0, right: 0, bottom: 0, left: 0 },
  setWindowMetrics: (metrics) => set(metrics),
}));

/** Called once at start-up. */
export function startFollowingWindow(): () => void {
  const { setWindowMetrics } = useWindowMetricsStore.getState();
  const subscription = Dimensions.addEventListener('change', ({ window }: { window: Size }) =>
    setWindowMetrics({ dimensions: getSize(window) }),
  );
  setWindowMetrics({ dimensions: getSize(Dimensions.get('window')) });
  return () => subscription.remove();
}

export const getWindowDimensions = (): Size => useWindowMetricsStore.getState().dimensions;
export const useWindowDimensions = (): Size => useWindowMetricsStore((store) => store.dimensions);
export const useWindowSafeAreaInsets = (): EdgeInsets => useWindowMetricsStore((store) => store.safeAreaInsets);
