import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { spawnSafe } from '@/core/util/spawnSafe';
import { Time } from '@/core/util/time';
import { receiveWatchlists } from './sync/receiveWatchlists';
import { WatchlistSchema, WatchlistsResponseSchema } from './watchlistSchemas';

const LISTS = '/rest/watchlists/v4/pinned-lists';

/** Components take `useGetWatchlists` of `./useGetWatchlists`. */
export const useGetWatchlistsEndpoint = createUseEndpoint({
  endpoint: { route: { name: 'getWatchlists', method: 'GET', path: LISTS, response: WatchlistsResponseSchema } },
  writeTo: (response) => spawnSafe('Showing the watchlists', () => receiveWatchlists(response)),
  options: { staleAfterMs: 3 * Time.HOUR },
});

export const useCreateWatchlist = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createWatchlist',
      method: 'POST',
      path: LISTS,
      payload: {
        body: z.object({
          metadata: z.object({ id: z.number().optional(), icon: z.string().optional(), readableCaption: z.string().optional() }),
          instrumentSet: z.object({ id: z.number().optional(), instruments: z.array(z.string()).optional() }).optional(),
        }),
      },
      response: WatchlistSchema,
    },
  },
});

export const useDeleteWatchlist = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'deleteWatchlist', method: 'DELETE', path: `${LISTS}/:id`, payload: { path: { id: z.number() } } },
    options: { isIdempotent: true },
  },
});

export const useEditWatchlist = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'editWatchlist',
      method: 'PUT',
      path: `${LISTS}/:id/metadata`,
      payload: { path: { id: z.number() }, body: z.object({ readableCaption: z.string() }) },
      response: WatchlistSchema,
    },
    options: { isIdempotent: true },
  },
});

export const useSetWatchlistInstruments = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setWatchlistInstruments',
      method: 'PUT',
      path: `${LISTS}/:watchlistId/instruments`,
      payload: { path: { watchlistId: z.number() }, body: z.array(z.string()) },
      response: WatchlistSchema,
    },
  },
});

export const useSetWatchlistsOrder = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'setWatchlistsOrder', method: 'PUT', path: `${LISTS}/reorder`, payload: { body: z.array(z.number()) } },
    options: { isIdempotent: true },
  },
});

export const useIsEditingWatchlist = (): boolean => useEditWatchlist.useIsLoading();
