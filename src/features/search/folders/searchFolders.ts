/*
 * Gives the folders and root ids for a search mode: those from the store, and in two modes also a
 * folder built from the customer's watchlists. Watchlists are shaped as preset folders while
 * rendering and are not written to the stored folders, so the same components can draw both kinds.
 * The map and the ids are separate hooks, joined by the watchlist root id.
 */
import { useMemo } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { getWatchlistLocalizationKey } from '@/features/watchlists/watchlistMetadata';
import {
  useHasWatchlists,
  useWatchlistInstrumentSetsById,
  useWatchlistMetadataById,
  useWatchlistsOrder,
} from '@/features/watchlists/watchlistsStore';
import type { SearchMode } from '../searchParams';
import { selectSearchFoldersById, selectStoredSearchRootFolderIds } from '../searchSlice';
import { WatchlistRootSearchFolderId } from '../start-page/searchConstants';
import type { PresetSearchFolder, SearchFolder, SearchFoldersById } from './searchFolder';

/** Who looks for something to use elsewhere finds it on their own lists too. */
const getHasWatchlistsFolder = (mode: SearchMode) => mode === 'select-instrument' || mode === 'add-to-pie';

/** With a folder of the customer's watchlists where the mode has one. */
export function useSearchFoldersByIdForSearchMode(mode: SearchMode): SearchFoldersById {
  const folders = useReduxState(selectSearchFoldersById);
  const order = useWatchlistsOrder();
  const metadataById = useWatchlistMetadataById();
  const instrumentSetsById = useWatchlistInstrumentSetsById();
  const isWanted = getHasWatchlistsFolder(mode);
  return useMemo(() => {
    // The stored map itself is returned, not a copy, so that memos which depend on it still hold.
    if (!isWanted || order.length === 0) return folders;
    const watchlists = order.flatMap((id): PresetSearchFolder[] => {
      // A watchlist without metadata or instruments is left out here, and so out of the root's
      // subfolders and count.
      const [metadata, instrumentSet] = [metadataById[id], instrumentSetsById[id]];
      if (!metadata || !instrumentSet) return [];
      // The negated id keeps watchlists apart from the service's folders: watchlist 7 becomes
      // folder -7, beside a service folder 7.
      return [
        {
          type: 'preset',
          id: -id,
          parentFolderId: WatchlistRootSearchFolderId,
          localizationKey: getWatchlistLocalizationKey(metadata) ?? '',
          fallbackText: metadata.readableCaption,
          subfolderIds: [],
          tickers: instrumentSet.instruments,
          instrumentsCountIncludingSubfoldersRecursive: instrumentSet.instruments.length,
        },
      ];
    });
    // The count is a sum over the lists, not of distinct instruments: lists of 4 and 2 give 6 even
    // when they share a ticker.
    const root: PresetSearchFolder = {
      type: 'preset',
      id: WatchlistRootSearchFolderId,
      localizationKey: 'search.category.watchlists',
      fallbackText: 'Watchlists',
      subfolderIds: watchlists.map(({ id }) => id),
      tickers: [],
      instrumentsCountIncludingSubfoldersRecursive: watchlists.reduce((sum, { tickers }) => sum + tickers.length, 0),
    };
    return { ...folders, ...Object.fromEntries([root, ...watchlists].map((folder) => [folder.id, folder])) };
  }, [isWanted, folders, order, metadataById, instrumentSetsById]);
}

export function useSearchRootFolderIds(mode: SearchMode): readonly number[] {
  const stored = useReduxState(selectStoredSearchRootFolderIds);
  // The hook stands first on purpose: the other way round, && would skip it in modes without
  // watchlists, and the order of hooks would change with the mode.
  const hasWatchlists = useHasWatchlists() && getHasWatchlistsFolder(mode);
  return useMemo(() => (hasWatchlists ? [...stored, WatchlistRootSearchFolderId] : stored), [stored, hasWatchlists]);
}

/** Of those that the service composes. @public */
export const useSearchFolderById = (id: number): SearchFolder | undefined =>
  useReduxState((state: Parameters<typeof selectSearchFoldersById>[0]) => selectSearchFoldersById(state)[id]);
