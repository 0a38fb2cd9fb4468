import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** Open the flyouts below with the functions of `watchlistActions`, which first make sure that they may open. */
export type AddInstrumentToWatchlistParams = {
  ticker: string;
  sourceUI: string;
  /** Also when the customer must do something else first. */
  onWatchlistPress?: () => void;
};

export const addInstrumentToWatchlistFlyout = registerFlyout<AddInstrumentToWatchlistParams>({
  id: 'addInstrumentToWatchlist',
  header: { getTitle: (translate) => translate('watchlist.add-to-list') },
  content: lazy(() => import('./edit-watchlist/AddInstrumentToWatchlistContent').then((module) => module.AddInstrumentToWatchlistContent)),
});

export const createWatchlistFlyout = registerFlyout<{ type: 'new' }>({
  id: 'createWatchlist',
  shouldAvoidKeyboard: true,
  header: { getTitle: (translate) => translate('watchlist.create') },
  content: lazy(() => import('./edit-watchlist/CreateWatchlistContent').then((module) => module.CreateWatchlistContent)),
});

export const listSettingsFlyout = registerFlyout<{ watchlistId: number }>({
  id: 'listSettings',
  header: { getTitle: (translate) => translate('watchlists-bar.list-settings') },
  content: lazy(() => import('./edit-watchlist/ListSettingsFlyoutContent').then((module) => module.ListSettingsFlyoutContent)),
});

/** Lets the customer choose the active list. Anchor it to what is pressed. */
export const selectWatchlistContextMenu = registerFlyout({
  id: 'watchlistsListContextMenu',
  getLabel: (translate) => translate('watchlist.lists'),
  content: lazy(() =>
    import('./active-watchlist/SelectWatchlistContextMenuContent').then((module) => module.SelectWatchlistContextMenuContent),
  ),
  scrollable: false,
  layout: { type: 'anchored', maxWidth: 245 },
});
