import { z } from 'zod';
import { CurrencySchema } from '@/core/schemas/customer';
import { LoginResponseSchema } from '@/core/schemas/login';
import { BackendFrontendSchema } from './backendFrontend';
import { createEndpoint } from './createEndpoint';
import { TwoFactorAuthenticationRequired } from './TwoFactorAuthenticationRequired';

/** What a customer answered to a demand for a second factor. */
const TwoFactorAuthSchema = z.object({
  authenticationCode: z.string().optional(),
  backupCode: z.string().optional(),
  rememberDevice: z.boolean().optional(),
});

/** A log-in chooses the sub-system; whose account is on display doesn't matter. */
const toCurrentSubSystem = (baseUrl: string) => baseUrl;

export const logInWithPassword = createEndpoint({
  access: 'write',
  route: {
    name: 'logInWithPassword',
    method: 'POST',
    path: '/rest/v1/login/password',
    payload: {
      query: { skipVersionCheck: z.boolean() },
      /** The captcha's and the one against guessing, which the service names. */
      headers: z.record(z.string(), z.string()),
      body: z.object({
        username: z.string(),
        password: z.string(),
        rememberMe: z.boolean(),
        twoFactorAuth: TwoFactorAuthSchema.optional(),
      }),
    },
    response: LoginResponseSchema,
    errors: { TwoFactorAuthenticationRequired },
  },
  options: { baseUrl: toCurrentSubSystem, isIdempotent: true, isAboutSession: true },
});

export const logInWithToken = createEndpoint({
  access: 'write',
  route: {
    name: 'logInWithToken',
    method: 'POST',
    path: '/rest/v1/login/token',
    payload: {
      query: { skipVersionCheck: z.boolean() },
      body: z.object({
        token: z.string(),
        frontend: BackendFrontendSchema,
        accountId: z.number().optional(),
        twoFactorAuth: TwoFactorAuthSchema.optional(),
      }),
    },
    response: LoginResponseSchema,
    errors: { TwoFactorAuthenticationRequired },
  },
  options: { baseUrl: toCurrentSubSystem, isIdempotent: true, isAboutSession: true },
});

/** Refused with "InvalidSession" once the session has ended. */
export const validateSessionEndpoint = createEndpoint({
  access: 'read',
  route: { name: 'validateSession', method: 'GET', path: '/rest/v1/session' },
  options: { isAboutSession: true },
});

export const getMaintenanceStatus = createEndpoint({
  access: 'read',
  route: {
    name: 'getMaintenanceStatus',
    method: 'GET',
    path: '/rest/v1/app/maintenance',
    /** More than 0 during maintenance, on every platform. */
    response: z.object({ ios_live_maintenance: z.number() }),
  },
  options: { isForEverybody: true },
});

export const getCountryOfResidenceEndpoint = createEndpoint({
  access: 'read',
  route: { name: 'getCustomerCountryOfResidence', method: 'GET', path: '/rest/v1/customers/country-of-residence', response: z.string() },
});

export const getResetAccountCurrencies = createEndpoint({
  access: 'read',
  route: {
    name: 'getResetAccountCurrencies',
    method: 'GET',
    path: '/rest/v1/customers/accounts/reset/currencies',
    response: z.array(CurrencySchema),
  },
});

export const resetAccount = createEndpoint({
  access: 'write',
  route: {
    name: 'resetAccount',
    method: 'POST',
    path: '/rest/v1/customers/accounts/reset',
    payload: { body: z.object({ amount: z.number(), currencyCode: z.string() }) },
  },
});

export const getCurrencyPairsConversionRate = createEndpoint({
  access: 'read',
  route: {
    name: 'getCurrencyPairsConversionRate',
    method: 'GET',
    path: '/rest/v1/payments/currencies/conversion-rates/:direction',
    payload: {
      path: { direction: z.enum(['buy', 'sell']) },
      /** Such as "EURUSD". */
      query: { pairs: z.array(z.string()) },
    },
    /** From a source to its target currencies. */
    response: z.record(z.string(), z.record(z.string(), z.number())),
  },
});
