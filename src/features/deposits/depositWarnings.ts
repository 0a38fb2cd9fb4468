import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import { handleDepositWarning } from '@/features/payments/handleDepositWarning';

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

/** Whether the deposit may go on: the customer has read what the service warns of. */
export async function heedDepositWarning(
  check: Awaited<ReturnType<typeof useDepositWarningsCheck.execute>>,
  sourceUI: DepositSourceUI,
): Promise<boolean> {
  if (check.ok) return true;
  if (check.error.type === 'DepositWarning') return handleDepositWarning(check.error.info.context.reason, sourceUI);
  check.error.handle();
  return false;
}
