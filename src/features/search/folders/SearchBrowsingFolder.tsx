import { type ReactNode, useEffect, useMemo } from 'react';
import { useIsOnline } from '@/core/api/useIsOnline';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useScreenProps } from '@/core/layout/screenProps';
import { SearchNoResults } from '@/core/ui/components/SearchNoResults';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { EmptyArray } from '@/core/util/empty';
import { useDebouncedLoader } from '@/core/util/hooks';
import { InstrumentTypeSchema } from '@/features/instruments/instrument';
import { getInstrumentTypeName } from '@/features/instruments/instrumentTexts';
import { openSearchFolderItem } from '../openSearchFolder';
import { HostedSearch } from '../results/HostedSearch';
import { SearchByQueryIndexManager } from '../results/SearchByQueryContextProvider';
import { SearchDynamicResultsList } from '../results/SearchDynamicResultsList';
import { readSearchAnswer } from '../results/searchHits';
import { SearchInstrumentTilesSkeleton } from '../results/SearchInstrumentTilesSkeleton';
import { useAlgoliaPaginatedResults } from '../results/useAlgoliaPaginatedResults';
import type { FolderNavigationItem, SearchScreenParams } from '../searchParams';
import { EmptySearchPaginatedSection } from '../searchResults';
import { type SearchRoot, searchSlice } from '../searchSlice';

type BrowsingItem = Extract<FolderNavigationItem, { type: 'browsing-folder' }>;

/** A slice of the hosted search, which can be narrowed down further. */
export const SearchBrowsingFolder = ({ item }: { item: BrowsingItem }) => (
  <SearchFoldersContextProvider>
    <NarrowerFolders item={item} />
    <SearchBrowsingFolderInstruments />
  </SearchFoldersContextProvider>
);

export const SearchFoldersContextProvider = ({ children }: { children: ReactNode }) => (
  <HostedSearch>
    <FoldersIndexManager />
    {children}
  </HostedSearch>
);

function useBrowsingItem(): BrowsingItem | undefined {
  const item = useScreenProps<SearchScreenParams>().folderNavigationHistory.at(-1);
  return item?.type === 'browsing-folder' ? item : undefined;
}

/** Asks for what the folder on display holds. */
function FoldersIndexManager() {
  const item = useBrowsingItem();
  const facetFilters = useMemo(
    () => Object.entries(item?.currentRefinements ?? {}).map(([facet, values]) => values.map((value) => `${facet}:${value}`)),
    [item],
  );
  return <SearchByQueryIndexManager query="" facetFilters={facetFilters} facets={item?.nextRefinements} />;
}

export const useSearchBrowsingFolderInstruments = () => useAlgoliaPaginatedResults('', { transformItems: readSearchAnswer });

export function SearchBrowsingFolderInstruments() {
  const translate = useTranslate();
  const isOnline = useIsOnline();
  const results = useSearchBrowsingFolderInstruments();
  const isLoadingLong = useDebouncedLoader(results.isLoading);
  const isEmpty = results.data.length === 0;
  if (isEmpty && results.hasFailed) return <Retry onRetry={results.refresh} />;
  if (isEmpty && isLoadingLong) return <SearchInstrumentTilesSkeleton />;
  if (isEmpty && isOnline && !results.isLoading) return <SearchNoResults text={translate('search.folder.empty')} />;
  return <SearchDynamicResultsList tradableResults={results} viewOnlyResults={EmptySearchPaginatedSection} />;
}

type Value = { value: string; count: number };

/** One for each value of the next facet. */
function NarrowerFolders({ item }: { item: BrowsingItem }) {
  const params = useScreenProps<SearchScreenParams>();
  const translate = useTranslate();
  const { resultsStats } = useSearchBrowsingFolderInstruments();
  const [facet, ...nextRefinements] = item.nextRefinements;
  const path = JSON.stringify(item.currentRefinements);
  const counts = resultsStats.find(({ attribute }) => attribute === facet)?.data;
  // They stand there at once when the customer comes back.
  const known = useReduxState(({ search }: SearchRoot) => search.global.browseFoldersByPath[path]) ?? EmptyArray;
  useEffect(() => {
    if (!counts) return;
    const items = Object.entries(counts).map(([value, count]) => ({ value, count }));
    dispatch(searchSlice.actions.global.setBrowseFoldersByPath({ path, items }));
  }, [counts, path]);
  if (!facet || known.length < 2) return null;

  const getName = (value: string) =>
    (facet === 'type' && getInstrumentTypeName(InstrumentTypeSchema.parse(value), translate, 'EQUITY')) || value;
  const tags = (known as Value[]).map(({ value, count }) => ({ id: value, props: { text: `${getName(value)} ${count}` } }));
  return (
    <CoreView paddingVertical={10}>
      <TagsHorizontalList
        tags={tags}
        onTagPress={({ id: value }) => {
          const name = getName(value);
          const currentRefinements = { ...item.currentRefinements, [facet]: [value] };
          return openSearchFolderItem(params, { type: 'browsing-folder', currentRefinements, nextRefinements, name }, name);
        }}
        testID="search-narrower-folders"
      />
    </CoreView>
  );
}
