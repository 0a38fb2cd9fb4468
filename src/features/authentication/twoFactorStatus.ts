/*
 * Holds what the app knows of the customer's second factor, and checks whether a guarded action
 * may go on. The status and the selected method don't go stale with time, so they stay right only
 * through the listeners that are set up at start-up, which correct them in place or invalidate
 * them. The check works the other way: it asks the service on each call, lets the procedure ask
 * for the second factor on a demand, and by default is then made once more.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { TwoFactorAuthenticationRequired } from '@/core/api/TwoFactorAuthenticationRequired';
import { CustomerIdVerificationProviderSchema } from '@/core/schemas/activationState';
import { continuePress } from '@/core/util/unansweredPresses';
import { onReverificationCompleted } from '@/features/verification/reverificationEvents';
import { getAccountType } from '@/store/customer/customer';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { onReturnToApp } from '@/store/session/sessionSteps';
import { onCustomerDeviceInfoEvent } from './trustedDeviceEvents';
import { useTrustDevice, useUntrustDevice } from './trustedDevices';
import { withTwoFactorAuthenticationHandling } from './twoFactorProcedure';

/**
 * With both options at "never", an answer is neither refetched for its age nor dropped while no
 * screen uses it. A new event that affects it needs its own listener below.
 */
export const useGet2FAAuthenticationStatus = createUseEndpoint({
  endpoint: {
    route: {
      name: 'get2FAAuthenticationStatus',
      method: 'GET',
      path: '/rest/v3/two-factor-auth/status',
      response: z.object({ isEnableAllowed: z.boolean(), verificationProvider: CustomerIdVerificationProviderSchema }),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** "otp": by an authenticator app. */
export const TwoFactorAuthMethodSchema = z.enum(['otp', 'trusted-device-confirmation', 'none']);
export type TwoFactorAuthMethod = z.infer<typeof TwoFactorAuthMethodSchema>;

/**
 * Also written from outside: a successful switch in the preference endpoints sets `method`
 * directly, without a new request.
 */
export const useGet2FASelectedMethod = createUseEndpoint({
  endpoint: {
    route: {
      name: 'get2FASelectedMethod',
      method: 'GET',
      path: '/rest/v3/two-factor-auth/method',
      response: z.object({ method: TwoFactorAuthMethodSchema }),
    },
  },
  options: { staleAfterMs: 'never' },
});

/** Called once at start-up: neither is read again because of its age. */
export function startFollowingTwoFactorStatus(): void {
  // Changes the held status without a request. The inner `void` keeps the updater from returning
  // the assigned true as if it were the new data.
  const allowEnabling = () => void useGet2FAAuthenticationStatus.updateData({}, (status) => void (status.isEnableAllowed = true));
  onCustomerDeviceInfoEvent(({ isDeviceTrusted }) => isDeviceTrusted && allowEnabling());
  // Without a connection the service can't tell it unasked.
  useTrustDevice.onDidExecute(allowEnabling);
  // Trusting a device settles the answer, but untrusting one doesn't tell whether enabling is
  // still allowed, so the service is asked again.
  useUntrustDevice.onDidExecute(() => useGet2FAAuthenticationStatus.invalidate({}));
  // Both may have been changed on another device.
  onReturnToApp(() => {
    useGet2FASelectedMethod.invalidate({});
    useGet2FAAuthenticationStatus.invalidate({});
  });
  // Only the method is affected here, so the held status is left alone.
  onReverificationCompleted('MFA_SWITCH_TO_TRUSTED_DEVICE', () => useGet2FASelectedMethod.invalidate({}));
  useGetCustomerActivationState.onDataUpdated((state) => {
    // Runs on each update of the activation state, so it is kept narrow: a held "none" is read
    // again once the customer is active, while "otp" stays as it is. If no method is held, the
    // comparison fails and nothing is invalidated.
    if (state?.status === 'ACTIVE' && useGet2FASelectedMethod.getData({})?.method === 'none') useGet2FASelectedMethod.invalidate({});
  });
}

/** What the service guards with a second factor. */
export const TwoFactorAuthenticationActionSchema = z.enum([
  'cards-create-card',
  'cards-update-limit',
  'privacy-and-security',
  'my-account',
  'payments-payment-method-details',
]);
export type TwoFactorAuthenticationAction = z.infer<typeof TwoFactorAuthenticationActionSchema>;

/**
 * Declares no response, since only success or refusal counts. For a demo account the interceptor
 * answers by itself and never calls `continue`, so no request goes out and no demand can come
 * back.
 */
export const useCheckTwoFactorAuthenticationStatus = createUseEndpoint({
  endpoint: {
    route: {
      name: 'checkTwoFactorAuthenticationStatusEndpoint',
      method: 'GET',
      path: '/rest/v3/two-factor-auth/validate',
      payload: { query: { action: TwoFactorAuthenticationActionSchema, skipCodeGeneration: z.boolean() } },
      errors: { TwoFactorAuthenticationRequired },
    },
    // Practice money needs no guard.
    interceptors: [async (_request, context) => (getAccountType() === 'DEMO' ? context.ok({}) : context.continue())],
  },
});

/**
 * Takes the options from the procedure's second parameter, so one added there is accepted here
 * too. `skipCodeGeneration` is split off below, as it belongs to the query and not to the
 * procedure.
 */
type Options = Parameters<typeof withTwoFactorAuthenticationHandling>[1] & { skipCodeGeneration?: boolean };

/** Whether the customer may go on, which may take a second factor. Who gets a failure runs its `handle`. */
export const checkTwoFactorAuthenticationStatus = (
  action: TwoFactorAuthenticationAction,
  { skipCodeGeneration = false, ...options }: Options = {},
) =>
  continuePress(
    withTwoFactorAuthenticationHandling(
      () => useCheckTwoFactorAuthenticationStatus.execute({ query: { action, skipCodeGeneration } }, { staleAfterMs: 0 }),
      options,
    ),
  );
