import { getIsAutoRotateEnabled, useOnDeviceOrientationChange } from '@/core/layout/orientation';
import { useIsFocusedRef } from '@/core/layout/screenFocus';
import { getWindowDimensions } from '@/core/layout/windowMetrics';
import { getWindowSupportsTabletLayoutInAnyOrientation } from '@/core/layout/windowThresholds';
import type { Instrument } from '@/features/instruments/instrument';
import { homeAdvancedModeChartsScreen } from './homeAdvancedModeChartsScreen';

/** A phone that is turned on its side while an instrument is on display shows the advanced chart. */
export function useAdvancedChartOnRotation({ ticker, tradable }: Pick<Instrument, 'ticker' | 'tradable'>): void {
  const isFocused = useIsFocusedRef();
  useOnDeviceOrientationChange((orientation) => {
    if (orientation !== 'LANDSCAPE' || !tradable || !isFocused.current || !getIsAutoRotateEnabled()) return;
    if (getWindowSupportsTabletLayoutInAnyOrientation(getWindowDimensions())) return;
    void homeAdvancedModeChartsScreen.open({ ticker }, { withLayout: 'default' });
  });
}
