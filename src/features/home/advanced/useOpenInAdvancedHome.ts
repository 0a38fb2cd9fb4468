import { openAdvancedChartTabWithTicker, useGetAdvancedChartTabs } from '@/features/charts/advancedChartTabs';

/** The instrument that the workplace shows: that of the chosen chart. */
export function useAdvancedHomeTicker(): string | undefined {
  const { data } = useGetAdvancedChartTabs({});
  return data?.tabs.find(({ id }) => id === data.selectedTabId)?.instruments[0]?.ticker;
}

/** Charts, list, table and the column beside them all follow. */
export const useOpenInAdvancedHome = (): ((ticker: string) => unknown) => openAdvancedChartTabWithTicker;
