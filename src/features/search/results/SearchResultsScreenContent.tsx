/*
 * Shows the results of the stored query on a screen of their own and leaves that screen once the
 * query is empty. It also tells the store that results are open and whether they are loading.
 */
import { useEffect, useLayoutEffect } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import { Skeleton } from '@/core/ui/Skeleton';
import { SearchByQueryContextProvider } from '../query/SearchByQueryContextProvider';
import { useSearchQueryStore } from '../query/searchQueryStore';
import type { SearchScreenParams } from '../searchParams';
import { SearchResults } from './SearchResults';

export function InstrumentListTableSkeleton() {
  const { height } = useContainerDimensions();
  return (
    <Skeleton.Container marginTop={20} marginHorizontal={20}>
      <Skeleton.Bone height={height} />
    </Skeleton.Container>
  );
}

/** Goes when the query does. */
export function SearchResultsScreenContent({ navigation }: ScreenProps<SearchScreenParams>) {
  const { query, isQueryLoading, setIsQueryLoading, setAreSearchResultsOpened } = useSearchQueryStore();
  useEffect(() => {
    setAreSearchResultsOpened(true);
    // Runs when the screen is unmounted, so the flag doesn't outlive it.
    return () => setAreSearchResultsOpened(false);
  }, [setAreSearchResultsOpened]);
  const isEmpty = query === '';
  // An empty query draws nothing, so going back is asked for in a layout effect, before that blank
  // is painted.
  useLayoutEffect(() => {
    if (isEmpty) navigation?.goBack('max');
  }, [isEmpty, navigation]);
  // Passing undefined lets `SearchResults` fall back to its default skeleton; null would not.
  return (
    !isEmpty && (
      <SearchByQueryContextProvider query={query}>
        <SearchResults
          query={query}
          setQueryLoading={setIsQueryLoading}
          Skeletons={isQueryLoading ? InstrumentListTableSkeleton : undefined}
        />
      </SearchByQueryContextProvider>
    )
  );
}
