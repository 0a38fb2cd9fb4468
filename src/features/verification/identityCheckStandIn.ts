import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import type { IdentityCheck, IdentityCheckOutcome } from '@/platform/identityCheck';
import { identityCheckStandInScreen } from './identityCheckScreens';

/** Without a provider, nobody tells the service on one's own machine that a check was done. Any other service doesn't listen. */
export const useReportStandInCheck = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'reportStandInCheck',
      method: 'POST',
      path: '/stand-in/identity-checks',
      payload: { body: z.object({ token: z.string() }) },
      errors: {},
    },
    logging: { error: () => false },
  },
});

const getToken = (check: IdentityCheck): string =>
  check.provider === 'FOURTHLINE' ? check.validationCode : String((check.startData as { token?: string }).token);

/** In place of the providers' kits: whoever tries the app chooses how the check ends. */
export async function runStandInCheck(check: IdentityCheck): Promise<IdentityCheckOutcome> {
  let outcome = 'left' as IdentityCheckOutcome;
  // Above the lock too, as a kit would be.
  await identityCheckStandInScreen.openAndWait({ check, onResult: (chosen) => (outcome = chosen) }, { strategy: 'modal', zIndex: 9 });
  if (outcome === 'done') await useReportStandInCheck.execute({ body: { token: getToken(check) } });
  return outcome;
}
