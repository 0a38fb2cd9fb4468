import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { LiveOnlyInterceptor } from '@/core/api/interceptors';

/** Of instruments that not everybody understands. */
export const useGetComplexInstrumentSubclasses = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getComplexInstrumentSubclasses',
      method: 'GET',
      path: '/rest/v1/complex-instruments/config/complex-types',
      response: z.array(z.string()),
    },
    options: { retryAttempts: 2 },
    interceptors: [LiveOnlyInterceptor],
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
