import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** Open it with `openWatchlistSettings` of `watchlistActions`. */
export const editWatchlistScreen = registerScreen<{ watchlistId: number }>({
  id: 'editWatchlist',
  header: { getTitle: (translate) => translate('watchlists-bar.list-settings') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./EditWatchlistScreenContent').then((module) => module.EditWatchlistScreenContent)),
});
