import type { Feature } from '@/core/centralStore/feature';
import { addWebSocketStatusListener, getWebSocketStatus } from '@/core/socket/connection';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { prefetchWithTab } from '@/store/session/prefetchSelectedMainTabRelatedData';
import './edit-watchlist/editWatchlistScreen';
import { followActiveWatchlist } from './sync/followActiveWatchlist';
import { watchlistsWsClient } from './watchlistsWsClient';

export const watchlists: Feature = {
  start() {
    followActiveWatchlist();
    prefetchWithTab('home', async () => (await import('./watchlistOperations')).maybeFetchWatchlists());
    watchlistsWsClient.subscribe('watchlist', async ({ payload: { watchlistId, instrumentCodes } }) => {
      const { handleWatchlistUpdateViaWebSocket } = await import('./watchlistOperations');
      handleWatchlistUpdateViaWebSocket({ instrumentSetId: watchlistId, instruments: instrumentCodes });
    });
    // A browser's tab stays connected, and new lists aren't told. Phones connect anew.
    registerAppStatusChangeListener(async (status) => {
      if (status === 'active' && getWebSocketStatus() === 'connected') void (await import('./watchlistOperations')).refetchWatchlists();
    });
    let hasBeenConnected = false;
    addWebSocketStatusListener(async (status) => {
      if (status !== 'connected') return;
      // What another device changed meanwhile wasn't told, and the next change here sends the whole list.
      if (hasBeenConnected) void (await import('./watchlistOperations')).refetchWatchlists();
      hasBeenConnected = true;
    });
  },
};
