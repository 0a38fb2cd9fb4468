import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { DefaultSearchScreenParams, type SearchScreenParams } from '../searchParams';

/** What the typed query has found, in the middle of a wide window. */
export const searchResultsScreen = registerScreen<SearchScreenParams>({
  id: 'searchResults',
  header: {
    getLabel: (translate) => translate('search-results.title'),
    HeaderComponent: lazy(() => import('./SearchResultsScreenHeader').then((module) => module.SearchResultsScreenHeader)),
  },
  defaultParams: DefaultSearchScreenParams,
  keyboardHandlingEnabled: false,
  content: lazy(() => import('./SearchResultsScreenContent').then((module) => module.SearchResultsScreenContent)),
});

export const openSearchResultsScreen = () =>
  searchResultsScreen.open(DefaultSearchScreenParams, { behaviour: 'navigate', disableAnimation: true });
