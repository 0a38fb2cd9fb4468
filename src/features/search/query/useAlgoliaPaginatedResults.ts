/*
 * Turns the library's endless list of hits into a section of results with its paging, loading and
 * failure state. The hook compares the query it is given with that of the last answer, and the two
 * must agree before another page can be asked for. Rows and statistics keep their identity while
 * their content is the same, so that the memoised section doesn't change on every render.
 */
import { useMemo, useRef } from 'react';
import { useInfiniteHits, useInstantSearch } from 'react-instantsearch-core';
import { z } from 'zod';
import { EmptyArray } from '@/core/util/empty';
import { useEventCallback } from '@/core/util/hooks';
import type { SearchPaginatedSection, SearchResultInstrument, SearchResultStats } from '../results/foundInstruments';
import { useAskAgain } from './HostedSearch';

/**
 * Facet data that isn't a record of numbers counts as empty, so that it can't make the render
 * throw.
 */
const AlgoliaResultStatsDataSchema = z.record(z.string(), z.number()).catch({});

type Options = { transformItems: (hits: readonly unknown[], answer: { results: object }) => SearchResultInstrument[] };

/** All pages that have come, of the query of the last answer: that may still be an earlier one. */
export function useAlgoliaPaginatedResults(
  query: string,
  { transformItems }: Options,
): SearchPaginatedSection & { hasFailed: boolean; refresh: () => void } {
  const { status } = useInstantSearch();
  const refresh = useAskAgain();
  const { items, isLastPage, results, showMore, sendEvent } = useInfiniteHits({
    transformItems: transformItems as never,
    escapeHTML: false,
  });
  const facets = results?.disjunctiveFacets;
  const resultsStats = useMemo<SearchResultStats>(
    () => facets?.map(({ name, data }) => ({ attribute: name, data: AlgoliaResultStatsDataSchema.parse(data) })) ?? EmptyArray,
    [facets],
  );
  // Undefined before the first answer, which equals no query and so counts as loading.
  const answered = results?.query;
  // With "app" wanted and "ap" answered this is true even if the status is idle.
  const isLoading = query !== answered || status === 'loading' || status === 'stalled';
  const loadMore = useEventCallback(() => {
    if (!isLastPage && !isLoading) showMore();
  });
  const data = useSameList(items as unknown as SearchResultInstrument[]);
  const hasFailed = status === 'error';
  return useMemo(
    () => ({
      query: answered,
      data,
      isLoading: isLoading && !hasFailed,
      isLastPage,
      loadMore,
      retry: hasFailed ? loadMore : undefined,
      resultsStats,
      hasFailed,
      refresh,
      // The library takes the hit before the name of the event, the other way round from here.
      sendEvent: (name, result) => sendEvent('conversion', result as never, name),
    }),
    [answered, data, isLoading, hasFailed, isLastPage, loadMore, resultsStats, refresh, sendEvent],
  );
}

/** The library makes a new list whenever anything changes. */
function useSameList<Item>(list: readonly Item[]): readonly Item[] {
  const last = useRef(list);
  // Compared by identity and in order: one row made anew is enough for a new list.
  if (list.length !== last.current.length || list.some((item, index) => item !== last.current[index])) last.current = list;
  return last.current;
}
