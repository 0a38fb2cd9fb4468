import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** Where customers arrange their lists. */
export const editHomeScreen = registerScreen({
  id: 'editHome',
  header: { getTitle: (translate) => translate('home.edit.title') },
  // An order made from old lists would undo another device's.
  onDidOpen: async () => (await import('@/features/watchlists/watchlistOperations')).refetchWatchlists(),
  layouts: LayoutPresets.SingleColumn(['editHome', 'editWatchlist']),
  content: lazy(() => import('./EditHomeScreenContent').then((module) => module.EditHomeScreenContent)),
});
