import { useLayoutEffect } from 'react';
import { useOnce } from '@/core/util/hooks';
import { openAdvancedChartTabIn, openAdvancedChartTabWithTicker, useGetAdvancedChartTabs } from '../advancedChartTabs';

/** Once, as soon as the tabs are known. */
export function useOpenAdvancedChartTabWithTicker(ticker: string): void {
  const initial = useOnce(ticker);
  useLayoutEffect(() => {
    if (useGetAdvancedChartTabs.getData({})) {
      void openAdvancedChartTabWithTicker(initial);
      return undefined;
    }
    const stop = useGetAdvancedChartTabs.onDataUpdated((data) => {
      stop();
      openAdvancedChartTabIn(data, initial);
    });
    return stop;
  }, [initial]);
}
