/*
 * Shows the instruments of one folder of the hosted search and, above them, tags for narrower
 * folders. The last entry of the screen's folder history sets the filters; the index manager asks
 * with them and an empty query, and both the list and the tags read the answer through one hook. A
 * press on a tag opens a further folder with one more refinement, and the same path runs again.
 * The hook's users have to stand inside `SearchFoldersContextProvider`.
 */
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
import { HostedSearch, useAskAgainWhile } from '../query/HostedSearch';
import { SearchByQueryIndexManager } from '../query/SearchByQueryContextProvider';
import { readSearchAnswer } from '../query/searchHits';
import { useAlgoliaPaginatedResults } from '../query/useAlgoliaPaginatedResults';
import { EmptySearchPaginatedSection, type SearchResultStats } from '../results/foundInstruments';
import { SearchDynamicResultsList } from '../results/SearchDynamicResultsList';
import { SearchInstrumentTilesSkeleton } from '../results/SearchInstrumentTilesSkeleton';
import type { FolderNavigationItem, SearchScreenParams } from '../searchParams';
import { type SearchRoot, searchSlice } from '../searchSlice';
import { openSearchFolderItem } from './openSearchFolder';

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
  // When the history is empty or ends with a folder of another kind, there is nothing to refine
  // by, and the filters stay empty.
  const item = useScreenProps<SearchScreenParams>().folderNavigationHistory.at(-1);
  return item?.type === 'browsing-folder' ? item : undefined;
}

/** Asks for what the folder on display holds. */
function FoldersIndexManager() {
  const item = useBrowsingItem();
  // Algolia joins inner arrays by OR and the outer one by AND: `{ type: ['A', 'B'], region: ['C']
  // }` becomes `[['type:A', 'type:B'], ['region:C']]`, which finds either type within that region.
  const facetFilters = useMemo(
    () => Object.entries(item?.currentRefinements ?? {}).map(([facet, values]) => values.map((value) => `${facet}:${value}`)),
    [item],
  );
  return <SearchByQueryIndexManager query="" facetFilters={facetFilters} facets={item?.nextRefinements} />;
}

/**
 * The empty query is the same one that `FoldersIndexManager` asks with.
 */
export const useSearchBrowsingFolderInstruments = () => useAlgoliaPaginatedResults('', { transformItems: readSearchAnswer });

export function SearchBrowsingFolderInstruments() {
  const translate = useTranslate();
  const isOnline = useIsOnline();
  const results = useSearchBrowsingFolderInstruments();
  const isLoadingLong = useDebouncedLoader(results.isLoading);
  const isEmpty = results.data.length === 0;
  // A failure matters just while there is nothing to show; with results on display they stay, and
  // no retry takes their place.
  useAskAgainWhile(isEmpty && results.hasFailed);
  if (isEmpty && results.hasFailed) return <Retry onRetry={results.refresh} />;
  if (isEmpty && isLoadingLong) return <SearchInstrumentTilesSkeleton />;
  // Said when online and done with loading. Offline, an empty answer doesn't prove that the folder
  // is empty, so the list is drawn without rows instead.
  if (isEmpty && isOnline && !results.isLoading) return <SearchNoResults text={translate('search.folder.empty')} />;
  return <SearchDynamicResultsList tradableResults={results} viewOnlyResults={EmptySearchPaginatedSection} />;
}

type Value = { facet: string; value: string; count: number };

/** By the first facet that tells these instruments apart. */
function findNarrower(stats: SearchResultStats, facets: readonly string[]): Value[] {
  for (const facet of facets) {
    // A facet with a single value would open a folder with the same content, so it is passed over,
    // as is one without stats. With 40 of `type` A, and 30 and 10 of `region` C and D, the facets
    // `type`, `region` give two entries, both for `region`.
    const counts = Object.entries(stats.find(({ attribute }) => attribute === facet)?.data ?? {});
    if (counts.length > 1) return counts.map(([value, count]) => ({ facet, value, count }));
  }
  return [];
}

/** One for each value of the next facet. */
function NarrowerFolders({ item }: { item: BrowsingItem }) {
  const params = useScreenProps<SearchScreenParams>();
  const translate = useTranslate();
  const { resultsStats } = useSearchBrowsingFolderInstruments();
  // The refinements as text are the key in the store. Their order counts, so the same facets
  // picked in another order make another entry.
  const path = JSON.stringify(item.currentRefinements);
  // They stand there at once when the customer comes back.
  const known = useReduxState(({ search }: SearchRoot) => search.global.browseFoldersByPath[path]) ?? EmptyArray;
  useEffect(() => {
    // Until the stats carry the first facet asked for, nothing is written, so that folders already
    // known aren't replaced by an empty array. With no facets left, the comparison is with
    // `undefined` and nothing is stored.
    if (!resultsStats.some(({ attribute }) => attribute === item.nextRefinements[0])) return;
    dispatch(searchSlice.actions.global.setBrowseFoldersByPath({ path, items: findNarrower(resultsStats, item.nextRefinements) }));
  }, [resultsStats, item, path]);
  const narrower = known as readonly Value[];
  // The entries share one facet, as `findNarrower` stops at the first that fits, so the first
  // entry speaks for them.
  const facet = narrower[0]?.facet;
  if (!facet) return null;
  // Drops the facets up to and including the chosen one: of `type`, `region`, `sector` with
  // `region` chosen, `sector` is left. Those before it had too few values to narrow by.
  const nextRefinements = item.nextRefinements.slice(item.nextRefinements.indexOf(facet) + 1);

  // Values of `type` get a translated name; those of other facets are shown as they came.
  const getName = (value: string) =>
    (facet === 'type' && getInstrumentTypeName(InstrumentTypeSchema.parse(value), translate, 'EQUITY')) || value;
  const tags = narrower.map(({ value, count }) => ({ id: value, props: { text: `${getName(value)} ${count}` } }));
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
