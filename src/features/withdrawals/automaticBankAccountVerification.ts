import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';

/** Whether the customer's bank can say whose account it is. */
export const useGetIsAutomaticBankAccountVerificationSupported = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getIsWithdrawAutomaticVerificationIsSupported',
      method: 'GET',
      path: '/rest/payment-methods/v1/bank-accounts/automatic-verification-supported',
      payload: { query: { bankAccountId: z.string() } },
      response: z.boolean(),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
