import { z } from 'zod';
import { InstrumentsListInstrumentSetSchema, InstrumentsListMetadataSchema } from '@/core/schemas/instrumentLists';

export const WatchlistSchema = z.object({
  /** The customer's own entry: what is meant by `watchlistId` everywhere. */
  id: z.number(),
  /** A pinned list has the id of the automated list's metadata. */
  metadata: InstrumentsListMetadataSchema,
  /** A pinned list shares it with the automated list. */
  instrumentSet: InstrumentsListInstrumentSetSchema,
});
export type Watchlist = z.infer<typeof WatchlistSchema>;

export const WatchlistsResponseSchema = z.object({
  /** In each list. */
  maxAllowedInstruments: z.number(),
  /** In the customer's order. */
  lists: z.array(WatchlistSchema),
});
export type WatchlistsResponse = z.infer<typeof WatchlistsResponseSchema>;

/** "tiles" have a small chart. */
export const WatchlistsViewModeSchema = z.enum(['list', 'tiles']);
export type WatchlistsViewMode = z.infer<typeof WatchlistsViewModeSchema>;
