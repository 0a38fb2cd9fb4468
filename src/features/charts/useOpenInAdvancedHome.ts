import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { useEventCallback } from '@/core/util/hooks';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { findChartedTicker, openAdvancedChartTabWithTicker, useGetAdvancedChartTabs } from './advancedChartTabs';

/** The instrument that the workplace shows: that of the chosen chart. */
export const useAdvancedHomeTicker = (): string | undefined => findChartedTicker(useGetAdvancedChartTabs({}).data);

/** Charts, list, table and the column beside them all follow. */
export function useOpenInAdvancedHome(): (ticker: string) => unknown {
  const current = useAdvancedHomeTicker();
  const open = useBoundScreenOpener(instrumentScreen.open);
  return useEventCallback((ticker: string) =>
    // A pie may lie over it.
    ticker === current
      ? open({ ticker, mode: 'trading', sourceUI: 'home' }, { behaviour: 'navigate' })
      : openAdvancedChartTabWithTicker(ticker),
  );
}
