import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';

/** Ready-made pies of one theme. */
export const useGetInstitutionalPieGroup = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstitutionalPieGroup',
      method: 'GET',
      path: '/rest/pies/templates/v1/institutional/groups/:groupId',
      payload: { path: { groupId: z.int() }, query: { currencyCode: z.string().optional() } },
      response: z.object({ id: z.number(), defaultPieId: z.number() }),
    },
  },
});
