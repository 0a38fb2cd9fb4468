import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';

/** What a token is good for. */
export const AuthenticationReasonTypeSchema = z.enum([
  'WITHDRAWAL',
  'VIEW_CARD_DETAILS',
  'THREE_DOMAINS_SECURE',
  'SET_CARD_PIN',
  'CARD_WALLET_VERIFICATION',
  'UPDATE_CARDS_LIMITS',
]);
export type AuthenticationReason = z.infer<typeof AuthenticationReasonTypeSchema>;

/** Shows a protected request that the customer was there. `timeOfExpiry` is the service's time. */
export const AuthenticationTokenTypeSchema = z.object({
  token: z.string(),
  timeOfExpiry: z.number(),
  reason: AuthenticationReasonTypeSchema,
});
export type AuthenticationToken = z.infer<typeof AuthenticationTokenTypeSchema>;

/** "BIOMETRICS" when the device has more than one kind. */
export const SupportedBiometricsAuthenticationTypeSchema = z.enum(['FACE_ID', 'TOUCH_ID', 'BIOMETRICS']);
export type BiometricsAuthenticationType = z.infer<typeof SupportedBiometricsAuthenticationTypeSchema>;

export const useAuthoriseWithCredentialsEndpoint = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'authoriseWithCredentials',
      method: 'POST',
      path: '/rest/authorisation/v1/credentials/verify',
      payload: { body: z.object({ username: z.string(), password: z.string(), reason: AuthenticationReasonTypeSchema }) },
      response: AuthenticationTokenTypeSchema,
    },
    options: { isIdempotent: true, changesNothing: true },
  },
});

const refusedAs = <Type extends string>(type: Type) =>
  createEndpointErrorDescriptor({
    schema: z.object({ code: z.literal('BusinessException'), context: z.object({ type: z.literal(type) }) }),
  });

export const useAuthoriseBiometricSignatureEndpoint = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'authoriseBiometricSignature',
      method: 'POST',
      path: '/rest/authorisation/v1/signature/verify',
      payload: {
        body: z.object({
          signature: z.string(),
          reason: AuthenticationReasonTypeSchema,
          method: SupportedBiometricsAuthenticationTypeSchema,
        }),
      },
      response: AuthenticationTokenTypeSchema,
      errors: { InvalidSignature: refusedAs('InvalidSignature'), PublicKeyMissing: refusedAs('PublicKeyMissing') },
    },
    options: { isIdempotent: true, changesNothing: true },
  },
});

/** What the device has to sign next. */
export const useGetAuthorizationChallengeEndpoint = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'getAuthorizationChallenge',
      method: 'POST',
      path: '/rest/authorisation/v1/challenge',
      response: z.object({ value: z.string() }),
    },
    options: { isIdempotent: true, changesNothing: true },
  },
});

export const useSetBiometricRSAPublicKeyEndpoint = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setBiometricRSAPublicKey',
      method: 'PUT',
      path: '/rest/authorisation/v1/keys',
      payload: { body: z.object({ publicKey: z.string() }) },
    },
    options: { isIdempotent: true },
  },
});
