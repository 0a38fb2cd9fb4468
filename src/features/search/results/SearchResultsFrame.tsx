/*
 * Asks for the results of a query and decides what to show: the list, a message, a retry button or
 * a skeleton. The caller supplies the list and the skeleton, and the choice between the states
 * rests on whether the rows are empty and whether they belong to an earlier query. Loading is
 * reported upwards through a callback, and tracking functions go down through a context.
 */
import { type ComponentType, useEffect, useMemo } from 'react';
import { useIsOnline } from '@/core/api/useIsOnline';
import { FoundCount } from '@/core/ui/components/FoundCount';
import { Retry } from '@/core/ui/Retry';
import { useDebouncedLoader, useEventCallback } from '@/core/util/hooks';
import { useAskAgainWhile } from '../query/HostedSearch';
import { useSearchResultsByQuery } from '../query/useSearchResultsByQuery';
import { ArrowKeyRows } from './ArrowKeyRows';
import { type SearchPaginatedSection, type SearchResultInstrument, SearchResultsContext } from './foundInstruments';
import { getSearchResultTestId } from './SearchInstrumentTile';
import { SearchNothingFound } from './SearchNothingFound';
import { SearchResultsEmptyData } from './SearchResultsEmptyData';

type Props = {
  query: string;
  setQueryLoading: (isLoading: boolean) => void;
  noResultsText?: string;
  Skeletons: ComponentType;
  ListComponent: ComponentType<{ tradableResults: SearchPaginatedSection; viewOnlyResults: SearchPaginatedSection }>;
};

/** What both presentations have in common: what is there, what is on its way and what went wrong. */
export function SearchResultsFrame({ query, setQueryLoading, noResultsText, Skeletons, ListComponent }: Props) {
  const isOnline = useIsOnline();
  const { tradableResults, viewOnlyResults, counts, isLoading, hasFailed, refresh } = useSearchResultsByQuery(query);
  // Without a connection nothing counts as loading, so neither the skeleton nor the caller's
  // indicator is kept up by a query that can't be answered.
  const isLoadingLong = useDebouncedLoader(isLoading && isOnline);
  const tellLoading = useEventCallback(setQueryLoading);
  // `tellLoading` keeps its identity, so a caller may pass a new function at each render without
  // setting this off again.
  useEffect(() => tellLoading(isLoadingLong), [isLoadingLong, tellLoading]);

  const { sendEvent } = tradableResults;
  // Tied to `sendEvent` alone, so new rows by themselves don't redraw everything that reads the
  // context.
  const context = useMemo(
    () => ({
      searchTrackingEvents: {
        instrumentAddedToWatchlist: (result: SearchResultInstrument) => sendEvent('Instrument Added To Watchlist', result),
        instrumentAddedToPie: (result: SearchResultInstrument) => sendEvent('Instrument Added To Pie', result),
      },
    }),
    [sendEvent],
  );

  // No rows yet, but more view-only pages to come, doesn't count as empty.
  const isEmpty = tradableResults.data.length === 0 && viewOnlyResults.data.length === 0 && viewOnlyResults.isLastPage;
  // What is left of an earlier answer would pass for all there is.
  const isIncomplete = tradableResults.query !== query && (hasFailed || !isOnline);
  // A failure while rows of the current query are on screen, as with a later page, doesn't ask
  // again.
  useAskAgainWhile(hasFailed && (isEmpty || isIncomplete));
  // Each count falls back separately to the rows loaded so far: a tradable count of 120 with no
  // view-only count and 3 such rows gives 123.
  const { tradableInstrumentsCount = tradableResults.data.length, viewOnlyInstrumentsCount = viewOnlyResults.data.length } = counts ?? {};
  const count = tradableInstrumentsCount + viewOnlyInstrumentsCount;
  const getContent = () => {
    // The order matters. Usable rows win over any failure, being offline is told before a retry is
    // offered, and nothing is said to be missing until loading has ended.
    if (!isEmpty && !isIncomplete) return <ListComponent tradableResults={tradableResults} viewOnlyResults={viewOnlyResults} />;
    if (!isOnline) return <SearchResultsEmptyData localizationKey="UIControls.missingData" />;
    if (hasFailed) return <Retry onRetry={refresh} />;
    if (!isLoading) return <SearchNothingFound query={query} text={noResultsText} />;
    return isLoadingLong && <Skeletons />;
  };
  // The count is held back while loading or while the rows belong to an earlier query, as it would
  // describe the wrong answer.
  return (
    <SearchResultsContext.Provider value={context}>
      <ArrowKeyRows rowTestIdPrefix={getSearchResultTestId('')} flex={1} backgroundColor="mainBackground" testID="search-results">
        <FoundCount count={isLoading || isIncomplete ? undefined : isEmpty ? 0 : count} />
        {getContent()}
      </ArrowKeyRows>
    </SearchResultsContext.Provider>
  );
}
