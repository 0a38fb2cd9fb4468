import { useEffect, useState } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useDebouncedValue, useValueDidUpdate } from '@/core/util/hooks';
import { openSearchResultsScreen } from '../results/searchResultsScreen';
import { getSearchDebounceTime } from '../searchSlice';
import { useSearchQueryStore } from './searchQueryStore';

export const isBlank = (text: string) => text.trim() === '';

/** The text of a search field whose results have a screen of their own. */
export function useQueryState(): [text: string, onQueryChanged: (text: string) => void] {
  const query = useSearchQueryStore((state) => state.query);
  const setQuery = useSearchQueryStore((state) => state.setQuery);
  const [text, setText] = useState(query);
  const settled = useDebouncedValue(text, useReduxState(getSearchDebounceTime));
  // Who empties the field and types the same again asks again.
  useValueDidUpdate(settled === text && settled, (wanted) => {
    if (!wanted || isBlank(wanted)) return;
    setQuery(wanted);
    void openSearchResultsScreen();
  });
  // Back from the results, the same text would find nothing any more.
  useValueDidUpdate(
    useSearchQueryStore((state) => state.areSearchResultsOpened),
    (areOpened) => areOpened || setQuery(''),
  );
  // From elsewhere too.
  useEffect(() => {
    if (query === '') setText((current) => (isBlank(current) ? current : ''));
  }, [query]);

  return [
    text,
    (next) => {
      setText(next);
      if (isBlank(next)) setQuery('');
    },
  ];
}
