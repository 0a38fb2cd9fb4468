import { useLayoutId } from '@/core/layout/layoutContexts';
import { getIsAutoRotateEnabled, useOnDeviceOrientationChange } from '@/core/layout/orientation';
import { useIsFocusedRef } from '@/core/layout/screenFocus';
import { getWindowDimensions } from '@/core/layout/windowMetrics';
import { getWindowSupportsTabletLayoutInAnyOrientation } from '@/core/layout/windowThresholds';
import type { InstrumentScreenParams } from '@/features/instrument-page/instrumentScreen';
import type { Instrument } from '@/features/instruments/instrument';
import { AdvancedChartsLayoutId, homeAdvancedModeChartsScreen } from './homeAdvancedModeChartsScreen';

/** Not while a pie is put together, nor beside the charts themselves. */
const shouldOpenAdvancedChartOnRotation = ({ mode, layoutId }: { mode: InstrumentScreenParams['mode']; layoutId: string | undefined }) =>
  mode === 'trading' && layoutId !== AdvancedChartsLayoutId;

/** A phone that is turned on its side while an instrument is on display shows the advanced chart. */
export function useAdvancedChartOnRotation(
  instrument: Pick<Instrument, 'ticker' | 'tradable'> | undefined,
  mode: InstrumentScreenParams['mode'],
): void {
  const layoutId = useLayoutId();
  const isFocused = useIsFocusedRef();
  useOnDeviceOrientationChange((orientation) => {
    if (orientation !== 'LANDSCAPE' || !instrument?.tradable || !isFocused.current || !getIsAutoRotateEnabled()) return;
    if (!shouldOpenAdvancedChartOnRotation({ mode, layoutId })) return;
    if (getWindowSupportsTabletLayoutInAnyOrientation(getWindowDimensions())) return;
    void homeAdvancedModeChartsScreen.open({ ticker: instrument.ticker }, { withLayout: 'default' });
  });
}
