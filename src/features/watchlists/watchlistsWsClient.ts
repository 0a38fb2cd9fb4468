import { z } from 'zod';
import { createDirectClient } from '@/core/socket/createDirectClient';

export const WatchlistUpdateSchema = z.object({
  /** Of an instrument set, not of a watchlist. */
  watchlistId: z.number(),
  instrumentCodes: z.array(z.string()),
});

/** Tells of new contents of watchlists and automated lists. */
export const watchlistsWsClient = createDirectClient({ events: { incoming: { watchlist: { schema: WatchlistUpdateSchema } } } });
