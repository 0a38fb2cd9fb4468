import type { Feature } from '@/core/centralStore/feature';
import { prefetchWithTab } from '@/store/session/prefetchSelectedMainTabRelatedData';
import './editWatchlistScreen';
import { followActiveWatchlist } from './followActiveWatchlist';
import './watchlistFlyouts';
import { watchlistsWsClient } from './watchlistsWsClient';

export const watchlists: Feature = {
  start() {
    followActiveWatchlist();
    prefetchWithTab('home', async () => (await import('./watchlistOperations')).maybeFetchWatchlists());
    watchlistsWsClient.subscribe('watchlist', async ({ payload: { watchlistId, instrumentCodes } }) => {
      const { handleWatchlistUpdateViaWebSocket } = await import('./watchlistOperations');
      handleWatchlistUpdateViaWebSocket({ instrumentSetId: watchlistId, instruments: instrumentCodes });
    });
  },
};
