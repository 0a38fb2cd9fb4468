import { z } from 'zod';
import { getCustomerFacts } from '@/core/util/customerFacts';
import { getDeviceTimeZone } from '@/platform/timeZone';
import { createUseMutationEndpoint } from './createUseMutationEndpoint';

export const useSetTimeZone = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setTimeZone',
      method: 'PUT',
      path: '/rest/customers/v1/timezone',
      payload: { body: z.object({ timezone: z.string() }) },
    },
    options: { isIdempotent: true },
  },
});

/** Tells the service where a logged-in customer's device is. A failure has no consequence: the next log-in tells it again. */
export async function updateBackendTimeZone(): Promise<void> {
  const timezone = getDeviceTimeZone();
  if (timezone && getCustomerFacts().isLoggedIn) await useSetTimeZone.execute({ body: { timezone } });
}
