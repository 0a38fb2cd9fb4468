import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';

/** The device that asks for the code gets none. */
export const useRejectDevice = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'rejectDevice',
      method: 'DELETE',
      path: '/rest/v3/two-factor-auth/authentication-code',
      payload: { query: { deviceId: z.string().optional() } },
    },
    options: { isIdempotent: true },
  },
});

/** Whether the customer has read the warning and still wants the code. */
export const useSubmit2faCodeFraudWarningConsent = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submit2faCodeFraudWarningConsent',
      method: 'POST',
      path: '/rest/consents/v1/2fa-code-fraud-warning',
      payload: { body: z.object({ agreed: z.boolean() }) },
    },
    options: { isIdempotent: true },
  },
});
