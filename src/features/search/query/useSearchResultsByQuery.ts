import { useEffect, useMemo, useState } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useEventCallback } from '@/core/util/hooks';
import { getIsSearchResultInstrumentViewOnlyForTradingTypeAndDealer } from '@/features/instruments/viewOnly';
import { useCustomerState } from '@/store/customer/customer';
import type { SearchPaginatedSection, SearchResultInstrument } from '../results/foundInstruments';
import { getSearchTradableInstrumentsPageSize } from '../searchSlice';
import { getCountStatsForTradingTypeAndDealer } from './countStats';
import { readSearchAnswer } from './searchHits';
import { useAlgoliaPaginatedResults } from './useAlgoliaPaginatedResults';

type Section = 'tradable' | 'viewOnly';
type Progress = {
  query: string;
  /** How many instruments that can be bought are shown, if there are so many. */
  shown: number;
  /** Pages are loaded until this section has more than that. */
  wanted?: { section: Section; than: number };
};

/**
 * The results of the query in two sections, both from the pages of one answer. What is on display stays where it is: what comes
 * later goes to the end of its section, and to the upper one only when the customer asks for more of it or nothing stands below.
 */
export function useSearchResultsByQuery(query: string) {
  const results = useAlgoliaPaginatedResults(query, { transformItems: readSearchAnswer });
  const pageSize = useReduxState(getSearchTradableInstrumentsPageSize);
  const tradingType = useCustomerState(({ currentAccount }) => currentAccount?.tradingType);
  const dealer = useCustomerState((customer) => customer.dealer);
  const country = useCustomerState(({ countryOfResidence }) => countryOfResidence);

  const found = useMemo(() => {
    const sections: Record<Section, SearchResultInstrument[]> = { tradable: [], viewOnly: [] };
    const known = new Set<string>();
    for (const result of results.data) {
      // The index may have moved between two pages.
      if (known.has(result.ticker)) continue;
      known.add(result.ticker);
      const isViewOnly =
        !!tradingType && !!dealer && getIsSearchResultInstrumentViewOnlyForTradingTypeAndDealer(result, tradingType, dealer, country);
      sections[isViewOnly ? 'viewOnly' : 'tradable'].push(result);
    }
    return sections;
  }, [results.data, tradingType, dealer, country]);

  const counts = useMemo(
    () =>
      tradingType && dealer
        ? getCountStatsForTradingTypeAndDealer(tradingType, dealer, results.resultsStats, found.viewOnly.length, country)
        : undefined,
    [results.resultsStats, found, tradingType, dealer, country],
  );

  const [stored, setProgress] = useState<Progress>({ query, shown: pageSize });
  const progress = stored.query === query ? stored : { query, shown: pageSize };
  const isAnswered = results.query === query;
  const { tradable, viewOnly } = found;
  const shown = Math.min(progress.shown, tradable.length);

  const { wanted } = progress;
  const isWaiting = isAnswered && !!wanted && found[wanted.section].length <= wanted.than && !results.isLastPage && !results.hasFailed;
  const { loadMore, isLoading } = results;
  useEffect(() => {
    if (isWaiting && !isLoading) loadMore();
    // Each page that has come without any of them asks for the next, however quickly it came.
  }, [isWaiting, isLoading, results.data, loadMore]);

  // A list reports its end again and again: neither a short one nor a failure may start anything by that.
  const canLoad = isAnswered && !isWaiting && !results.hasFailed;
  const areAllTradableLoaded = results.isLastPage || (!!counts && tradable.length >= counts.tradableInstrumentsCount);
  const areAllTradableShown = areAllTradableLoaded && shown === tradable.length;
  // Of those that can't be bought there are at least as many as counted.
  const areAllViewOnlyLoaded = results.isLastPage || (viewOnly.length === 0 && !counts?.viewOnlyInstrumentsCount);
  const showMoreTradable = useEventCallback(() => {
    if (!canLoad || areAllTradableShown) return;
    setProgress({ query, shown: shown + pageSize, wanted: { section: 'tradable', than: shown } });
  });
  const loadMoreViewOnly = useEventCallback(() => {
    if (!canLoad || areAllViewOnlyLoaded) return;
    // Those above stay as many as they are.
    setProgress({ query, shown, wanted: { section: 'viewOnly', than: viewOnly.length } });
  });

  const visible = useMemo(() => (isAnswered ? found : narrow(found, query)), [isAnswered, found, query]);
  const shownTradable = useMemo(
    () => (visible.tradable.length > progress.shown ? visible.tradable.slice(0, progress.shown) : visible.tradable),
    [visible, progress.shown],
  );
  return useMemo(() => {
    const getSection = (
      section: Section,
      rest: Pick<SearchPaginatedSection, 'data' | 'isLastPage' | 'loadMore'>,
    ): SearchPaginatedSection => ({
      query: results.query,
      resultsStats: results.resultsStats,
      sendEvent: results.sendEvent,
      retry: results.hasFailed && isAnswered ? loadMore : undefined,
      isLoading: !isAnswered || (isWaiting && wanted?.section === section),
      ...rest,
    });
    return {
      isLoading: !isAnswered && !results.hasFailed,
      hasFailed: results.hasFailed,
      refresh: results.refresh,
      counts,
      tradableResults: getSection('tradable', {
        data: shownTradable,
        isLastPage: !isAnswered || areAllTradableShown,
        loadMore: showMoreTradable,
      }),
      viewOnlyResults: getSection('viewOnly', {
        data: visible.viewOnly,
        isLastPage: !isAnswered || areAllViewOnlyLoaded,
        loadMore: loadMoreViewOnly,
      }),
    };
  }, [
    visible,
    shownTradable,
    results,
    counts,
    isAnswered,
    isWaiting,
    wanted,
    loadMore,
    areAllTradableShown,
    areAllViewOnlyLoaded,
    showMoreTradable,
    loadMoreViewOnly,
  ]);
}

/** Until the answer comes, of the rows before it those that the new query finds as well. */
function narrow(found: Record<Section, SearchResultInstrument[]>, query: string) {
  const words = query.toLowerCase().split(/\s+/);
  const matches = ({ shortName, fullName }: SearchResultInstrument) => {
    const text = `${shortName} ${fullName.replace(/<\/?mark>/g, '')}`.toLowerCase();
    return words.every((word) => text.includes(word));
  };
  return { tradable: keep(found.tradable, matches), viewOnly: keep(found.viewOnly, matches) };
}

/** The same list when all of it stays. */
function keep<Item>(list: Item[], matches: (item: Item) => boolean): Item[] {
  const kept = list.filter(matches);
  return kept.length === list.length ? list : kept;
}
