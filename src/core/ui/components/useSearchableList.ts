import { useCallback, useMemo, useState } from 'react';
import { fold } from '@/core/util/text';

/** Keeps the items whose title or id holds the query, in their order. */
export function useSearchableList<Item extends { id: string; title: string }>(items: readonly Item[]) {
  const [searchQuery, setSearchQuery] = useState('');
  const searchResult = useMemo(() => {
    const query = fold(searchQuery);
    // Keyboards that complete a word put a space after it.
    return items.filter(({ id, title }) => [title, id].some((text) => fold(`${text} `).includes(query)));
  }, [items, searchQuery]);
  const onSearchQueryChange = useCallback((query = '') => setSearchQuery(query), []);
  return { searchResult, searchQuery, onSearchQueryChange };
}
