import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { useEventCallback } from '@/core/util/hooks';
import { openAdvancedChartTabWithTicker } from '@/features/charts/advancedChartTabs';
import { instrumentScreen } from '@/features/instruments/instrumentScreen';
import { homeAdvancedInstrumentColumn } from '../homeAdvancedInstrumentColumn';

/** One instrument is on display in the whole of the workplace: whoever picks it changes the chart and the column beside it. */
export function useOpenInAdvancedHome(sourceUI = 'home'): (ticker: string) => void {
  const open = useBoundScreenOpener(instrumentScreen.open);
  return useEventCallback((ticker: string) => {
    openAdvancedChartTabWithTicker(ticker);
    if (homeAdvancedInstrumentColumn.getIsCollapsed()) return;
    void open({ ticker, mode: 'trading', sourceUI }, { behaviour: 'reset', disableAnimation: true });
  });
}
