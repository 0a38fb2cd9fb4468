import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { DefaultSearchScreenParams, type SearchScreenParams } from '../searchParams';

/** What lies in the last folder of the history. Each further folder is a screen of its own. */
export const searchFoldersScreen = registerScreen<SearchScreenParams>({
  id: 'searchFolders',
  header: {
    textAlignment: 'left',
    getLabel: (_translate, { folderNavigationHistory }) => folderNavigationHistory.at(-1)?.name,
    TitleComponent: lazy(() => import('./SearchFoldersScreenHeader').then((module) => module.SearchFoldersScreenHeader)),
  },
  defaultParams: DefaultSearchScreenParams,
  content: lazy(() => import('./SearchFoldersScreenContent').then((module) => module.SearchFoldersScreenContent)),
});
