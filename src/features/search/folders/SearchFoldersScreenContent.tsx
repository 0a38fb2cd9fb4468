/*
 * Draws the screen for the last entry of the folder history, inside the search results overlay.
 * The entry's type picks the body: a preset folder is looked up by id and its tickers become
 * result rows below its subfolders, while a browsing folder is handed on whole to a component of
 * its own. The breadcrumb stands here when the header does not carry it.
 */
import { useMemo } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { SearchNoResults } from '@/core/ui/components/SearchNoResults';
import { CoreView } from '@/core/ui/CoreView';
import { getExchangesByExchangeId } from '@/features/instruments/exchangesSlice';
import { useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { mapTickersToSearchResults } from '../results/mapTickersToSearchResults';
import type { SearchScreenParams } from '../searchParams';
import { WithSearchResultsOverlay } from '../WithSearchResultsOverlay';
import { SearchBrowsingFolder } from './SearchBrowsingFolder';
import { useSearchFoldersByIdForSearchMode } from './searchFolders';
import { SearchFoldersBreadcrumb } from './SearchFoldersBreadcrumb';
import { SearchFoldersList } from './SearchFoldersList';
import { useSearchBreadcrumbPosition } from './SearchFoldersScreenHeader';
import { SearchPresetResultsList } from './SearchPresetResultsList';

export function SearchFoldersScreenContent({ folderNavigationHistory, mode }: ScreenProps<SearchScreenParams>) {
  // An empty history gives undefined, and then neither kind of folder is drawn.
  const item = folderNavigationHistory.at(-1);
  const hasBreadcrumb = useSearchBreadcrumbPosition() === 'screen-content';
  return (
    <WithSearchResultsOverlay hideRecentSearches>
      {hasBreadcrumb && <SearchFoldersBreadcrumb />}
      {item?.type === 'preset-folder' && <PresetFolder folderId={item.folderId} mode={mode} />}
      {item?.type === 'browsing-folder' && <SearchBrowsingFolder item={item} />}
    </WithSearchResultsOverlay>
  );
}

function PresetFolder({ folderId, mode }: { folderId: number; mode: SearchScreenParams['mode'] }) {
  const translate = useTranslate();
  const folder = useSearchFoldersByIdForSearchMode(mode)[folderId];
  const exchangesById = useReduxState(getExchangesByExchangeId);
  const instrumentsByTicker = useInstrumentsByTicker();
  // An id that is gone and one that belongs to a browsing folder are both treated as no preset.
  const preset = folder?.type === 'preset' ? folder : undefined;
  // This has to run before the early return below, since hooks must be called in the same order on
  // every render.
  const results = useMemo(
    () => mapTickersToSearchResults(preset?.tickers ?? [], instrumentsByTicker, exchangesById),
    [preset, instrumentsByTicker, exchangesById],
  );
  // A watchlist may be deleted on another device while it is looked through.
  if (!preset || (results.length === 0 && preset.subfolderIds.length === 0)) {
    return <SearchNoResults text={translate('search.folder.empty')} />;
  }
  // A folder with subfolders but no instruments of its own gets here too: the rows are missing,
  // and the list's header still shows the subfolders.
  return (
    <CoreView flex={1}>
      <SearchPresetResultsList results={results} ListHeaderComponent={<SearchFoldersList folderIds={preset.subfolderIds} />} />
    </CoreView>
  );
}
