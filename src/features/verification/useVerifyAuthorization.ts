import { z } from 'zod';
import { getLiveBaseUrl } from '@/core/api/apiConfiguration';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { describeException } from '@/core/api/endpointErrors';

export const AuthorizationReasonSchema = z.enum([
  'RESET_PASSCODE',
  'MFA_SWITCH_TO_AUTH_APP',
  'MFA_SWITCH_TO_TRUSTED_DEVICE',
  'MFA_RESET_AUTH_APP',
  'TRUST_DEVICE',
]);
export type AuthorizationReason = z.infer<typeof AuthorizationReasonSchema>;

/** Asks for the token with which one sensitive screen opens. */
export const useVerifyAuthorization = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'verifyAuthorization',
      method: 'POST',
      path: '/rest/v1/authorisation/verify',
      payload: { body: z.object({ reason: AuthorizationReasonSchema }) },
      response: z.object({ token: z.string() }),
      errors: {
        ReverificationRequired: describeException(['ReverificationRequired']),
        FailedReverification: describeException(['FailedReverification']),
        PendingAuthorization: describeException(['PendingReverification']),
        AccountNotActivated: describeException(['AccountNotActivated']),
        AuthorizationRequired: describeException(['AuthorisationRequired']),
      },
    },
    options: { baseUrl: getLiveBaseUrl, isIdempotent: true },
  },
});
