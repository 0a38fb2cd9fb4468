import { useEffect, useRef } from 'react';
import { z } from 'zod';
import type { CellController } from '@/core/layout/cellOverrides';
import { homeAdvancedInstrumentColumn } from '@/core/layout/homeAdvancedInstrumentColumn';
import { CoreKeyboardAvoidingView } from '@/core/layout/keyboardAvoidance';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { useWindowDimensions } from '@/core/layout/windowMetrics';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { useValueDidUpdate } from '@/core/util/hooks';
import { openAdvancedChartTabWithTicker, useGetAdvancedChartTabs } from '@/features/charts/advancedChartTabs';
import { HomeAdvancedModeChartsContainer } from '@/features/charts/HomeAdvancedModeChartsContainer';
import { useAdvancedHomeTicker } from '@/features/charts/useOpenInAdvancedHome';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { homeAdvancedWatchlistsColumn } from '@/features/watchlists/homeAdvancedWatchlistsColumn';
import { useFirstInstrument } from './useFirstInstrument';

/** In a narrower window the charts need the room of the column beside them, unless the customer sees to it otherwise. */
const WIDTH_FOR_INSTRUMENT_COLUMN = 1180;
/** What both columns and the charts need at least. */
const WIDTH_FOR_BOTH_COLUMNS = 922;
/** What unfolds a column lies over the edge, where the chart has its tools or its prices. */
const HANDLE_WIDTH = 14;

const storage = new LocalStorageClient({
  isHomeColumnFolded: createLocalStorageEntry({
    location: 'document-dir',
    schema: z.record(z.enum(['instrument', 'watchlists']), z.object({ narrow: z.boolean(), wide: z.boolean() })),
    defaultValue: { instrument: { narrow: true, wide: false }, watchlists: { narrow: false, wide: false } },
  }),
});

/** The middle of the workplace. */
export function AdvancedHomeCharts() {
  const { width } = useWindowDimensions();
  useFoldingByWidth('instrument', homeAdvancedInstrumentColumn, width);
  useFoldingByWidth('watchlists', homeAdvancedWatchlistsColumn, width);
  useOneColumnAtATime(width < WIDTH_FOR_BOTH_COLUMNS);
  useStartWithAnInstrument();
  useInstrumentBesideCharts();
  const paddingLeft = homeAdvancedWatchlistsColumn.useIsCollapsed() ? HANDLE_WIDTH : 0;
  const paddingRight = homeAdvancedInstrumentColumn.useIsCollapsed() ? HANDLE_WIDTH : 0;
  return (
    <CoreKeyboardAvoidingView flex={1} {...{ paddingLeft, paddingRight }}>
      <HomeAdvancedModeChartsContainer />
    </CoreKeyboardAvoidingView>
  );
}

/** A turned tablet finds the column as it was left that way round. One that only made room for the other wasn't folded. */
function useFoldingByWidth(name: 'instrument' | 'watchlists', column: CellController, width: number): void {
  const size = width < WIDTH_FOR_INSTRUMENT_COLUMN ? 'narrow' : 'wide';
  const isFolded = column.useIsCollapsed();
  useEffect(() => column.collapse(storage.get('isHomeColumnFolded')[name][size]), [name, column, size]);
  useValueDidUpdate(isFolded, () => {
    if (isFolded && width < WIDTH_FOR_BOTH_COLUMNS && !homeAdvancedInstrumentColumn.getIsCollapsed()) return;
    void storage.update('isHomeColumnFolded', ({ value }) => void (value[name][size] = isFolded));
  });
}

/** The column that is unfolded takes the room of the other, which has it back afterwards. */
function useOneColumnAtATime(isOn: boolean): void {
  const isInstrumentFolded = homeAdvancedInstrumentColumn.useIsCollapsed();
  const areWatchlistsFolded = homeAdvancedWatchlistsColumn.useIsCollapsed();
  useEffect(() => {
    if (!isOn || homeAdvancedInstrumentColumn.getIsCollapsed() || homeAdvancedWatchlistsColumn.getIsCollapsed()) return;
    homeAdvancedWatchlistsColumn.collapse(true);
    return () => homeAdvancedWatchlistsColumn.collapse(false);
  }, [isOn, isInstrumentFolded]);
  useEffect(() => {
    if (isOn && !homeAdvancedWatchlistsColumn.getIsCollapsed()) homeAdvancedInstrumentColumn.collapse(true);
  }, [isOn, areWatchlistsFolded]);
}

/** Who has never opened a chart starts with what they know. */
function useStartWithAnInstrument(): void {
  const { data } = useGetAdvancedChartTabs({});
  const first = useFirstInstrument();
  const hasNoTabs = data?.tabs.length === 0;
  useEffect(() => {
    if (hasNoTabs && first) void openAdvancedChartTabWithTicker(first);
  }, [hasNoTabs, first]);
}

/** The column beside the charts shows the same instrument. When the charts come late, customers may have opened something there. */
function useInstrumentBesideCharts(): void {
  const open = useBoundScreenOpener(instrumentScreen.open);
  const ticker = useAdvancedHomeTicker();
  const isCollapsed = homeAdvancedInstrumentColumn.useIsCollapsed();
  const hasBegun = useRef(false);
  useEffect(() => {
    if (!ticker || isCollapsed) return;
    const behaviour = hasBegun.current ? 'reset' : 'fill';
    hasBegun.current = true;
    void open({ ticker, mode: 'trading', sourceUI: 'home' }, { behaviour, disableAnimation: true });
  }, [ticker, isCollapsed, open]);
}
