import { useMemo, useRef } from 'react';
import { sortItems } from './columnSorting';
import type {
  AnyColumn,
  CoreTableAppliedSorting,
  CoreTableColumnSort,
  CoreTableGroupRow,
  CoreTableGroupingConfig,
  CoreTableGroupingState,
  CoreTableItemRow,
} from './tableColumns';

export type CoreTableRow<Item> = CoreTableItemRow<Item> | CoreTableGroupRow<Item>;

export const isGroupRow = <Item>(row: CoreTableRow<Item>): row is CoreTableGroupRow<Item> => 'isExpanded' in row;

/** Groups stand where the first of their items does; a collapsed one hides its items. */
export function groupItems<Item>(
  items: readonly Item[],
  { getGroupKey, getGroup }: CoreTableGroupingConfig<Item>,
  { collapsedGroupIds }: Pick<CoreTableGroupingState, 'collapsedGroupIds'>,
  toRow: (item: Item) => CoreTableItemRow<Item> = (item) => ({ item }),
): CoreTableRow<Item>[] {
  const groups = new Map<string, Item[]>();
  for (const item of items) {
    const key = getGroupKey(item);
    const members = groups.get(key);
    if (members) members.push(item);
    else groups.set(key, [item]);
  }
  return [...groups].flatMap(([key, members]) => {
    const isExpanded = !collapsedGroupIds.includes(key);
    const row = { key, group: getGroup(key, members), items: members, isExpanded };
    return isExpanded ? [row, ...members.map(toRow)] : [row];
  });
}

/**
 * Sorted when the customer asks for it and when a row comes or goes. Meanwhile values may change: a row that moved with each of them
 * couldn't be read, let alone pressed.
 */
export function useSortedItems<Item>(
  items: readonly Item[],
  getKey: (item: Item) => string,
  columns: Readonly<Record<string, AnyColumn>>,
  sorting: CoreTableAppliedSorting | null,
): readonly Item[] {
  const last = useRef<{ sorting: CoreTableAppliedSorting; ranks: ReadonlyMap<string, number> }>(undefined);
  return useMemo(() => {
    const column = sorting && columns[sorting.columnId];
    if (!column) return items;
    const ranks = last.current?.sorting === sorting ? last.current.ranks : undefined;
    if (ranks?.size === items.length && items.every((item) => ranks.has(getKey(item)))) {
      return items.toSorted((a, b) => ranks.get(getKey(a))! - ranks.get(getKey(b))!);
    }
    const sorted = sortItems<Item>(items, column as CoreTableColumnSort<Item>, sorting.sortDirection);
    last.current = { sorting, ranks: new Map(sorted.map((item, index) => [getKey(item), index])) };
    return sorted;
  }, [items, getKey, columns, sorting]);
}
