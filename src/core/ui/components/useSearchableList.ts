import { useCallback, useMemo, useState } from 'react';
import { fold } from '@/core/util/text';

/** Keeps the items whose title or id holds the query, in their order. */
export function useSearchableList<Item extends { id: string; title: string }>(items: readonly Item[]) {
  const [searchQuery, setSearchQuery] = useState('');
  const searchResult = useMemo(() => {
    // Keyboards that complete a word put a space after it.
    const find = (query: string) => items.filter(({ id, title }) => [title, id].some((text) => fold(`${text} `).includes(fold(query))));
    const found = find(searchQuery);
    // A space before it may be part of a name, or a slip.
    return found.length > 0 ? found : find(searchQuery.trimStart());
  }, [items, searchQuery]);
  const onSearchQueryChange = useCallback((query = '') => setSearchQuery(query), []);
  return { searchResult, searchQuery, onSearchQueryChange };
}
