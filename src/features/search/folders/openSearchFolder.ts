/*
 * Turns a pressed folder into an entry of the folder history and opens the folders screen one
 * entry deeper, logging the path on the way. The entry differs by type: a preset keeps its id, to
 * be looked up when it is drawn, while a browsing folder carries its refinements itself.
 */
import { Keyboard } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { Translate } from '@/core/l10n/translate';
import type { OpenOptions } from '@/core/layout/screenProps';
import type { FolderNavigationItem, SearchScreenParams } from '../searchParams';
import type { SearchFolder } from './searchFolder';
import { searchFoldersScreen } from './searchFoldersScreen';

/**
 * An empty key, as a watchlist may have, is not looked up and gives the fallback; so does an empty
 * translation.
 */
export const getSearchFolderText = (translate: Translate, localizationKey: string, fallbackText: string): string =>
  (localizationKey && translate(localizationKey)) || fallbackText;

export function extractNavigationItemFromFolder(folder: SearchFolder, translate: Translate): FolderNavigationItem {
  const name = getSearchFolderText(translate, folder.localizationKey, folder.fallbackText);
  if (folder.type === 'preset') return { type: 'preset-folder', folderId: folder.id, name };
  const { initialRefinement, algoliaFacets } = folder;
  // With facets ['sector', 'country'] and a first refinement on sector, country is what is left to
  // narrow down by.
  return {
    type: 'browsing-folder',
    currentRefinements: initialRefinement,
    nextRefinements: algoliaFacets.filter((facet) => !(facet in initialRefinement)),
    name,
  };
}

/** One step further than the screen with these parameters. */
export function openSearchFolderItem(params: SearchScreenParams, item: FolderNavigationItem, loggedName: string, options?: OpenOptions) {
  const { folderNavigationHistory } = params;
  Keyboard.dismiss();
  AmplitudeLogger.logEvent('search-folder-opened', {
    sourceUI: params.sourceUI,
    folderPath: [...folderNavigationHistory.map(({ name }) => name), loggedName].join('/'),
  });
  // The history is copied, not pushed to, since the array still belongs to the parameters of the
  // screen that was left.
  return searchFoldersScreen.open({ ...params, folderNavigationHistory: [...folderNavigationHistory, item] }, options);
}

export const onSearchFolderPressed = (params: SearchScreenParams, folder: SearchFolder, translate: Translate, options?: OpenOptions) =>
  openSearchFolderItem(params, extractNavigationItemFromFolder(folder, translate), folder.fallbackText, options);
