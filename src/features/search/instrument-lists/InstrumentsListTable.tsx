/*
 * Shows tickers as a table with names, exchange, price, daily change and an action. The rows carry
 * nothing but the ticker, and the cells look up what they show by it, so the table itself needn't
 * follow prices. The last column depends on the search mode of the surrounding screen: a watchlist
 * button, or the action that a search result would have.
 */
import { type ComponentType, memo } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { CoreView } from '@/core/ui/CoreView';
import { CoreTable } from '@/core/ui/table/CoreTable';
import type { CoreTableRowWrapperProps } from '@/core/ui/table/tableCells';
import type { CoreTableCellProps, CoreTableColumn, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { getExchangesByExchangeId } from '@/features/instruments/exchangesSlice';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { getInstrumentNameForSorting } from '@/features/instruments/instrumentTexts';
import { mapTickersToSearchResults } from '../results/mapTickersToSearchResults';
import { SearchResultAction } from '../results/resultActions';
import type { SearchMode } from '../searchParams';
import { InstrumentAddToWatchlistButton } from './InstrumentAddToWatchlistButton';
import type { InstrumentsListScreenParams } from './instrumentsListScreen';
import { InstrumentsTableColumnPresetConfigs as Presets } from './instrumentsTableColumns';
import {
  InstrumentTableDeviation,
  InstrumentTableExchange,
  InstrumentTableFullName,
  InstrumentTablePrice,
  InstrumentTableShortName,
} from './instrumentTableCells';

type CellProps = CoreTableCellProps<CoreTableItemRow<string>>;

/**
 * Hands a cell component the row's item as its ticker and passes the alignment and padding on.
 * Call it outside of rendering, as for the columns below: each call makes a new component type,
 * and React would mount the cells anew if that changed between renders.
 */
const toCell = (Content: ComponentType<Omit<CellProps, 'row'> & { ticker: string }>) =>
  function TickerCell({ row, ...look }: CellProps) {
    return <Content ticker={row.item} {...look} />;
  };

/** Who looks for something else than instruments to watch finds what the results of their search have. */
function Action({ row: { item: ticker } }: CellProps) {
  // The table may also stand outside a screen or on one without a search context; both fall back
  // to the watchlist button.
  const searchMode = useOptionalScreenProps<Partial<InstrumentsListScreenParams>>()?.searchContext?.mode ?? 'add-to-watchlist';
  return (
    <CoreView alignItems="center">
      {searchMode === 'add-to-watchlist' ? (
        <InstrumentAddToWatchlistButton ticker={ticker} sourceUI="instruments-list" />
      ) : (
        <ResultAction ticker={ticker} searchMode={searchMode} />
      )}
    </CoreView>
  );
}

function ResultAction({ ticker, searchMode }: { ticker: string; searchMode: SearchMode }) {
  const instrument = useInstrument(ticker);
  const exchangesById = useReduxState(getExchangesByExchangeId);
  // The mapping works on many tickers, so it gets an array of one and a record with one
  // instrument. While the instrument is unknown the record is empty, and without a result the cell
  // stays blank.
  const [result] = mapTickersToSearchResults([ticker], instrument ? { [ticker]: instrument } : {}, exchangesById);
  return result ? <SearchResultAction instrument={result} searchMode={searchMode} /> : null;
}

/**
 * Kept outside the component so that the array and its cell components stay the same between
 * renders. A preset is spread first, so what follows it wins. Full names get their own sort key
 * here, derived by getInstrumentNameForSorting.
 */
const columns: CoreTableColumn<string>[] = [
  { ...Presets.FullName, ContentComponent: toCell(InstrumentTableFullName), sortBy: getInstrumentNameForSorting },
  { ...Presets.ShortName, ContentComponent: toCell(InstrumentTableShortName) },
  { ...Presets.Exchange, ContentComponent: toCell(InstrumentTableExchange) },
  { ...Presets.CurrentPrice, ContentComponent: toCell(InstrumentTablePrice) },
  { ...Presets.DailyDeviation, ContentComponent: toCell(InstrumentTableDeviation) },
  { ...Presets.AddToWatchlist, ContentComponent: Action },
];

/** A browser's button can't hold another. */
function RowWrapper({ row, height, ...props }: CoreTableRowWrapperProps<CoreTableItemRow<string>>) {
  // The row is taken out of the props, since it is data for the test id and not something for the
  // view. Height, role and test id come after the spread and so win over what the table passes.
  return <CoreView {...props} height={height} hoverPressBaseColor="hover" role="link" testID={`instruments-table-row-${row.item}`} />;
}

type Props = { rows: readonly string[]; onInstrumentPress: (ticker: string) => unknown };

/** Instruments with the prices of now. */
export const InstrumentsListTable = memo(function InstrumentsListTable({ rows, onInstrumentPress }: Props) {
  // Memoised, so a render of the parent with the same array and handler stops here. The ticker is
  // the key of its row, so a ticker must not occur twice in the rows. The skeletons count on the
  // row height of 50.
  return (
    <CoreTable
      id="instruments-list"
      columns={columns}
      rows={rows}
      rowHeight={50}
      rowKeyExtractor={(ticker) => ticker}
      RowWrapperComponent={RowWrapper}
      onRowPress={onInstrumentPress}
    />
  );
});
