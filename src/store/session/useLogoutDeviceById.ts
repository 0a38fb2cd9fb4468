import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';

/** Ends the sessions of a device. Without trust it will have to confirm its next log-in. */
export const useLogoutDeviceById = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'logOutDeviceById',
      method: 'DELETE',
      path: '/rest/v1/devices/:id/logout',
      payload: { path: { id: z.string() }, query: { removeTrusted: z.boolean() } },
    },
    options: { isIdempotent: true, isAboutSession: true },
  },
});
