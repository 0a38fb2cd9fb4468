import { z } from 'zod';
import { getLiveBaseUrl } from '@/core/api/apiConfiguration';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { OnfidoStartDataSchema } from './onfidoStartData';
import { AuthorizationReasonSchema } from './useVerifyAuthorization';

/** Phones name the app, websites the page. */
export const ReverificationPayloadSchema = z.union([
  z.object({ reason: AuthorizationReasonSchema, applicationId: z.string() }),
  z.object({ reason: AuthorizationReasonSchema, referrer: z.string() }),
]);

export const FourthlineProviderPayloadSchema = z.object({
  provider: z.literal('FOURTHLINE'),
  providerPayload: z.object({ validationCode: z.string() }),
});
export const OnfidoProviderPayloadSchema = z.object({ provider: z.literal('ONFIDO'), providerPayload: OnfidoStartDataSchema });
export const ReverificationInitResponseSchema = z.discriminatedUnion('provider', [
  FourthlineProviderPayloadSchema,
  OnfidoProviderPayloadSchema,
]);

/** Prepares the check by which customers prove once more who they are. */
export const useReverificationInit = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'reverificationInit',
      method: 'POST',
      path: '/rest/v1/reverification/init',
      payload: { body: ReverificationPayloadSchema },
      response: ReverificationInitResponseSchema,
    },
    options: { baseUrl: getLiveBaseUrl, isIdempotent: true },
  },
});

/** Has the service look at what the provider found. */
export const useReverificationSubmit = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'reverificationSubmit',
      method: 'POST',
      path: '/rest/v1/reverification/submit',
      payload: { body: ReverificationPayloadSchema },
    },
    options: { baseUrl: getLiveBaseUrl, isIdempotent: true },
  },
});
