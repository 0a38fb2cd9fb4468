import { useEffect, useMemo, useRef, useState } from 'react';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useEventCallback } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { countMissingValues, sortItems } from './columnSorting';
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

/** Groups stand where the first of their items does; a collapsed one hides its items, but never its last: that has no button to open it. */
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
    const isExpanded = members.length === 1 || !collapsedGroupIds.includes(key);
    const row = { key, group: getGroup(key, members), items: members, isExpanded };
    return isExpanded ? [row, ...members.map(toRow)] : [row];
  });
}

/** For so many seconds a table waits for the values that it sorts by. */
const LONGEST_WAIT = 10;

/**
 * Sorted when the customer asks for it or comes back, when a row comes or goes, and as the first values arrive. Meanwhile values may
 * change: a row that moved with each of them couldn't be read, let alone pressed.
 */
export function useSortedItems<Item>(
  items: readonly Item[],
  getKey: (item: Item) => string,
  columns: Readonly<Record<string, AnyColumn>>,
  sorting: CoreTableAppliedSorting | null,
): readonly Item[] {
  const last = useRef<{ sorting: CoreTableAppliedSorting; ranks: ReadonlyMap<string, number>; missing: number; run: number }>(undefined);
  const [run, setRun] = useState(0);
  const column = sorting ? (columns[sorting.columnId] as CoreTableColumnSort<Item> | undefined) : undefined;

  const sortAnew = () => setRun((count) => count + 1);
  const lookForArrivals = useEventCallback(() => {
    if (column && last.current && countMissingValues(items, column) < last.current.missing) sortAnew();
  });
  useEffect(() => {
    if (!last.current?.missing) return;
    let seconds = 0;
    const timer = setInterval(() => {
      lookForArrivals();
      if (++seconds === LONGEST_WAIT) clearInterval(timer);
    }, Time.SECOND);
    return () => clearInterval(timer);
  }, [sorting, items.length, lookForArrivals]);

  const wasAway = useRef(false);
  useFocusEffect(() => {
    if (wasAway.current) sortAnew();
    return () => void (wasAway.current = true);
  });

  return useMemo(() => {
    if (!sorting || !column) return items;
    const ranks = last.current?.sorting === sorting && last.current.run === run ? last.current.ranks : undefined;
    if (ranks?.size === items.length && items.every((item) => ranks.has(getKey(item)))) {
      return items.toSorted((a, b) => ranks.get(getKey(a))! - ranks.get(getKey(b))!);
    }
    const sorted = sortItems(items, column, sorting.sortDirection);
    last.current = {
      sorting,
      ranks: new Map(sorted.map((item, index) => [getKey(item), index])),
      missing: countMissingValues(items, column),
      run,
    };
    return sorted;
  }, [items, getKey, column, sorting, run]);
}
