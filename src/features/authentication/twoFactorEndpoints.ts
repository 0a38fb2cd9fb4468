/*
 * Declares the three requests that end a second-factor question: one sends the customer's answer,
 * the other two tell the service that a trusted device need no longer show its code. Within a
 * session `handleTwoFactorAuthenticationRequiredError` uses the first two; a log-in sends its code
 * with its own request and uses only the last, whose body has to carry the credentials.
 */
import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { TwoFactorAuthenticationRequired } from '@/core/api/TwoFactorAuthenticationRequired';

/**
 * A success accepts the open question and a failure refuses it with the error. Both fields are
 * optional, so the schema lets a body with neither through.
 */
export const useSubmitTwoFactorAuthenticationCode = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitTwoFactorAuthenticationCode',
      method: 'PUT',
      path: '/rest/v3/two-factor-auth/authentication-code',
      payload: { body: z.object({ authenticationCode: z.string().optional(), backupCode: z.string().optional() }) },
      // A wrong code may be answered with another demand, which must not ask a second time.
      errors: { TwoFactorAuthenticationRequired },
    },
    options: { isIdempotent: true },
  },
});

/** The customer's trusted device stops showing the code. */
export const useCloseTwoFactorAuthConfirmationScreenWithSession = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'closeTwoFactorAuthConfirmationScreenWithSession', method: 'PUT', path: '/rest/v3/two-factor-auth/close' },
    options: { isIdempotent: true },
  },
});

/**
 * Each field is optional, as is the whole object in the body below: a log-in may be left before it
 * has a code to pass on.
 */
const TwoFactorAuthSchema = z.object({
  rememberDevice: z.boolean().optional(),
  authenticationCode: z.string().optional(),
  backupCode: z.string().optional(),
});

/** The same for a log-in, which has no session yet. */
export const useCloseTwoFactorAuthConfirmationScreenWithoutSession = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'closeTwoFactorAuthConfirmationScreenWithoutSession',
      method: 'PUT',
      path: '/rest/v3/two-factor-auth/close-anonymous',
      payload: {
        body: z.object({
          username: z.string().optional(),
          password: z.string().optional(),
          token: z.string().optional(),
          rememberMe: z.boolean().optional(),
          twoFactorAuth: TwoFactorAuthSchema.optional(),
        }),
      },
    },
    options: { isIdempotent: true, isAboutSession: true },
  },
});
