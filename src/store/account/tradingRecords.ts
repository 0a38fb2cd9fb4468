import { replaceEqualDeep } from '@tanstack/query-core';
import { readMoment } from '@/core/util/calendarDate';
import { sortByDescending } from '@/core/util/collections';
import { EmptyArray } from '@/core/util/empty';
import { onAccountReset } from '@/core/util/session';

// What positions and pending orders have in common. Messages come several times a second, each about a few instruments:
// a record, or a list, that they didn't change stays the same object, and nothing that shows it is drawn again.

type TradingRecord = { code: string; created?: string | null };
/** By id, in the order of the service. */
export type Records<Item> = ReadonlyMap<string, Item>;

/**
 * With tickers, the items are all that there is of these; without, all that there is. Of tickers with unreadable records what
 * is known stays.
 */
export function updateRecords<Item extends TradingRecord>(
  stored: Records<Item>,
  items: readonly Item[],
  getId: (item: Item) => string,
  tickers: readonly string[] = [],
  unreadable: readonly string[] = [],
): Records<Item> {
  const given = new Map(items.map((item) => [getId(item), replaceEqualDeep(stored.get(getId(item)), item)]));
  for (const [id, item] of stored) if (!given.has(id) && unreadable.includes(item.code)) given.set(id, item);
  if (tickers.length === 0) return given;

  const concerned = new Set(tickers);
  let next: Map<string, Item> | undefined;
  const change = () => (next ??= new Map(stored));
  for (const [id, { code }] of stored) if (!given.has(id) && concerned.has(code)) change().delete(id);
  for (const [id, item] of given) if (item !== stored.get(id) && concerned.has(item.code)) change().set(id, item);
  return next ?? stored;
}

/** The list is made once for each state of the records and each combination of arguments. */
export function createListSelector<Item, Entry, Args extends readonly (string | boolean | undefined)[]>(
  select: (records: Records<Item>, ...args: Args) => readonly Entry[],
): (records: Records<Item>, ...args: Args) => readonly Entry[] {
  const lists = new Map<string, { records: Records<Item>; list: readonly Entry[] }>();
  onAccountReset(() => lists.clear());
  return (records, ...args) => {
    const key = args.join(' ');
    const last = lists.get(key);
    if (last?.records === records) return last.list;
    const next = select(records, ...args);
    const isUnchanged = last?.list.length === next.length && next.every((entry, index) => entry === last.list[index]);
    const list = isUnchanged ? last.list : next.length > 0 ? next : EmptyArray;
    lists.set(key, { records, list });
    return list;
  };
}

export const sortNewestFirst = <Item extends TradingRecord>(items: readonly Item[]): readonly Item[] =>
  sortByDescending(items, ({ created }) => Number(readMoment(created) ?? 0));

const groups = new WeakMap<readonly unknown[], Map<string, unknown[]>>();

/** Sorts the whole list by instrument at the first question: hundreds of rows each ask for theirs. */
export function getOfTicker<Item extends TradingRecord>(list: readonly Item[], ticker: string | undefined): readonly Item[] {
  let byTicker = groups.get(list) as Map<string, Item[]> | undefined;
  if (!byTicker) {
    byTicker = new Map();
    for (const item of list) {
      const own = byTicker.get(item.code);
      if (own) own.push(item);
      else byTicker.set(item.code, [item]);
    }
    groups.set(list, byTicker);
  }
  return byTicker.get(ticker ?? '') ?? EmptyArray;
}
