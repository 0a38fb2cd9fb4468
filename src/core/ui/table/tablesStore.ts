import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { createAppStore } from '@/core/util/stores';
import { isColumnSortable } from './columnSorting';
import { allocateWidthsToColumnsInRange, clampWidth } from './columnWidths';
import {
  type AnyColumn,
  type AnyGroupingConfig,
  type CoreTableAppliedSorting,
  type CoreTableColumnsState,
  CoreTableColumnsStateSchema,
  type CoreTableGroupingState,
  CoreTableGroupingStateSchema,
} from './tableColumns';

type ByTable<Value> = Readonly<Record<string, Value | undefined>>;
type ColumnsById = Readonly<Record<string, AnyColumn>>;

const localStorage = new LocalStorageClient({
  columnsStateByTableId: createLocalStorageMap('document-dir', CoreTableColumnsStateSchema.optional()),
  groupStateByTableId: createLocalStorageMap('document-dir', CoreTableGroupingStateSchema.optional()),
});

type CreateTableOptions = {
  containerWidth: number;
  columns: readonly AnyColumn[];
  hydrateFromLocalStorage: boolean;
  groupingConfig?: AnyGroupingConfig;
};

type TablesState = {
  originalColumnsOrderByTableId: ByTable<readonly string[]>;
  columnsByTableIdByColumnId: ByTable<ColumnsById>;
  columnsStateByTableId: ByTable<CoreTableColumnsState>;
  groupingConfigByTableId: ByTable<AnyGroupingConfig>;
  groupingStateByTableId: ByTable<CoreTableGroupingState>;
  /** A header cell is lifted, in whichever table. */
  isDraggingColumn: boolean;

  createTable: (tableId: string, options: CreateTableOptions) => void;
  deleteTable: (tableId: string) => void;
  setContainerWidth: (tableId: string, width: number) => void;
  /** Both count the columns in view. */
  moveColumn: (tableId: string, indices: { fromVisibleIndex: number; toVisibleIndex: number }) => void;
  toggleColumnVisibility: (tableId: string, columnId: string) => void;
  setColumnWidth: (tableId: string, columnId: string, width: number) => void;
  setAppliedSorting: (tableId: string, sorting: CoreTableAppliedSorting | null) => void;
  toggleGroupExpand: (tableId: string, groupKey: string) => void;
  resetToDefault: (tableId: string) => void;
  setIsDraggingColumn: (isDragging: boolean) => void;
};

const getUsedWidth = ({ columnsOrder, hiddenColumnsById, columnWidthsById }: CoreTableColumnsState): number =>
  columnsOrder.reduce((sum, id) => sum + (hiddenColumnsById[id] ? 0 : columnWidthsById[id]!), 0);

function getDefaultColumnsState(columns: readonly AnyColumn[], containerWidth: number): CoreTableColumnsState {
  const mapColumns = <Value>(getValue: (column: AnyColumn) => Value) =>
    Object.fromEntries(columns.map((column) => [column.id, getValue(column)]));
  return {
    containerWidth,
    appliedSorting: null,
    columnsOrder: columns.map(({ id }) => id),
    hiddenColumnsById: mapColumns(({ hiddenByDefault = false }) => hiddenByDefault),
    columnWidthsById: mapColumns(({ minWidth = 0 }) => minWidth),
  };
}

/** Nothing for a state that was stored when the table had other columns. */
function getStoredColumnsState(tableId: string, columns: ColumnsById): CoreTableColumnsState | undefined {
  const stored = localStorage.get('columnsStateByTableId')[tableId];
  const ids = Object.keys(columns);
  const holdsAll = (held: readonly string[]) => held.length === ids.length && ids.every((id) => held.includes(id));
  if (!stored || ![stored.columnsOrder, Object.keys(stored.hiddenColumnsById), Object.keys(stored.columnWidthsById)].every(holdsAll)) {
    return undefined;
  }
  const sorted = stored.appliedSorting && columns[stored.appliedSorting.columnId];
  return {
    ...stored,
    appliedSorting: sorted && isColumnSortable(sorted) ? stored.appliedSorting : null,
    // What a column needs may have changed since.
    columnWidthsById: Object.fromEntries(ids.map((id) => [id, clampWidth(columns[id]!, stored.columnWidthsById[id]!)])),
  };
}

/** How wide and in which order the columns of each table on display are, what sorts it and which of its groups are open. */
export const useTablesStore = createAppStore<TablesState>('How a table is laid out belongs to the device', (set, get) => {
  const persistColumnsState = (tableId: string) => {
    const state = get().columnsStateByTableId[tableId];
    void localStorage.update('columnsStateByTableId', (draft) => void (draft.value[tableId] = state));
  };
  const persistGroupingState = (tableId: string) => {
    const state = get().groupingStateByTableId[tableId];
    void localStorage.update('groupStateByTableId', (draft) => void (draft.value[tableId] = state));
  };

  /** `change` gets widths of its own that it may change in place. */
  const changeColumns = (
    tableId: string,
    change: (state: CoreTableColumnsState, columns: ColumnsById) => Partial<CoreTableColumnsState> | undefined,
  ) => {
    const { columnsStateByTableId, columnsByTableIdByColumnId } = get();
    const state = columnsStateByTableId[tableId];
    const columns = columnsByTableIdByColumnId[tableId];
    if (!state || !columns) return;
    const copy = { ...state, columnWidthsById: { ...state.columnWidthsById } };
    const changed = change(copy, columns);
    if (!changed) return;
    set({ columnsStateByTableId: { ...columnsStateByTableId, [tableId]: { ...copy, ...changed } } });
    persistColumnsState(tableId);
  };

  return {
    originalColumnsOrderByTableId: {},
    columnsByTableIdByColumnId: {},
    columnsStateByTableId: {},
    groupingConfigByTableId: {},
    groupingStateByTableId: {},
    isDraggingColumn: false,

    createTable(tableId, { containerWidth, columns, hydrateFromLocalStorage, groupingConfig }) {
      const columnsById = Object.fromEntries(columns.map((column) => [column.id, column]));
      const stored = hydrateFromLocalStorage ? getStoredColumnsState(tableId, columnsById) : undefined;
      const state = stored ? { ...stored, containerWidth } : getDefaultColumnsState(columns, containerWidth);
      // In a wider place than before, what the customer set stays as it is.
      const free = Math.min(stored?.containerWidth ?? containerWidth, containerWidth) - getUsedWidth(state);
      allocateWidthsToColumnsInRange(columnsById, state, state.columnWidthsById, free);

      const storedGrouping = hydrateFromLocalStorage ? localStorage.get('groupStateByTableId')[tableId] : undefined;
      const groupingState = {
        groupingApplied: groupingConfig !== undefined && (storedGrouping?.groupingApplied ?? true),
        collapsedGroupIds: storedGrouping?.collapsedGroupIds ?? [],
      };
      set((all) => ({
        originalColumnsOrderByTableId: { ...all.originalColumnsOrderByTableId, [tableId]: columns.map(({ id }) => id) },
        columnsByTableIdByColumnId: { ...all.columnsByTableIdByColumnId, [tableId]: columnsById },
        columnsStateByTableId: { ...all.columnsStateByTableId, [tableId]: state },
        groupingConfigByTableId: { ...all.groupingConfigByTableId, [tableId]: groupingConfig },
        groupingStateByTableId: { ...all.groupingStateByTableId, [tableId]: groupingState },
      }));
    },

    deleteTable(tableId) {
      const leaveOut = <Value>({ [tableId]: _own, ...others }: ByTable<Value>): ByTable<Value> => others;
      set((all) => ({
        originalColumnsOrderByTableId: leaveOut(all.originalColumnsOrderByTableId),
        columnsByTableIdByColumnId: leaveOut(all.columnsByTableIdByColumnId),
        columnsStateByTableId: leaveOut(all.columnsStateByTableId),
        groupingConfigByTableId: leaveOut(all.groupingConfigByTableId),
        groupingStateByTableId: leaveOut(all.groupingStateByTableId),
      }));
    },

    setContainerWidth(tableId, width) {
      changeColumns(tableId, (state, columns) => {
        const growth = width - state.containerWidth;
        const free = width - getUsedWidth(state);
        // What is still too wide, as after a turn of the tablet, doesn't grow with its place.
        const amount = growth > 0 ? Math.max(0, Math.min(growth, free)) : free;
        allocateWidthsToColumnsInRange(columns, state, state.columnWidthsById, amount);
        return { containerWidth: width };
      });
    },

    moveColumn(tableId, { fromVisibleIndex, toVisibleIndex }) {
      changeColumns(tableId, ({ columnsOrder, hiddenColumnsById }) => {
        const shown = columnsOrder.filter((id) => !hiddenColumnsById[id]);
        const moved = shown[fromVisibleIndex];
        const target = shown[toVisibleIndex];
        if (moved === undefined || target === undefined) return undefined;
        const to = columnsOrder.indexOf(target);
        return { columnsOrder: columnsOrder.filter((id) => id !== moved).toSpliced(to, 0, moved) };
      });
    },

    toggleColumnVisibility(tableId, columnId) {
      changeColumns(tableId, (state, columns) => {
        const { hiddenColumnsById, columnWidthsById } = state;
        const isHidden = hiddenColumnsById[columnId];
        const width = columnWidthsById[columnId];
        if (width === undefined) return undefined;
        // It keeps its own width. The others share it while it is out of view, but for what the table was too wide by.
        const without = { ...state, hiddenColumnsById: { ...hiddenColumnsById, [columnId]: true } };
        const free = state.containerWidth - getUsedWidth(without);
        const amount = isHidden ? -Math.min(width, Math.max(0, width - free)) : Math.min(width, Math.max(0, free));
        allocateWidthsToColumnsInRange(columns, without, columnWidthsById, amount);
        return { hiddenColumnsById: { ...hiddenColumnsById, [columnId]: !isHidden } };
      });
    },

    setColumnWidth(tableId, columnId, width) {
      changeColumns(tableId, (state, columns) => {
        const { columnsOrder, columnWidthsById } = state;
        const column = columns[columnId];
        if (!column) return undefined;
        const fixed = clampWidth(column, Math.max(0, width));
        columnWidthsById[columnId] = fixed;
        // The columns after it make room, or fill what has become free.
        const withFixed = { ...columns, [columnId]: { ...column, minWidth: fixed, maxWidth: fixed } };
        const free = state.containerWidth - getUsedWidth(state);
        allocateWidthsToColumnsInRange(withFixed, state, columnWidthsById, free, columnsOrder.indexOf(columnId));
        return {};
      });
    },

    setAppliedSorting: (tableId, appliedSorting) => changeColumns(tableId, () => ({ appliedSorting })),

    toggleGroupExpand(tableId, groupKey) {
      const { groupingStateByTableId } = get();
      const state = groupingStateByTableId[tableId];
      if (!state) return;
      const collapsedGroupIds = state.collapsedGroupIds.includes(groupKey)
        ? state.collapsedGroupIds.filter((key) => key !== groupKey)
        : [...state.collapsedGroupIds, groupKey];
      set({ groupingStateByTableId: { ...groupingStateByTableId, [tableId]: { ...state, collapsedGroupIds } } });
      persistGroupingState(tableId);
    },

    resetToDefault(tableId) {
      const all = get();
      const order = all.originalColumnsOrderByTableId[tableId];
      const columns = all.columnsByTableIdByColumnId[tableId];
      const state = all.columnsStateByTableId[tableId];
      if (!order || !columns || !state) return;
      all.createTable(tableId, {
        containerWidth: state.containerWidth,
        columns: order.map((id) => columns[id]!),
        hydrateFromLocalStorage: false,
        groupingConfig: all.groupingConfigByTableId[tableId],
      });
      persistColumnsState(tableId);
      persistGroupingState(tableId);
    },

    setIsDraggingColumn: (isDraggingColumn) => set({ isDraggingColumn }),
  };
});
