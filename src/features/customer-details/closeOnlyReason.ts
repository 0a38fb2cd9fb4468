import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';

/** The account may open positions. */
export const CloseOnlyReasonNone = 'none';

/** Why the account may only close positions. */
export const useGetCustomerCloseOnlyReason = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCustomerCloseOnlyReason',
      method: 'GET',
      path: '/rest/trading/v1/customers/close-only-reason',
      response: z
        .string()
        .nullish()
        .transform((reason) => reason ?? CloseOnlyReasonNone),
    },
  },
  options: { garbageCollectAfterMs: 'never' },
});
