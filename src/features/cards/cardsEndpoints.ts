import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';

export const useGetAccountHasEverHadCard = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAccountHasEverHadCard',
      method: 'GET',
      path: '/rest/cards/v1/accounts/has-cards',
      payload: {},
      response: z.boolean(),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
