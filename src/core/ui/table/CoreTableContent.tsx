/*
 * Draws the header and rows of a table from its items and from the layout in the store. `useRows`
 * sorts and groups the items and wraps each in a record for the list, while `Columns` takes the
 * visible columns and their widths and builds one set of cells that the rows share. A `Row` hands
 * its record down through context, where each `Cell` reads it. The table's id and its event
 * channel must be provided from above.
 */
import type { FlashListRef } from '@shopify/flash-list';
import {
  type ComponentType,
  type ReactElement,
  type ReactNode,
  type Ref,
  createContext,
  memo,
  useContext,
  useImperativeHandle,
  useMemo,
  useRef,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { useArchListener } from '@/core/util/arch';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { CoreFlatList, ReusedCell, keepsNoRowInPlace } from '../CoreFlatList';
import { CoreScrollView } from '../CoreScrollView';
import { CoreView, fillParent } from '../CoreView';
import { CoreTableHeader, CoreTableHeaderContainerHeight } from './CoreTableHeader';
import { CoreTableCellPaddingHorizontal, CoreTableDefaultRowWrapperComponent, type CoreTableRowWrapperProps } from './tableCells';
import type {
  AnyColumn,
  CoreTableCellProps,
  CoreTableColumn,
  CoreTableGroupRow,
  CoreTableGroupingConfig,
  CoreTableItemRow,
} from './tableColumns';
import { type ColumnSections, ColumnSectionsContext, useArchInstance, useTableId } from './tableContexts';
import { type CoreTableRow, groupItems, isGroupRow, useSortedItems } from './tableRows';
import { useTablesStore } from './tablesStore';

export type CoreTableHandle = { scrollToTop: (options?: { animated?: boolean }) => void };

export type CoreTableProps<Item, Group = unknown> = {
  ref?: Ref<CoreTableHandle>;
  /** How the customer lays the table out is kept under it: other columns need another one. */
  id: string;
  /** Read once, when the table is first drawn. */
  columns: readonly CoreTableColumn<Item, Group>[];
  /**
   * An item that changes has to be a new object: one changed in place keeps its record, and its
   * row isn't drawn again for it.
   */
  rows: readonly Item[];
  rowHeight: number;
  /**
   * Keys must be unique. Of two different items with one key, only the last would keep its record
   * between updates.
   */
  rowKeyExtractor: (item: Item) => string;
  onRowPress?: (item: Item) => void;
  RowWrapperComponent?: ComponentType<CoreTableRowWrapperProps<CoreTableItemRow<Item>>>;
  GroupRowWrapperComponent?: ComponentType<CoreTableRowWrapperProps<CoreTableGroupRow<Item, Group>>>;
  /** Lies below the header, whose buttons stay within reach. */
  EmptyStateComponent?: ComponentType;
  groupingConfig?: CoreTableGroupingConfig<Item, Group>;
  onEndReached?: () => void;
  disablePersistence?: boolean;
};

/**
 * One shared object, so that a missing entry doesn't look like new columns to the memos at each
 * drawing.
 */
const noColumns: Readonly<Record<string, AnyColumn>> = {};

function useShownColumns(tableId: string): { columns: readonly AnyColumn[]; widths: Readonly<Record<string, number>>; width: number } {
  const state = useTablesStore((all) => all.columnsStateByTableId[tableId]);
  const columnsById = useTablesStore((all) => all.columnsByTableIdByColumnId[tableId]) ?? noColumns;
  const order = state?.columnsOrder;
  const hidden = state?.hiddenColumnsById;
  // Drops hidden columns and also ids in the order that have no definition, so one gap doesn't
  // break the row.
  const columns = useMemo(() => order?.flatMap((id) => (hidden?.[id] ? [] : (columnsById[id] ?? []))) ?? [], [order, hidden, columnsById]);
  const widths = state?.columnWidthsById ?? {};
  return { columns, widths, width: columns.reduce((sum, { id }) => sum + (widths[id] ?? 0), 0) };
}

/**
 * Only the outer runs of fixed columns become head and tail. With x, b and y fixed, x a b c y
 * gives head x, body a b c and tail y: b lies between movable ones and belongs to the body.
 */
function divideIntoSections(columns: readonly AnyColumn[]): ColumnSections {
  const isMovable = ({ noDrag }: AnyColumn) => !noDrag;
  const first = columns.findIndex(isMovable);
  // Without this, -1 as the end of the slice would cut the last column off the head, and the tail
  // would repeat them all.
  if (first === -1) return { head: columns, body: [], tail: [] };
  const end = columns.findLastIndex(isMovable) + 1;
  return { head: columns.slice(0, first), body: columns.slice(first, end), tail: columns.slice(end) };
}

type RowSettings = {
  /** The same for every row, so that one that scrolls in only changes what the cells hold. */
  cells: ReactElement;
  height: number;
  onPress: ((item: never) => void) | undefined;
  Wrapper: ComponentType<CoreTableRowWrapperProps<never>>;
  GroupWrapper: ComponentType<CoreTableRowWrapperProps<never>>;
};
type GetKey = (row: CoreTableRow<unknown>) => string;
const RowSettingsContext = createContext<RowSettings | null>(null);
/**
 * Rows share the same cell elements, so the record can't come as a prop; context also gets past
 * the `memo` of a cell when its row takes another item.
 */
const RowContext = createContext<CoreTableRow<unknown> | null>(null);

/** Starts afresh with each item: no price, picture or button of one shows in another's row. */
const Cell = memo(function Cell({ column, getKey }: { column: AnyColumn; getKey: GetKey }) {
  const row = useContext(RowContext)!;
  // A column without a component for groups leaves its cell empty in a group's row.
  const Content = (isGroupRow(row) ? column.GroupContentComponent : column.ContentComponent) as ComponentType<CoreTableCellProps<object>>;
  return Content && <Content key={getKey(row)} row={row} alignment={column.alignment} paddingHorizontal={CoreTableCellPaddingHorizontal} />;
});

/**
 * `memo` compares the record, which `useRows` keeps for an unchanged item, so such a row is
 * skipped when the list updates.
 */
const Row = memo(function Row({ row }: { row: CoreTableRow<unknown> }) {
  const { cells, height, onPress, Wrapper, GroupWrapper } = useContext(RowSettingsContext)!;
  // A group's row gets no press handler, since the handler expects an item.
  const isGroup = isGroupRow(row);
  const RowWrapper = isGroup ? GroupWrapper : Wrapper;
  return (
    <RowContext.Provider value={row}>
      <RowWrapper
        row={row as never}
        height={height}
        backgroundColor="mainBackground"
        onPress={isGroup || !onPress ? undefined : () => onPress(row.item as never)}
      >
        {cells}
      </RowWrapper>
    </RowContext.Provider>
  );
});

/**
 * Outside the component, so that the list gets the same function at each drawing.
 */
const renderRow = ({ item }: { item: CoreTableRow<unknown> }) => <Row row={item} />;

/** Keeps a row's record as long as its item is the same, so that only rows that changed are drawn again. */
function useRows<Item>(
  { rows: items, rowKeyExtractor, groupingConfig }: CoreTableProps<Item, never>,
  tableId: string,
): readonly CoreTableRow<Item>[] {
  const columns = useTablesStore((state) => state.columnsByTableIdByColumnId[tableId]) ?? noColumns;
  const sorting = useTablesStore((state) => state.columnsStateByTableId[tableId]?.appliedSorting ?? null);
  const grouping = useTablesStore((state) => state.groupingStateByTableId[tableId]);
  // The identity stays the same even if the caller passes a new function each time, so the rows
  // aren't rebuilt for that.
  const getKey = useEventCallback(rowKeyExtractor);
  const sorted = useSortedItems(items, getKey, columns, sorting);
  const known = useRef<ReadonlyMap<string, CoreTableItemRow<Item>>>(new Map());
  return useMemo(() => {
    const rowsByKey = new Map<string, CoreTableItemRow<Item>>();
    const toRow = (item: Item) => {
      const key = getKey(item);
      const before = known.current.get(key);
      // The key finds the earlier record and the item decides whether it still holds. If a alone
      // is replaced among a, b and c, a gets a new record and b and c keep theirs.
      const row = before && Object.is(before.item, item) ? before : { item };
      rowsByKey.set(key, row);
      return row;
    };
    // Grouping needs both the setting in the store and a config from the caller; otherwise the
    // rows are the plain sorted items.
    const rows = grouping?.groupingApplied && groupingConfig ? groupItems(sorted, groupingConfig, grouping, toRow) : sorted.map(toRow);
    // Replaced, not added to, so records of items that are gone don't pile up.
    known.current = rowsByKey;
    return rows;
  }, [sorted, groupingConfig, grouping, getKey]);
}

/** Apart from the list, which a new width therefore doesn't touch. */
function Columns({
  height,
  getKey,
  onPress,
  Wrapper,
  GroupWrapper,
  children,
}: Omit<RowSettings, 'cells'> & { getKey: GetKey; children: ReactNode }) {
  const { columns, widths, width } = useShownColumns(useTableId()!);
  const sections = useMemo(() => divideIntoSections(columns), [columns]);
  // A new width makes new cell views, but each `Cell` inside gets the same column and key function
  // and so skips drawing its content.
  const rowSettings = useMemo(() => {
    const cells = (
      <CoreView flexDirection="row" height="100%" borderBottomWidth={1} borderColor="altBackground">
        {columns.map((column) => (
          <View key={column.id} style={[styles.cell, { width: widths[column.id] }]}>
            <Cell column={column} getKey={getKey} />
          </View>
        ))}
      </CoreView>
    );
    return { cells, height, onPress, Wrapper, GroupWrapper };
  }, [columns, widths, height, getKey, onPress, Wrapper, GroupWrapper]);
  // The added 0.01 makes up for rounding in the sum: 299.999 becomes 300 and not 299, while 300.5
  // still becomes 300.
  return (
    <ColumnSectionsContext.Provider value={sections}>
      <RowSettingsContext.Provider value={rowSettings}>
        {/* Whole, or a fraction of a point would be left to scroll to. */}
        <CoreView flexGrow={1} width={Math.floor(width + 0.01)} minWidth="100%" overflow="hidden">
          {children}
        </CoreView>
      </RowSettingsContext.Provider>
    </ColumnSectionsContext.Provider>
  );
}

/** The header and the rows, which scroll sideways as one. */
export function CoreTableContent<Item, Group>(props: CoreTableProps<Item, Group>) {
  const {
    ref,
    rowHeight,
    rowKeyExtractor,
    onRowPress,
    RowWrapperComponent = CoreTableDefaultRowWrapperComponent,
    GroupRowWrapperComponent = CoreTableDefaultRowWrapperComponent,
    EmptyStateComponent,
    onEndReached,
  } = props;
  const tableId = useTableId()!;
  const rows = useRows(props as CoreTableProps<Item, never>, tableId);
  const list = useRef<FlashListRef<CoreTableRow<Item>>>(null);
  // The list is looked up at the time of the call, and a call without a mounted list does nothing.
  useImperativeHandle(ref, () => ({
    scrollToTop: ({ animated = true } = {}) => list.current?.scrollToOffset({ offset: 0, animated }),
  }));

  const sorting = useTablesStore((state) => state.columnsStateByTableId[tableId]?.appliedSorting);
  // A new sorting starts at the top at once, without animation, since the rows at the old offset
  // are now others.
  useValueDidUpdate(sorting, () => list.current?.scrollToOffset({ offset: 0, animated: false }));

  // The items that a group has opened come into view, as far as there is room.
  useArchListener(useArchInstance(), 'groupExpanded', ({ groupKey }) => {
    // Waits a frame, so that the opened rows have been drawn and `rowsRef` holds them.
    requestAnimationFrame(() => {
      const index = rowsRef.current.findIndex((row) => isGroupRow(row) && row.key === groupKey);
      const row = rowsRef.current[index];
      // By then the list or the group may be gone.
      if (!list.current || !row || !isGroupRow(row)) return;
      const top = index * rowHeight;
      const end = top + (1 + row.items.length) * rowHeight;
      const height = list.current.getWindowSize().height;
      const offset = list.current.getAbsoluteLastScrollOffset();
      // Nothing moves if the group already ends in view. With rows of 50, a window of 300 at
      // offset 100 and a group at index 6 with 3 items, top is 300 and end 500, so it scrolls to
      // 200 and the last item sits at the bottom. With 12 items end is 950, and the smaller value,
      // 300, keeps the group's own row at the top.
      if (end > offset + height) list.current.scrollToOffset({ offset: Math.min(top, end - height), animated: true });
    });
  });
  const rowsRef = useRef(rows);
  // Set at each drawing, so that the delayed callback above sees the newest rows and not those of
  // its own drawing.
  rowsRef.current = rows;

  // The prefix keeps a group and an item apart that are both called a.
  const getKey = useEventCallback((row: CoreTableRow<unknown>) =>
    isGroupRow(row) ? `group ${row.key}` : rowKeyExtractor(row.item as Item),
  );
  // Keeps one identity while calling the newest `onRowPress`, so an inline handler doesn't rebuild
  // the settings of all rows. It is passed on only if there is a handler, which leaves rows
  // without one unpressable.
  const press = useEventCallback((item: Item) => onRowPress?.(item));
  // The empty state lies outside the sideways scroll, so it stays put, and `box-none` lets touches
  // through wherever it has no child.
  return (
    <CoreView flex={1} testID={`table-${tableId}`}>
      <CoreScrollView horizontal flex={1} bounces={false} showsHorizontalScrollIndicator contentContainerStyle={styles.content}>
        <Columns
          height={rowHeight}
          getKey={getKey}
          onPress={onRowPress && press}
          Wrapper={RowWrapperComponent as RowSettings['Wrapper']}
          GroupWrapper={GroupRowWrapperComponent as RowSettings['Wrapper']}
        >
          <CoreTableHeader isTableEmpty={rows.length === 0} />
          <CoreFlatList
            ref={list}
            data={rows}
            renderItem={renderRow as (info: { item: CoreTableRow<Item> }) => ReactElement}
            keyExtractor={getKey}
            CellRendererComponent={ReusedCell}
            onEndReached={onEndReached}
            // Sorted by price, the first row may go anywhere.
            maintainVisibleContentPosition={keepsNoRowInPlace}
          />
        </Columns>
      </CoreScrollView>
      {rows.length === 0 && EmptyStateComponent && (
        <CoreView {...fillParent} top={CoreTableHeaderContainerHeight} pointerEvents="box-none">
          <EmptyStateComponent />
        </CoreView>
      )}
    </CoreView>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  cell: { justifyContent: 'center' },
});
