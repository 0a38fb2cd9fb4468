/*
 * Shows tickers as a table and passes the ticker of a pressed row to the caller. The rows are bare
 * strings, so a cell gets no prices or names from here: its component has to find them by the
 * ticker. The columns join shared presets with these components.
 */
import { type ComponentType, memo } from 'react';
import { CoreView } from '@/core/ui/CoreView';
import { CoreTable } from '@/core/ui/table/CoreTable';
import type { CoreTableRowWrapperProps } from '@/core/ui/table/tableCells';
import type { CoreTableCellProps, CoreTableColumn, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { useColors } from '@/core/ui/theme';
import { getInstrumentNameForSorting } from '@/features/instruments/instrumentTexts';
import { InstrumentAddToWatchlistButton } from './InstrumentAddToWatchlistButton';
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
 * Makes a table cell of a component that knows just a ticker; the other cell props go on as they
 * are. Each call returns a new component type, so it has to be called outside rendering: inside,
 * React would take the cell for another one and mount it anew.
 */
const toCell = (Content: ComponentType<Omit<CellProps, 'row'> & { ticker: string }>) =>
  function TickerCell({ row, ...look }: CellProps) {
    return <Content ticker={row.item} {...look} />;
  };

/**
 * Takes the row itself instead of going through `toCell`, as the button wants a `sourceUI` and
 * none of the cell's other props.
 */
const AddToWatchlist = ({ row }: CellProps) => (
  <CoreView alignItems="center">
    <InstrumentAddToWatchlistButton ticker={row.item} sourceUI="instruments-list" />
  </CoreView>
);

/**
 * Built once, so the table gets the same array with each render.
 */
const columns: CoreTableColumn<string>[] = [
  { ...Presets.FullName, ContentComponent: toCell(InstrumentTableFullName), sortBy: getInstrumentNameForSorting },
  { ...Presets.ShortName, ContentComponent: toCell(InstrumentTableShortName) },
  { ...Presets.Exchange, ContentComponent: toCell(InstrumentTableExchange) },
  { ...Presets.CurrentPrice, ContentComponent: toCell(InstrumentTablePrice) },
  { ...Presets.DailyDeviation, ContentComponent: toCell(InstrumentTableDeviation) },
  { ...Presets.AddToWatchlist, ContentComponent: AddToWatchlist },
];

/** A browser's button can't hold another. */
function RowWrapper({ row, height, ...props }: CoreTableRowWrapperProps<CoreTableItemRow<string>>) {
  // The table's own props are spread first, so the height, hover colour, role and test ID set here
  // win over those of the same name.
  const { hover } = useColors();
  return <CoreView {...props} height={height} hoverPressBaseColor={hover} role="link" testID={`instruments-table-row-${row.item}`} />;
}

type Props = { rows: readonly string[]; onInstrumentPress: (ticker: string) => unknown };

/** Instruments with the prices of now. */
export const InstrumentsListTable = memo(function InstrumentsListTable({ rows, onInstrumentPress }: Props) {
  // Tickers serve as keys, so one must not occur twice in `rows`. The memo compares by identity: a
  // caller that makes a new array or callback with each render gains nothing from it.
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
