import { useCallback, useMemo, useState } from 'react';

/** Keeps the items whose title or id holds the query, in their order. */
export function useSearchableList<Item extends { id: string; title: string }>(items: readonly Item[]) {
  const [searchQuery, setSearchQuery] = useState('');
  const searchResult = useMemo(() => {
    const query = searchQuery.toLowerCase();
    return items.filter(({ id, title }) => title.toLowerCase().includes(query) || id.toLowerCase().includes(query));
  }, [items, searchQuery]);
  const onSearchQueryChange = useCallback((query = '') => setSearchQuery(query), []);
  return { searchResult, searchQuery, onSearchQueryChange };
}
