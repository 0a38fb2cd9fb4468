import { act, waitFor } from '@testing-library/react';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import { delay } from '@/core/util/time';
import { useGetAdvancedChartTabs } from '@/features/charts/advancedChartTabs';
import { instruments } from '@/features/instruments/registerInstruments';
import { renderInApp, setUpSession } from '@/store/testing';
import { fetchAllPies } from '../fetchPies';
import { PiesActions, getAllPies, resetPiesStore, useAllPiesSorted } from '../pieStore';
import { pies } from '../registerPies';
import { HomeAdvancedModePiesTableTabDetacher } from './PiesTableTabDetacher';

setUpSession({ features: [instruments, pies] });
const getScreens = () => getOpenScreens().map(({ screenId }) => screenId);
const Table = () => <HomeAdvancedModePiesTableTabDetacher pies={useAllPiesSorted()} />;

test('the chart’s instrument takes the place of the last pie, but not of an account that is left', async () => {
  await fetchAllPies(true);
  const tab = { id: 'chart', instruments: [{ ticker: 'WRLD_EQ', direction: 'buy' as const }] };
  await useGetAdvancedChartTabs.execute({});
  useGetAdvancedChartTabs.updateData({}, (state) => ({ ...state, selectedTabId: tab.id, tabs: [{ ...state.tabs[0]!, ...tab }] }));
  renderInApp(<Table />);
  act(resetPiesStore);
  await delay(500);
  expect(getScreens()).toEqual([]);
  await act(() => fetchAllPies(true));
  act(() => getAllPies().forEach(({ id }) => PiesActions.removePie(id)));
  await waitFor(() => expect(getScreens()).toEqual(['instrument']));
  closeLayers({ maxZIndex: 0 });
});
