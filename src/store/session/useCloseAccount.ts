/*
 * Sends the request that deactivates the customer, and pairs two kinds of refusal with an
 * explanation given through the customer callbacks.
 */
import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { customerCallbacks } from '@/store/customer/customerCallbacks';

/**
 * Both refusals share one code, so only the context's type tells them apart:
 * 'DeactivationNotPossible' is explained as 'NotPossible'.
 */
const refusal = (reason: 'CashIsaInterest' | 'NotPossible', type: string) =>
  createEndpointErrorDescriptor({
    schema: z.object({ code: z.literal('DeactivationException'), context: z.object({ type: z.literal(type) }) }),
    // The callback is looked up when a refusal is handled, not while this module loads.
    handle: () => customerCallbacks.explainRefusedClosing(reason),
  });

export const useCloseAccount = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'closeAccount',
      method: 'DELETE',
      path: '/rest/customers/deactivate',
      errors: {
        CashIsaInterest: refusal('CashIsaInterest', 'CashIsaInterest'),
        NotPossible: refusal('NotPossible', 'DeactivationNotPossible'),
      },
    },
  },
});
