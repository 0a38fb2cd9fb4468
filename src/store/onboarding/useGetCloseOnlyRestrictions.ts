import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { CloseOnlyResponseSchema } from '@/core/schemas/closeOnly';

/** Whether the customer may only close positions, and whether their documents are being checked again. */
export const useGetCloseOnlyRestrictions = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCloseOnlyRestrictions',
      method: 'GET',
      path: '/rest/customers/v1/restrictions',
      /** The question on the customer's finances that is about to change. */
      payload: { query: { questionKey: z.string().optional() } },
      response: CloseOnlyResponseSchema.and(z.object({ activeVerificationRecheck: z.boolean() })),
    },
  },
});
