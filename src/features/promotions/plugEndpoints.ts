import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import type { PlugLocation } from './plugSchemas';
import { usePlugsStore } from './plugStore';

export const useDeactivatePlug = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'deactivatePlug',
      method: 'DELETE',
      path: '/rest/plugs/v1/account-plugs',
      payload: { query: { name: z.string(), location: z.string() } },
    },
    options: { isIdempotent: true },
  },
  onWillExecute: ({ query }) => usePlugsStore.getState().deletePlugByNameAndLocation(query.name, query.location),
});

/** For good. Should the service not hear of it, the next connection brings the plug back. */
export const deactivatePlug = (name: string, location: PlugLocation): void => void useDeactivatePlug.execute({ query: { name, location } });
