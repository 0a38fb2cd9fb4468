import { ask } from '@/core/layout/flyouts/registerFlyout';
import { passwordAuthenticationFlyout } from './local-authentication/localAuthenticationFlyout';
import type { AuthenticationReason } from './localAuthenticationEndpoints';

/**
 * Asks who is there for what the service allows whoever holds the phone. The app's passcode doesn't tell: where there was none, anybody who
 * found the app open may just have set one. What needs a token of the service asks through `LocalAuthentication` instead.
 */
export async function confirmOwner(): Promise<boolean> {
  // The service knows no reason of this kind. The token is dropped.
  const reason: AuthenticationReason = 'VIEW_CARD_DETAILS';
  const token = await ask(passwordAuthenticationFlyout, { reason, areBiometricsUnknown: false });
  return token !== undefined;
}
