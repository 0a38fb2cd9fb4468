import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** Where customers arrange their lists. */
export const editHomeScreen = registerScreen({
  id: 'editHome',
  header: { getTitle: (translate) => translate('home.edit.title') },
  layouts: LayoutPresets.SingleColumn(['editHome', 'editWatchlist']),
  content: lazy(() => import('./EditHomeScreenContent').then((module) => module.EditHomeScreenContent)),
});
