import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';

/** Whether there is something that the customer should know before a deposit. */
export const useDepositWarningsCheck = createUseMutationEndpoint({
  endpoint: {
    access: 'read',
    route: {
      name: 'depositWarningsCheck',
      method: 'POST',
      path: '/rest/v1/deposit-checks/warnings',
      errors: {
        DepositWarning: { schema: z.object({ code: z.literal('DepositWarningException'), context: z.object({ reason: z.string() }) }) },
      },
    },
  },
});
