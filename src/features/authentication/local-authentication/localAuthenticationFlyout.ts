import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { AuthenticationReason, AuthenticationToken } from '../localAuthenticationEndpoints';

export type PasswordQuestion = {
  reason: AuthenticationReason;
  /** The phone may know fingers or faces that aren't the customer's. */
  areBiometricsUnknown: boolean;
};

/** Answers with a token for that reason, or with nothing. */
export const passwordAuthenticationFlyout = registerFlyout<PasswordQuestion, AuthenticationToken>({
  id: 'passwordAuthentication',
  header: { getTitle: (translate) => translate('authentication.password-flyout.title') },
  shouldAvoidKeyboard: true,
  content: lazy(() => import('./PasswordAuthenticationFlyoutContent').then((module) => module.PasswordAuthenticationFlyoutContent)),
});
