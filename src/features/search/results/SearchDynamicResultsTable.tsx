/*
 * Draws the results as a table in which section headers, footers and loading rows take a whole row
 * instead of cells. The row wrapper decides by the item's type whether to show the table's cells
 * or such content, and the cells themselves draw nothing for a row that isn't an instrument. A
 * press goes from the wrapper to the table's press callback, and from there through a ref to a
 * component that holds the selecting hook.
 */
import { type Ref, memo, useCallback, useImperativeHandle, useRef } from 'react';
import { CoreView } from '@/core/ui/CoreView';
import { CoreTable } from '@/core/ui/table/CoreTable';
import type { CoreTableHandle } from '@/core/ui/table/CoreTableContent';
import { type CoreTableRowWrapperProps, CoreTableRowSeparator } from '@/core/ui/table/tableCells';
import type { CoreTableCellProps, CoreTableColumn, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { useValueDidUpdate } from '@/core/util/hooks';
import { assertNever } from '@/core/util/result';
import { InstrumentsTableColumnPresetConfigs as Presets } from '../instrument-lists/instrumentsTableColumns';
import {
  InstrumentTableDeviation,
  InstrumentTableExchange,
  InstrumentTableFullName,
  InstrumentTablePrice,
  InstrumentTableShortName,
} from '../instrument-lists/instrumentTableCells';
import type { SearchPaginatedSection, SearchResultInstrument } from './foundInstruments';
import { SearchResultAction } from './resultActions';
import { LoadingRow, TradableInstrumentsFooter } from './resultRowContents';
import {
  type SearchResultRow,
  PagingContext,
  getHasViewOnlySection,
  getSearchResultRowKey,
  usePaging,
  useSearchResultRows,
} from './resultRows';
import { getSearchResultTestId } from './SearchInstrumentTile';
import { SearchResultsViewOnlySectionHeader } from './SearchResultsViewOnlySectionHeader';
import { useSelectInstrumentFromSearch } from './useSelectInstrumentFromSearch';

type Row = CoreTableItemRow<SearchResultRow>;
type CellProps = CoreTableCellProps<Row>;

/**
 * Content for the rows without cells. The header is given the table's own separator, so that it
 * matches the rows around it.
 */
export const CustomTableRow = memo(function CustomTableRow({ row: { item } }: { row: Row }) {
  switch (item.type) {
    case 'view-only-section-header':
      return <SearchResultsViewOnlySectionHeader BottomSeparator={CoreTableRowSeparator} />;
    case 'tradable-instruments-footer':
      return <TradableInstrumentsFooter />;
    case 'loading':
      return <LoadingRow />;
    // The wrapper shows the table's cells for these. The case is still needed: with it `item` is
    // narrowed to `never` in the default branch, which is what `assertNever` is for.
    case 'instrument':
      return null;
    default:
      assertNever(item);
      return null;
  }
});

/**
 * Role, hover and press go to instruments alone, so a press on the wrapper of a header or loading
 * row opens nothing. The test id matters beyond tests: arrow keys find the instrument rows by its
 * prefix, and the other rows carry their bare type, such as `loading`, which doesn't match.
 */
export function TableRowWrapper({ row, onPress, children, ...props }: CoreTableRowWrapperProps<Row>) {
  const { item } = row;
  const isInstrument = item.type === 'instrument';
  return (
    <CoreView
      {...props}
      hoverPressBaseColor={isInstrument ? 'hover' : undefined}
      role={isInstrument ? 'link' : undefined}
      onPress={isInstrument ? onPress : undefined}
      testID={isInstrument ? getSearchResultTestId(item.data.ticker) : item.type}
    >
      {isInstrument ? children : <CustomTableRow row={row} />}
    </CoreView>
  );
}

/** A cell of the rows that are instruments. */
const forInstrument = (draw: (item: Extract<SearchResultRow, { type: 'instrument' }>, look: Omit<CellProps, 'row'>) => React.ReactNode) =>
  memo(function InstrumentCell({ row: { item }, ...look }: CellProps) {
    // `draw` is called as a plain function, not mounted as a component, so it mustn't use hooks:
    // this condition would make them run for some rows and not for others. `look` is whatever else
    // the table gives a cell, passed on untouched.
    return item.type === 'instrument' ? draw(item, look) : null;
  });

/**
 * The converters come with the row and draw the marks in the highlighted name, so the cell needs
 * no theme of its own.
 */
export const InstrumentName = forInstrument(({ data, converters }, look) => (
  <InstrumentTableShortName ticker={data.ticker} highlightedShortName={data.highlightedShortName} converters={converters} {...look} />
));

/**
 * Made once, outside the component: built during a render, the cells would be new component types
 * each time, and React would mount them all afresh. `ContentComponent` comes after the spread so
 * that it wins over one in the preset.
 */
const columns: CoreTableColumn<SearchResultRow>[] = [
  {
    ...Presets.FullName,
    ContentComponent: forInstrument(({ data, converters }, look) => (
      <InstrumentTableFullName ticker={data.ticker} fullName={data.fullName} converters={converters} {...look} />
    )),
  },
  { ...Presets.ShortName, ContentComponent: InstrumentName },
  { ...Presets.Exchange, ContentComponent: forInstrument(({ data }, look) => <InstrumentTableExchange ticker={data.ticker} {...look} />) },
  { ...Presets.CurrentPrice, ContentComponent: forInstrument(({ data }, look) => <InstrumentTablePrice ticker={data.ticker} {...look} />) },
  {
    ...Presets.DailyDeviation,
    ContentComponent: forInstrument(({ data }, look) => <InstrumentTableDeviation ticker={data.ticker} {...look} />),
  },
  {
    ...Presets.AddToWatchlist,
    ContentComponent: forInstrument(({ data }) => (
      <CoreView alignItems="center">
        <SearchResultAction instrument={data} />
      </CoreView>
    )),
  },
];

type Opener = { open: (selected: { ticker: string; searchResult: SearchResultInstrument }) => unknown };

/** Draws nothing: so the table isn't drawn again when what a press does changes. */
export function SearchInstrumentScreenOpener({ ref }: { ref: Ref<Opener> }) {
  // A change in what this hook returns redraws this component and not the table beside it.
  const select = useSelectInstrumentFromSearch('search');
  // The handle is renewed with `select`, while the ref object around it stays the same. The
  // table's callback therefore reaches the current `select` without having it as a dependency.
  useImperativeHandle(ref, () => ({ open: ({ ticker, searchResult }) => select(ticker, undefined, searchResult) }), [select]);
  return null;
}

type Props = { algoliaEventsEnabled: boolean; tradableResults: SearchPaginatedSection; viewOnlyResults: SearchPaginatedSection };

/** The results where there is room for prices beside them. */
export const SearchDynamicResultsTable = memo(function SearchDynamicResultsTable({
  algoliaEventsEnabled,
  tradableResults,
  viewOnlyResults,
}: Props) {
  // Null until the opener below is mounted, hence the optional call in `open`.
  const opener = useRef<Opener>(null);
  const rows = useSearchResultRows({ tradableResults, viewOnlyResults });
  const { sendEvent, query } = tradableResults;
  const table = useRef<CoreTableHandle>(null);
  // This is the query the rows belong to, which can lag behind the one in the field. The jump to
  // the top thus comes with the new rows, not with the typing, and the table isn't left halfway
  // down a different list.
  useValueDidUpdate(query, () => table.current?.scrollToTop({ animated: false }));
  const open = useCallback(
    (row: SearchResultRow) => {
      // The table's callback takes rows of every type, so this narrows the type before `data` is
      // read.
      if (row.type !== 'instrument') return;
      // With events switched off the press still opens the instrument; only the report is left
      // out.
      if (algoliaEventsEnabled) sendEvent('Instrument Opened', row.data);
      return opener.current?.open({ ticker: row.data.ticker, searchResult: row.data });
    },
    [algoliaEventsEnabled, sendEvent],
  );
  return (
    <PagingContext.Provider value={usePaging(tradableResults)}>
      <SearchInstrumentScreenOpener ref={opener} />
      <CoreTable
        ref={table}
        id="search-results"
        columns={columns}
        rows={rows}
        rowHeight={50}
        rowKeyExtractor={getSearchResultRowKey}
        RowWrapperComponent={TableRowWrapper}
        onRowPress={open}
        onEndReached={(getHasViewOnlySection(viewOnlyResults) ? viewOnlyResults : tradableResults).loadMore}
      />
    </PagingContext.Provider>
  );
});
