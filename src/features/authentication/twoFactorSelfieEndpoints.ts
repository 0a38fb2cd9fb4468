/*
 * Declares the requests behind a selfie as second factor, in one set for a customer with a session
 * and one for a log-in. In both, an initialize request brings what the provider needs to take the
 * selfie, and a start request then names the provider and has the result checked. Without a
 * session the first answer also holds a `selfieCheckReference`, which the start request must send
 * back. Such a log-in can also be validated, with a plain true or false as the answer.
 */
import { z } from 'zod';
import { getLiveBaseUrl } from '@/core/api/apiConfiguration';
import { createBruteForceInterceptor } from '@/core/api/bruteForceMitigation';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { CustomerIdVerificationProviderSchema } from '@/core/schemas/activationState';
import { OnfidoStartDataSchema } from '@/features/verification/onfidoStartData';

/**
 * Matches only when the code is this literal and a message is present. Both initialize routes with
 * a session declare it.
 */
const SelfieCheckInitialization = createEndpointErrorDescriptor({
  schema: z.object({ code: z.literal('InitializingException'), message: z.string() }),
});
/** What the customer sent before is still being looked at. */
const ReviewingDocuments = createEndpointErrorDescriptor({ schema: z.object({ code: z.literal('ReviewingDocumentsException') }) });

/**
 * A plain record of fields and not a `z.object`, so that it can be spread into one body together
 * with the credentials.
 */
const ApplicationSchema = { applicationId: z.string().optional(), referrer: z.string().optional() };

/**
 * Sends no body, as the session says who is asking. The answer has no reference, and the start
 * request with a session takes none.
 */
export const useInitializeFourthlineReauthWithSession = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'initializeFourthlineReauthWithSession',
      method: 'POST',
      path: '/rest/v1/fourthline/selfie-check/reauth/initialize',
      response: z.object({ validationCode: z.string() }),
      errors: { SelfieCheckInitialization },
    },
    options: { isIdempotent: true },
  },
});

/**
 * Unlike the Fourthline request it takes a body, though an empty object satisfies it because both
 * fields are optional.
 */
export const useInitializeOnfidoReauthWithSession = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'initializeOnfidoReauthWithSession',
      method: 'POST',
      path: '/rest/v1/onfido/selfie-check/reauth/initialize',
      payload: { body: z.object(ApplicationSchema) },
      response: OnfidoStartDataSchema,
      errors: { SelfieCheckInitialization },
    },
    options: { isIdempotent: true },
  },
});

/** Has the service look at the selfie that the customer has taken. */
export const useStartSelfieCheckReauthWithSession = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'startSelfieCheckReauthWithSession',
      method: 'POST',
      path: '/rest/v3/selfie-check/reauth/start',
      payload: { body: z.object({ verificationProvider: CustomerIdVerificationProviderSchema }) },
    },
    options: { isIdempotent: true },
  },
});

// Without a session every request says who the customer is.

const CredentialsSchema = { username: z.string().optional(), password: z.string().optional(), token: z.string().optional() };
/**
 * One array, and so one interceptor, serves all four requests without a session. Creating it
 * within each endpoint would give each its own, with nothing shared between them.
 */
const interceptors = [createBruteForceInterceptor()];
/**
 * `getLiveBaseUrl` is handed over uncalled, so the address isn't fixed when this module loads. The
 * four requests share this object: a change here reaches all of them.
 */
const options = { baseUrl: getLiveBaseUrl, isIdempotent: true, isAboutSession: true };

/**
 * Keep the `selfieCheckReference` of the answer: the start request below can't be made without it.
 */
export const useInitializeFourthlineReauthWithoutSession = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'initializeFourthlineReauthWithoutSession',
      method: 'POST',
      path: '/rest/v1/fourthline/reauth/init',
      payload: { body: z.object(CredentialsSchema) },
      response: z.object({ validationCode: z.string(), selfieCheckReference: z.string() }),
      errors: { ReviewingDocuments },
    },
    interceptors,
    options,
  },
});

/**
 * Extends the start data that the request with a session returns by the reference, so code that
 * reads the common fields can take either answer.
 */
export const useInitializeOnfidoReauthWithoutSession = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'initializeOnfidoReauthWithoutSession',
      method: 'POST',
      path: '/rest/v1/onfido/reauth/init',
      payload: { body: z.object({ ...ApplicationSchema, ...CredentialsSchema }) },
      response: OnfidoStartDataSchema.extend({ selfieCheckReference: z.string() }),
      errors: { ReviewingDocuments },
    },
    interceptors,
    options,
  },
});

/**
 * The credentials are optional one by one, since a log-in may go by token or by password, but the
 * reference and the provider are required.
 */
export const useStartSelfieCheckReauthWithoutSession = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'startSelfieCheckReauthWithoutSession',
      method: 'POST',
      path: '/rest/v4/reauth/start',
      payload: {
        body: z.object({
          ...CredentialsSchema,
          selfieCheckReference: z.string(),
          verificationProvider: CustomerIdVerificationProviderSchema,
        }),
      },
    },
    interceptors,
    options,
  },
});

/** Whether the log-in may go on. */
export const useValidateSelfieReauth = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'validateSelfieReauth',
      method: 'POST',
      path: '/rest/v2/reauth/validate',
      payload: { body: z.object(CredentialsSchema) },
      response: z.boolean(),
    },
    interceptors,
    options,
  },
});
