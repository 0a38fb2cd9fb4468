import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { declareApiCall } from '@/core/api/declareApiCall';

const payload = { query: { token: z.string() } };
/** The token names the customer, who may be logged in on another device. */
const options = { baseUrl: BaseUrlPresets.getLiveBaseUrl, isForEverybody: true };

export const verifyEmailWithToken = declareApiCall({
  access: 'write',
  route: { name: 'verifyEmailWithToken', method: 'POST', path: '/rest/v1/customers/email/verify', payload },
  options,
});

/** For a new address, which takes the place of the old one. */
export const changeAndVerifyEmailWithToken = declareApiCall({
  access: 'write',
  route: { name: 'changeAndVerifyEmailWithToken', method: 'POST', path: '/rest/v1/customers/email/change', payload },
  options,
});

declare module '@/core/api/declareApiCall' {
  interface ApiCalls {
    verifyEmailWithToken: typeof verifyEmailWithToken;
    changeAndVerifyEmailWithToken: typeof changeAndVerifyEmailWithToken;
  }
}
