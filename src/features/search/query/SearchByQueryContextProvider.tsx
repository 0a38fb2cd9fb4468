import { type ReactNode, useEffect } from 'react';
import { useConfigure, useInstantSearch, useSearchBox } from 'react-instantsearch-core';
import { useIsOnline } from '@/core/api/useIsOnline';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { useCustomerDealer, useCustomerUuid } from '@/store/customer/customer';
import type { SearchScreenParams } from '../searchParams';
import { getSearchPresetFilterQueries } from '../searchSlice';
import { HostedSearch } from './HostedSearch';
import { SearchHitsPerPage, getSearchDisjunctiveFacets, searchAttributesToHighlight, searchAttributesToRetrieve } from './searchFacets';
import { getErrorHandlingMiddleware, getInsightsMiddleware } from './searchMiddlewares';

/** The results of one query for everything inside. */
export const SearchByQueryContextProvider = ({ query, children }: { query: string; children: ReactNode }) => (
  <HostedSearch isIdle={query === ''}>
    <SearchByQueryIndexManager query={query} isIdle={query === ''} />
    {children}
  </HostedSearch>
);

type Options = {
  /** There is nothing to look for yet. */
  isIdle?: boolean;
  /** One value of each list. */
  facetFilters?: string[][];
  /** Facets whose values are counted as well. */
  facets?: readonly string[];
};

/** Says what is searched for. */
export function SearchByQueryIndexManager({ query, isIdle = false, facetFilters, facets }: { query: string } & Options) {
  const { setIndexUiState, addMiddlewares } = useInstantSearch();
  useSearchBox();
  useConfigure({});
  const isOnline = useIsOnline();
  const dealer = useCustomerDealer();
  const customerUuid = useCustomerUuid();
  const { showOnlyTradableInstruments } = useOptionalScreenProps<SearchScreenParams>() ?? {};
  const presets = useReduxState(getSearchPresetFilterQueries);
  const preset = showOnlyTradableInstruments ? presets?.strictRoot : presets?.root;

  useFocusEffect(() => {
    if (!isOnline || isIdle) return;
    setIndexUiState({
      page: 0,
      query,
      configure: {
        hitsPerPage: SearchHitsPerPage,
        attributesToRetrieve: searchAttributesToRetrieve,
        attributesToHighlight: searchAttributesToHighlight,
        highlightPreTag: '<mark>',
        highlightPostTag: '</mark>',
        filters: preset?.filters,
        optionalFilters: preset?.optionalFilters,
        disjunctiveFacets: [...getSearchDisjunctiveFacets(dealer), ...(facets ?? [])],
        facetFilters,
        clickAnalytics: true,
      },
    });
  }, [isOnline, isIdle, query, preset, dealer, setIndexUiState, facetFilters, facets]);

  useEffect(() => (customerUuid ? addMiddlewares(getInsightsMiddleware(customerUuid)) : undefined), [customerUuid, addMiddlewares]);
  useEffect(() => addMiddlewares(getErrorHandlingMiddleware()), [addMiddlewares]);
  return null;
}
