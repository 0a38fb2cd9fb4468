/*
 * Defines the two requests that set a new password, one for a customer who knows the current
 * password and one for a customer who holds a recovery token. Both pass the same interceptor for
 * leaked passwords, and each describes the resulting error under its own name.
 */
import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { VulnerablePasswordInterceptor, describeVulnerablePasswordError } from './vulnerablePasswordCheck';

/**
 * The current password goes along although there is a session, so that the service can refuse a
 * change by somebody who doesn't know it.
 */
export const useChangePasswordMutation = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'changePassword',
      method: 'POST',
      path: '/rest/v3/account/change-password',
      payload: { body: z.object({ currentPassword: z.string(), newPassword: z.string() }) },
      errors: { VulnerablePasswordError: describeVulnerablePasswordError('password-change') },
    },
    interceptors: [VulnerablePasswordInterceptor],
  },
});

/** The token of the link in the e-mail stands for the customer. */
export const useResetPasswordMutation = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'resetPassword',
      method: 'POST',
      path: '/rest/v3/password-recovery/change-password',
      payload: { body: z.object({ token: z.string(), newPassword: z.string() }) },
      errors: { VulnerablePasswordError: describeVulnerablePasswordError('password-reset') },
    },
    interceptors: [VulnerablePasswordInterceptor],
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl },
  },
});
