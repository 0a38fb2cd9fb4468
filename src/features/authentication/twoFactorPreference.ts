import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { getExceptionName } from '@/core/api/endpointErrors';
import { type TwoFactorAuthMethod, useGet2FASelectedMethod } from './twoFactorStatus';

/** Begins the set-up of an authenticator app. */
export const useGetAuthAppSecret = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'getAuthAppSecret',
      method: 'POST',
      path: '/rest/v1/two-factor-auth/preference/auth-app/setup',
      payload: { body: z.object({ token: z.string() }) },
      response: z.object({ secret: z.string() }),
    },
    options: { isIdempotent: true },
  },
});

export const useSwitchAuthAppPreference = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'switchAuthAppPreference',
      method: 'POST',
      path: '/rest/v1/two-factor-auth/preference/auth-app/activate',
      payload: { body: z.object({ authenticationCode: z.string(), token: z.string() }) },
      response: z.object({ backupCode: z.string() }),
    },
  },
});

export const useSwitchTrustedDevicePreference = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'switchTrustedDevicePreference',
      method: 'PUT',
      path: '/rest/v1/two-factor-auth/preference/trusted-device-confirmation',
      payload: { body: z.object({ token: z.string() }) },
    },
  },
});

/** The token is too old: a new start of the set-up brings the next one. */
export const isSetUpExpired = ({ info }: { info: unknown }): boolean => getExceptionName(info) === 'InvalidAuthorisation';

/** For a customer who has lost the authenticator app. The token sets up the next one. */
export const useResetAuthApp = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'resetAuthApp',
      method: 'POST',
      path: '/rest/v1/two-factor-auth/preference/auth-app/reset',
      payload: { body: z.object({ backupCode: z.string() }) },
      response: z.object({ token: z.string() }),
    },
  },
});

const writeMethod = (method: TwoFactorAuthMethod) => () =>
  void useGet2FASelectedMethod.updateData({}, (data) => void (data.method = method));

/** Called once at start-up. */
export function startFollowingTwoFactorPreference(): void {
  useSwitchAuthAppPreference.onDidExecute(writeMethod('otp'));
  useSwitchTrustedDevicePreference.onDidExecute(writeMethod('trusted-device-confirmation'));
  // Without an answer it may have changed all the same.
  const inDoubt = { undo() {}, refetch: () => useGet2FASelectedMethod.execute({}, { staleAfterMs: 0 }) };
  useSwitchAuthAppPreference.onWillExecute(() => inDoubt);
  useSwitchTrustedDevicePreference.onWillExecute(() => inDoubt);
}
