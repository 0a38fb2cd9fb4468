type Falsy = false | 0 | '' | null | undefined;
type SortKey = number | string | bigint | boolean | Date;

export function filterFalsy<T>(list: readonly (T | Falsy)[]): T[] {
  return list.filter(Boolean) as T[];
}

/** What lies below the end, which may be a fraction: as many rows as it takes to fill a height. */
export function range(start: number, end: number): number[] {
  return Array.from({ length: Math.max(0, Math.ceil(end - start)) }, (_, index) => start + index);
}

/** `remaining` holds the next list's entries, so that callers see changed content of an entry that stayed. */
export function arrayDiff<T>(previous: readonly T[], next: readonly T[], equals?: (a: T, b: T) => boolean) {
  const holder = (list: readonly T[]) => {
    if (equals) return (entry: T) => list.some((candidate) => equals(candidate, entry));
    const set = new Set(list);
    return (entry: T) => set.has(entry);
  };
  const isInPrevious = holder(previous);
  const isInNext = holder(next);
  return {
    added: next.filter((entry) => !isInPrevious(entry)),
    removed: previous.filter((entry) => !isInNext(entry)),
    remaining: next.filter(isInPrevious),
  };
}

export function sortBy<T>(list: readonly T[], getKey: (entry: T) => SortKey): T[] {
  return sortByDirection(list, getKey, 1);
}

export function sortByDescending<T>(list: readonly T[], getKey: (entry: T) => SortKey): T[] {
  return sortByDirection(list, getKey, -1);
}

export function sortByKeyDescending<Key extends PropertyKey, T extends Record<Key, SortKey>>(list: readonly T[], key: Key): T[] {
  return sortByDescending(list, (entry) => entry[key]);
}

function sortByDirection<T>(list: readonly T[], getKey: (entry: T) => SortKey, direction: 1 | -1): T[] {
  return list
    .map((entry) => ({ entry, key: getKey(entry) }))
    .sort((a, b) => (a.key < b.key ? -direction : a.key > b.key ? direction : 0))
    .map(({ entry }) => entry);
}

export function uniq<T>(list: readonly T[]): T[] {
  return [...new Set(list)];
}

export function last<T>(list: readonly T[]): T | undefined {
  return list[list.length - 1];
}

/** Null, not -1, when nothing matches. */
export function findLastIndex<T>(list: readonly T[], predicate: (entry: T) => boolean): number | null {
  for (let i = list.length - 1; i >= 0; i--) if (predicate(list[i] as T)) return i;
  return null;
}

/** The keys with their own type, in order; nothing for no record. */
export function recordKeys<Key extends string, Value>(record: Readonly<Partial<Record<Key, Value>>>): Key[];
export function recordKeys<Key extends string, Value>(record: Readonly<Partial<Record<Key, Value>>> | null | undefined): Key[] | undefined;
export function recordKeys(record: object | null | undefined): string[] | undefined {
  return record ? Object.keys(record) : undefined;
}

export function recordEntries<Key extends string, Value>(record: Readonly<Partial<Record<Key, Value>>>): [Key, Value][] {
  return Object.entries(record) as [Key, Value][];
}

/** The entries with a truthy value, in the order of the keys. */
export function pickEntriesByKeys<Key extends string, Value>(
  record: Readonly<Partial<Record<Key, Value>>>,
  keys: readonly Key[],
): Partial<Record<Key, Value>> {
  return Object.fromEntries(keys.filter((key) => record[key]).map((key) => [key, record[key]])) as Partial<Record<Key, Value>>;
}
