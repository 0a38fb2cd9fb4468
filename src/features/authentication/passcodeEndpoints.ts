import { z } from 'zod';
import { getLiveBaseUrl } from '@/core/api/apiConfiguration';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';

export const useChangePasscodePreferences = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'changePasscodePreferences',
      method: 'PUT',
      path: '/rest/authentication/v1/passcode/preferences',
      payload: { body: z.object({ gracePeriodSeconds: z.number() }) },
    },
    options: { isIdempotent: true },
  },
});

/** Uses the authorisation up. Without it no forgotten passcode is replaced. */
export const useVerifyResetPasscodeToken = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'useVerifyResetPasscodeToken',
      method: 'POST',
      path: '/rest/v1/authorisation/token/passcode-reset',
      payload: { body: z.object({ token: z.string() }) },
    },
    options: { baseUrl: getLiveBaseUrl },
  },
});
