import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { getAccountId } from '@/store/customer/customer';

const path = '/rest/consents/v1/non-appropriateness-test-warning';

export const useGetNonAppropriatenessTestAwarenessStatus = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getNonAppropriatenessTestAwarenessStatus',
      method: 'GET',
      path: `${path}/status`,
      response: z.object({ shouldShow: z.boolean() }),
    },
  },
  persistence: { key: getAccountId },
});
export const useLogNonAppropriatenessTestAwarenessShown = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'logNonAppropriatenessTestAwarenessShown', method: 'POST', path: `${path}/shown` },
    options: { isIdempotent: true },
  },
});
export const useDismissNonAppropriatenessTestAwareness = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'dismissNonAppropriatenessTestAwareness', method: 'POST', path: `${path}/dismiss` },
    options: { isIdempotent: true },
  },
});
