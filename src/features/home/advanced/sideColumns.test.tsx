import { act } from '@testing-library/react';
import { homeAdvancedInstrumentColumn as instrument } from '@/core/layout/homeAdvancedInstrumentColumn';
import { useWindowMetricsStore } from '@/core/layout/windowMetrics';
import { homeAdvancedWatchlistsColumn as watchlists } from '@/features/watchlists/homeAdvancedWatchlistsColumn';
import { renderInApp, setUpSession } from '@/store/testing';
import { home } from '../registerHome';
import { AdvancedHomeCharts } from './AdvancedHomeCharts';

setUpSession({ features: [home] });

const resize = (width: number) => useWindowMetricsStore.getState().setWindowMetrics({ dimensions: { width, height: 1100 } });

test('on an upright tablet the columns beside the charts take turns, and leave none cut off', () => {
  const getUnfolded = () => Object.entries({ watchlists, instrument }).flatMap(([name, column]) => (column.getIsCollapsed() ? [] : name));
  resize(820);
  renderInApp(<AdvancedHomeCharts />);
  expect(getUnfolded()).toEqual(['watchlists']);
  act(() => instrument.collapse(false));
  expect(getUnfolded()).toEqual(['instrument']);
  act(() => watchlists.collapse(false));
  expect(getUnfolded()).toEqual(['watchlists']);
  act(() => instrument.collapse(false));
  // Turned there and back, the one still has the other's room, and gives it back.
  act(() => resize(1366));
  act(() => resize(820));
  expect(getUnfolded()).toEqual(['instrument']);
  act(() => instrument.collapse(true));
  expect(getUnfolded()).toEqual(['watchlists']);
  act(() => instrument.collapse(false));
  act(() => resize(1000));
  expect(getUnfolded()).toEqual(['watchlists', 'instrument']);
});

test('a turned tablet finds the columns beside the charts as they were left that way round, also after a restart', () => {
  resize(1366);
  const { unmount } = renderInApp(<AdvancedHomeCharts />);
  act(() => instrument.collapse(true));
  act(() => resize(1024));
  act(() => instrument.collapse(false));
  act(() => resize(1366));
  expect(instrument.getIsCollapsed()).toBe(true);
  unmount();
  resize(1024);
  renderInApp(<AdvancedHomeCharts />);
  expect(instrument.getIsCollapsed()).toBe(false);
  // As it was when the app ended upright, where the other column had its room.
  act(() => watchlists.collapse(true));
  act(() => resize(1366));
  expect(watchlists.getIsCollapsed()).toBe(false);
});
