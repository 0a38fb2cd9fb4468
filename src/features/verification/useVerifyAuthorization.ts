import { z } from 'zod';
import { getLiveBaseUrl } from '@/core/api/apiConfiguration';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';

export const AuthorizationReasonSchema = z.enum([
  'RESET_PASSCODE',
  'MFA_SWITCH_TO_AUTH_APP',
  'MFA_SWITCH_TO_TRUSTED_DEVICE',
  'MFA_RESET_AUTH_APP',
  'TRUST_DEVICE',
]);
export type AuthorizationReason = z.infer<typeof AuthorizationReasonSchema>;

const refusedAs = <Type extends string>(type: Type) =>
  createEndpointErrorDescriptor({
    schema: z.object({ code: z.literal('BusinessException'), context: z.object({ type: z.literal(type) }) }),
  });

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
        ReverificationRequired: refusedAs('ReverificationRequired'),
        FailedReverification: refusedAs('FailedReverification'),
        PendingAuthorization: refusedAs('PendingReverification'),
        AccountNotActivated: refusedAs('AccountNotActivated'),
        AuthorizationRequired: refusedAs('AuthorisationRequired'),
      },
    },
    options: { baseUrl: getLiveBaseUrl, isIdempotent: true },
  },
});
