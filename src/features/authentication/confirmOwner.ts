import { ask } from '@/core/layout/flyouts/registerFlyout';
import { passwordAuthenticationFlyout } from './localAuthentication/localAuthenticationFlyout';
import type { AuthenticationReason } from './localAuthenticationEndpoints';
import { openPasscodeAndWaitForResult } from './passcodeScreens';
import { hasPasscode } from './passcodeStorage';

/**
 * Asks who is there for what the service allows whoever holds the phone: by the passcode, or by the password. What needs a token of the
 * service asks through `LocalAuthentication` instead.
 */
export async function confirmOwner(): Promise<boolean> {
  if (hasPasscode()) return (await openPasscodeAndWaitForResult({ autoClose: true })).success;
  // The service knows no reason of this kind. The token is dropped.
  const reason: AuthenticationReason = 'VIEW_CARD_DETAILS';
  const token = await ask(passwordAuthenticationFlyout, { reason, areBiometricsUnknown: false });
  return token !== undefined;
}
