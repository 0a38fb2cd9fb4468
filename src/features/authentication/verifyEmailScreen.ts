/*
 * Registers the screen that asks for a verified email address, and the flyout for changing that
 * address or sending the email again. Both load their content with a dynamic import on demand, and
 * pick the component by its export's name, which has to stay in step with the module.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** Stands before whatever else an account needs, until the customer's address is verified. */
export const verifyEmailScreen = registerScreen({
  id: 'verifyEmail',
  header: { getLabel: (translate) => translate('verify-email.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./email-verification/VerifyEmailContent').then((module) => module.VerifyEmailContent)),
});

export const changeAndResendEmailFlyout = registerFlyout({
  id: 'changeAndResendEmail',
  header: { getTitle: (translate) => translate('verify-email.resend.title') },
  shouldAvoidKeyboard: true,
  content: lazy(() =>
    import('./email-verification/ChangeAndResendEmailFlyoutContent').then((module) => module.ChangeAndResendEmailFlyoutContent),
  ),
});
