/*
 * Checks how the parts of the advanced home act together: the two columns beside the charts, a pie
 * opened over them, the first instrument and the table of pending orders. The tests mostly drive
 * the stores and columns directly instead of pressing buttons, and wrap changes in act once
 * something is rendered. Steps within a test build on each other, so their order matters.
 */
import { act, renderHook, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { useAppHeaderStore } from '@/core/layout/appHeader';
import { homeAdvancedInstrumentColumn as instrument } from '@/core/layout/homeAdvancedInstrumentColumn';
import { equityPortfolioTab, homeTab } from '@/core/layout/mainTabs';
import { getOpenScreens } from '@/core/layout/places';
import { useWindowMetricsStore } from '@/core/layout/windowMetrics';
import { delay } from '@/core/util/time';
import { findChartedTicker, useGetAdvancedChartTabs } from '@/features/charts/advancedChartTabs';
import { instruments } from '@/features/instruments/registerInstruments';
import { notifications } from '@/features/notifications/registerNotifications';
import { navigateToPie } from '@/features/pies/navigateToPie';
import { pieScreen } from '@/features/pies/pieScreen';
import { piesSlice, selectHasPendingPieNavigation } from '@/features/pies/piesSlice';
import { pies } from '@/features/pies/registerPies';
import { search } from '@/features/search/registerSearch';
import { social } from '@/features/social/registerSocial';
import { trading } from '@/features/trading/registerTrading';
import { homeAdvancedWatchlistsColumn as watchlists } from '@/features/watchlists/homeAdvancedWatchlistsColumn';
import { maybeFetchWatchlists } from '@/features/watchlists/watchlistOperations';
import { getActiveWatchlistId, setInstruments } from '@/features/watchlists/watchlistsStore';
import { setHomeMode } from '@/store/customer/homeLayouts';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { homeScreen } from '../layout/homeScreen';
import { home } from '../registerHome';
import { HomeAdvancedModePendingOrdersTable } from '../tables/HomeAdvancedModePendingOrdersTable';
import { AdvancedHomeCharts } from './AdvancedHomeCharts';
import { useFirstInstrument } from './useFirstInstrument';

const session = setUpSession({ features: [home, instruments, notifications, pies, search, social, trading] });

/**
 * The height stays at 1100, so 820, 1000 and 1024 are upright windows and 1366 is one lying on its
 * side.
 */
const resize = (width: number) => useWindowMetricsStore.getState().setWindowMetrics({ dimensions: { width, height: 1100 } });

test('on an upright tablet the columns beside the charts take turns, and leave none cut off', () => {
  // Names the columns that are open, in the order of the object literal: watchlists first,
  // whichever was opened last. A folded column yields an empty array, which flatMap drops.
  const getUnfolded = () => Object.entries({ watchlists, instrument }).flatMap(([name, column]) => (column.getIsCollapsed() ? [] : name));
  resize(820);
  renderInApp(<AdvancedHomeCharts />);
  expect(getUnfolded()).toEqual(['watchlists']);
  // At 820 there is room for one column, so opening this one has to fold the other without being
  // told to.
  act(() => instrument.collapse(false));
  expect(getUnfolded()).toEqual(['instrument']);
  act(() => watchlists.collapse(false));
  expect(getUnfolded()).toEqual(['watchlists']);
  act(() => instrument.collapse(false));
  // Turned there and back, the one still has the other's room, and gives it back.
  act(() => resize(1366));
  act(() => resize(820));
  expect(getUnfolded()).toEqual(['instrument']);
  // Nobody opens the watchlists here. They come back because the instrument column had taken their
  // room and now gives it up.
  act(() => instrument.collapse(true));
  expect(getUnfolded()).toEqual(['watchlists']);
  act(() => instrument.collapse(false));
  // 1000 is still upright but has room for both, so the watchlists return although the instrument
  // column stays open.
  act(() => resize(1000));
  expect(getUnfolded()).toEqual(['watchlists', 'instrument']);
});

test('a turned tablet finds the columns beside the charts as they were left that way round, also after a restart', () => {
  resize(1366);
  const { unmount } = renderInApp(<AdvancedHomeCharts />);
  // Folded at 1366 and then opened at 1024: the expectation after the next turn holds only if the
  // two ways round are remembered apart.
  act(() => instrument.collapse(true));
  act(() => resize(1024));
  act(() => instrument.collapse(false));
  act(() => resize(1366));
  expect(instrument.getIsCollapsed()).toBe(true);
  // Unmounting and rendering anew stands for the restart. The window is already at 1024 by then,
  // so the columns have to start from what was kept for upright.
  unmount();
  resize(1024);
  renderInApp(<AdvancedHomeCharts />);
  expect(instrument.getIsCollapsed()).toBe(false);
  // As it was when the app ended upright, where the other column had its room.
  act(() => watchlists.collapse(true));
  act(() => resize(1366));
  // Folding the watchlists upright mustn't reach the other way round, where they were left open.
  expect(watchlists.getIsCollapsed()).toBe(false);
});

test('a pie that was opened beside the charts stays there when they come late', async () => {
  resize(1366);
  setHomeMode('advanced', { logEvent: false });
  // Has to be set up before home opens, or the chart preferences could be answered at once and the
  // charts wouldn't be late.
  const charts = holdAnswer('/chart-preferences/', true);
  renderInApp(<></>);
  await act(async () => void (await homeScreen.open({}, { withLayout: 'advanced', strategy: 'modal' })));
  // Makes sure that the request is under way and waiting, so that the pie really opens before the
  // charts have their data.
  await charts.isHeld();
  act(() => instrument.collapse(false));
  await act(async () => void (await pieScreen.open({ pieId: 1011, sourceUI: 'test' })));
  charts.letThrough();
  // A charted ticker proves that the late answer has arrived and been taken in.
  await waitFor(() => expect(findChartedTicker(useGetAdvancedChartTabs.getData({}))).toBeDefined());
  // That nothing happens can't be waited for, so the charts get half a second in which they could
  // still push the pie aside.
  await act(() => delay(500));
  expect(getOpenScreens().at(-1)?.screenId).toBe(pieScreen.id);

  // A first deposit has announced the pie, which doesn't come by way of the portfolio.
  jest.spyOn(homeTab, 'getIsOpened').mockReturnValue(true);
  useAppHeaderStore.setState({ isShown: true });
  act(() => void dispatch(piesSlice.actions.setHasPendingPieNavigation(true)));
  await act(() => navigateToPie({ pieId: 1011, sourceUI: 'test' }));
  expect(equityPortfolioTab.getIsOpened()).toBe(false);
  // The flag has to be cleared in the course of the navigation. That may take far longer than the
  // second waitFor allows by default.
  await waitFor(() => expect(getReduxState(selectHasPendingPieNavigation)).toBe(false), { timeout: 60_000 });
});

test('home begins with an instrument that its list shows, though one that isn’t listed any more comes before it', async () => {
  await maybeFetchWatchlists();
  // The next line takes the id for granted, so it has to be there first.
  await waitFor(() => expect(getActiveWatchlistId()).toBeDefined());
  // WREN_EQ comes first but isn't visible, so the hook's search passes over it and stops at
  // BRKL_EQ.
  setInstruments({ id: getActiveWatchlistId()!, instruments: ['WREN_EQ', 'BRKL_EQ'] });
  const { result } = renderHook(useFirstInstrument);
  // The hook gives undefined until instruments are there, hence the wait. An instrument stored as
  // last opened would win over the list if it still existed.
  await waitFor(() => expect(result.current).toBe('BRKL_EQ'));
});

test('an order that was filled leaves the table, whichever instrument is charted', async () => {
  renderInApp(<HomeAdvancedModePendingOrdersTable />);
  // The row has to be seen first. Otherwise its absence later on could just mean that the table
  // hadn't loaded.
  expect(await screen.findByTestId('order-row-BRKL_EQ')).toBeTruthy();
  await session.service.control('price', { ticker: 'BRKL_EQ', price: 50 });
  await waitFor(() => expect(screen.queryByTestId('order-row-BRKL_EQ')).toBeNull());
  // The other order is still there, so the row left because it was filled and not because the
  // table was emptied.
  expect(screen.getByTestId('order-row-HLCN_EQ')).toBeTruthy();
});
