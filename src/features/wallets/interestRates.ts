import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { LiveOnlyInterceptor } from '@/core/api/interceptors';

/** What cash in each currency earns, as a fraction. */
export const useGetInterestRates = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInterestRates',
      method: 'GET',
      path: '/rest/cash-interest/v2/interest/rates',
      payload: {},
      response: z.record(z.string(), z.number().optional()),
    },
    interceptors: [LiveOnlyInterceptor],
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
