import { ComparisonResult } from '@/core/util/result';
import type { CoreTableColumnSort, CoreTableComparer, SortDirection } from './tableColumns';

export const isColumnSortable = ({ sort, sortBy, sortByKey }: CoreTableColumnSort<never>): boolean =>
  sort !== undefined || sortBy !== undefined || sortByKey !== undefined;

type Value = number | string | null | undefined;

function compare(a: Value, b: Value): ComparisonResult {
  if (a! > b!) return ComparisonResult.GreaterThan;
  return a! < b! ? ComparisonResult.LessThan : ComparisonResult.Equal;
}

/** What a column sorts by, unless it compares items itself. */
function getSortValue<Item>({ sort, sortBy, sortByKey }: CoreTableColumnSort<Item>): ((item: Item) => Value) | undefined {
  if (sort) return undefined;
  return sortBy ?? (sortByKey && ((item) => item[sortByKey] as Value));
}

/** A value that is missing equals every other. */
export function getComparer<Item>(column: CoreTableColumnSort<Item>): CoreTableComparer<Item> | undefined {
  const getValue = getSortValue(column);
  return column.sort ?? (getValue && ((a, b) => compare(getValue(a), getValue(b))));
}

export const applyDirection = <Comparer extends CoreTableComparer<never> | undefined>(
  comparer: Comparer,
  direction: SortDirection,
): Comparer => (comparer && direction === 'descending' ? (a: never, b: never) => comparer(b, a) : comparer) as Comparer;

export function composeComparers<Item>(
  first: CoreTableComparer<Item> | undefined,
  second: CoreTableComparer<Item> | undefined,
): CoreTableComparer<Item> | undefined {
  return first && second ? (a, b) => first(a, b) || second(a, b) : (first ?? second);
}

const hasValue = (value: Value): boolean => value != null && !Number.isNaN(value);

/** How many items don't have what the column sorts by; prices and names often come later than the rows. */
export function countMissingValues<Item>(items: readonly Item[], column: CoreTableColumnSort<Item>): number {
  const getValue = getSortValue(column);
  return getValue ? items.filter((item) => getValue(item) === '' || !hasValue(getValue(item))).length : 0;
}

/** Items without a value come last, in both directions. */
export function sortItems<Item>(items: readonly Item[], column: CoreTableColumnSort<Item>, direction: SortDirection): readonly Item[] {
  const comparer = applyDirection(getComparer(column), direction);
  if (!comparer) return items;
  const getValue = getSortValue(column);
  if (!getValue) return items.toSorted(comparer);
  const others = items.filter((item) => !hasValue(getValue(item)));
  return [...items.filter((item) => hasValue(getValue(item))).toSorted(comparer), ...others];
}
