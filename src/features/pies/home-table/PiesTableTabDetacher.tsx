import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import type { Pie } from '@/core/schemas/pies';
import { useValueDidUpdate } from '@/core/util/hooks';
import { findChartedTicker, useGetAdvancedChartTabs } from '@/features/charts/advancedChartTabs';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { pieScreen } from '../pieScreen';
import { getHasFetchedAllPies } from '../pieStore';

/** Once a pie has gone, the column beside the table shows the first that is left, or the chart's instrument. */
export function HomeAdvancedModePiesTableTabDetacher({ pies }: { pies: readonly Pie[] }): null {
  const openPie = useBoundScreenOpener(pieScreen.open);
  const openInstrument = useBoundScreenOpener(instrumentScreen.open);
  useValueDidUpdate(pies.length, (count, before = 0) => {
    // The pies of an account that was left haven't gone.
    if (count >= before || !getHasFetchedAllPies()) return;
    const [first] = pies;
    if (first) {
      const params = { pieId: first.id, sourceUI: 'home-advanced-mode-pies-table-row', shouldSelectInitialTab: true };
      return void openPie(params, { behaviour: 'navigate' });
    }
    const ticker = findChartedTicker(useGetAdvancedChartTabs.getData({}));
    if (!ticker) return;
    const params = { ticker, mode: 'trading', sourceUI: 'advanced-chart', shouldShowEnjoyingTheApp: false } as const;
    void openInstrument(params, { behaviour: 'reset' });
  });
  return null;
}
