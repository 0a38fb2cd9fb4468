import { type RefObject, useMemo, useRef, useState } from 'react';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useEventCallback } from '@/core/util/hooks';
import { fold } from '@/core/util/text';

type Item = { id: string; title: string };

export type SearchSelectableListItem<T extends Item> = { type: 'search-bar' } | { type: 'no-results' } | { type: 'item'; data: T };

type Query = string | null;

function score({ id, title }: Item, query: string): number {
  const place = fold(title).indexOf(query);
  return (fold(id) === query ? 1000 : 0) + (place < 0 ? 0 : 100 / (place + 1));
}

/** The best match first: an id goes before every title, and a title the earlier it matches. The selected item leads, match or not. */
export function rankSelectableItems<T extends Item>(items: readonly T[], selectedItemId: string | undefined, query: Query): readonly T[] {
  const selected = items.find(({ id }) => id === selectedItemId);
  const wanted = fold(query ?? '').trim();
  const matches = query
    ? items
        .map((item) => ({ item, score: score(item, wanted) }))
        .filter((match) => match.score > 0)
        .toSorted((a, b) => b.score - a.score)
        .map(({ item }) => item)
    : items;
  return selected ? [selected, ...matches.filter((item) => item !== selected)] : matches;
}

type List = { scrollToOffset: (to: { offset: number; animated: boolean }) => void };

/** The rows of a list with a search field and one choice. */
export function useSearchSelectableListItems<T extends Item>({
  items,
  selectedItemId,
  flatListRef,
}: {
  items: readonly T[];
  selectedItemId?: string;
  flatListRef: Readonly<RefObject<List | null>>;
}) {
  const [searchQuery, setSearchQuery] = useState<Query>(null);
  // A choice doesn't move the rows under the finger.
  const selectedId = useRef(selectedItemId);
  selectedId.current = selectedItemId;
  const listItems = useMemo((): SearchSelectableListItem<T>[] => {
    const ranked = rankSelectableItems(items, selectedId.current, searchQuery);
    const rows = ranked.map((data) => ({ type: 'item', data }) as const);
    return [{ type: 'search-bar' }, ...(rows.length > 0 ? rows : [{ type: 'no-results' } as const])];
  }, [items, searchQuery]);

  useFocusEffect(() => () => void setTimeout(() => setSearchQuery(null), 100), [], { ignoreAppStateChanges: true });
  const onSearchQueryChange = useEventCallback((query: Query) => {
    setSearchQuery(query);
    flatListRef.current?.scrollToOffset({ offset: 0, animated: true });
  });
  return { listItems, searchQuery, onSearchQueryChange };
}
