import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { AuthenticationReason, AuthenticationToken } from './localAuthenticationEndpoints';

/** Answers with a token for that reason, or with nothing. */
export const passwordAuthenticationFlyout = registerFlyout<{ reason: AuthenticationReason }, AuthenticationToken>({
  id: 'passwordAuthentication',
  header: { getTitle: (translate) => translate('authentication.password-flyout.title') },
  shouldAvoidKeyboard: true,
  content: lazy(() =>
    import('./localAuthentication/PasswordAuthenticationFlyoutContent').then((module) => module.PasswordAuthenticationFlyoutContent),
  ),
});
