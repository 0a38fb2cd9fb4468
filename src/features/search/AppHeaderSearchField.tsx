import { SearchBar } from '@/core/ui/components/SearchBar';
import { useSearchQueryStore } from './query/searchQueryStore';
import { useQueryState } from './query/useQueryState';

/** For the app's header, while the search is open in a wide window. Its results take the middle column. */
export function AppHeaderSearchField() {
  const [text, onQueryChanged] = useQueryState();
  const isLoading = useSearchQueryStore((state) => state.isQueryLoading);
  return (
    <SearchBar autoFocus width="100%" query={text} onQueryChanged={onQueryChanged} isLoading={isLoading} testID="app-header-search-field" />
  );
}
