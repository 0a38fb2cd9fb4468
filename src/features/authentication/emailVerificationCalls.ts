import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createEndpoint } from '@/core/api/createEndpoint';

const payload = { query: { token: z.string() } };
/** The token names the customer, who may be logged in on another device. */
const options = { baseUrl: BaseUrlPresets.getLiveBaseUrl, isForEverybody: true };

export const verifyEmailWithToken = createEndpoint({
  access: 'write',
  route: { name: 'verifyEmailWithToken', method: 'POST', path: '/rest/v1/customers/email/verify', payload },
  options,
});

/** For a new address, which takes the place of the old one. */
export const changeAndVerifyEmailWithToken = createEndpoint({
  access: 'write',
  route: { name: 'changeAndVerifyEmailWithToken', method: 'POST', path: '/rest/v1/customers/email/change', payload },
  options,
});

/** To the address that the customer has registered with. */
export const resendVerificationEmail = createEndpoint({
  access: 'write',
  route: { name: 'resendVerificationEmail', method: 'POST', path: '/rest/v1/customers/email/verification' },
  options: { baseUrl: BaseUrlPresets.getLiveBaseUrl },
});

/** For whoever mistyped their address when they registered. */
export const changeEmailAndResendVerification = createEndpoint({
  access: 'write',
  route: {
    name: 'changeEmailAndResendVerification',
    method: 'PUT',
    path: '/rest/v1/customers/email/verification',
    payload: { body: z.object({ email: z.string() }) },
  },
  options: { baseUrl: BaseUrlPresets.getLiveBaseUrl },
});
