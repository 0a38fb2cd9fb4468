/*
 * Registers the screens of password recovery and the request that sends the e-mail. The first
 * screen asks for the address, opening the second sends the e-mail, and the third takes the new
 * password together with the token it was opened with. A flag in this module, set and read through
 * PasswordRecovery, is shared by whoever has to know of a reset during a session.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { useRecoverPasswordMutation } from './useRecoverPasswordMutation';

export type ProvideEmailParams = { sourceUI: string; prefilledEmail?: string; allowInput?: boolean };

/**
 * The headers of both steps live in one module. A repeated import() gives the module that is
 * already loaded, so the second step needn't fetch it again.
 */
const progress = () => import('./password/PasswordRecoveryProgressHeader');

export const passwordRecoveryProvideEmailScreen = registerScreen<ProvideEmailParams>({
  id: 'passwordRecoveryProvideEmail',
  header: {
    getTitle: (translate) => translate('PasswordRecoveryViewController.title'),
    BackgroundComponent: lazy(() => progress().then((module) => module.FirstStepHeader)),
  },
  layouts: LayoutPresets.ShortModal(['passwordRecoveryEmailSent']),
  content: lazy(() => import('./password/ProvideEmailContent').then((module) => module.ProvideEmailContent)),
  // An option left out is logged as false. Of a prefilled address only its presence is logged, not
  // the address itself.
  onDidOpen: ({ sourceUI, allowInput, prefilledEmail }) =>
    AmplitudeLogger.logEvent('password-recovery-open', {
      sourceUI,
      isEmailEditable: Boolean(allowInput),
      isEmailPrefilled: Boolean(prefilledEmail),
    }),
});

/**
 * Used by the opening of the next screen and by useResendEmail. It hands back the result instead
 * of treating errors, so each caller has to look at `ok`.
 */
export const sendRecoveryEmail = (email: string) =>
  useRecoverPasswordMutation.execute({ query: { skipVersionCheck: true }, body: { email } });

/** Opens once the e-mail is on its way. */
export const passwordRecoveryEmailSentScreen = registerScreen<{ email: string; sourceUI: string }>({
  id: 'passwordRecoveryEmailSent',
  header: {
    getTitle: (translate) => translate('PasswordRecoveryViewController.title'),
    BackgroundComponent: lazy(() => progress().then((module) => module.SecondStepHeader)),
  },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./password/EmailSentContent').then((module) => module.EmailSentContent)),
  // Sends before anything is shown. After a failure the error is handled and `continue: false`
  // keeps the screen from opening, so it can't claim that an e-mail was sent, and the event in
  // onDidOpen isn't logged either.
  async onWillOpen({ email }) {
    const result = await sendRecoveryEmail(email);
    if (!result.ok) result.error.handle();
    return { continue: result.ok };
  },
  onDidOpen: ({ sourceUI }) => AmplitudeLogger.logEvent('password-recovery-email-sent', { sourceUI }),
});

/** Opened by the link, whose token stands for the customer. */
export const passwordRecoveryResetPasswordScreen = registerScreen<{ token: string }>({
  id: 'passwordRecoveryResetPassword',
  header: { getTitle: (translate) => translate('UIControls.resetPassword') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./password/ResetPasswordContent').then((module) => module.ResetPasswordContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('password-recovery-enter-new-password-screen-open', { isLoggedIn: getCustomerIsLoggedIn() }),
});

/**
 * Held in memory only: after a restart of the app it is false again. Whoever sets it to true has
 * to set it back.
 */
let isResettingPasswordWhileLoggedIn = false;

export const PasswordRecovery = {
  /** Asks for the e-mail address that the link to a new password goes to. */
  open: (params: ProvideEmailParams): void => void passwordRecoveryProvideEmailScreen.open(params, { strategy: 'modal' }),
  closeAllModals: (): void => passwordRecoveryProvideEmailScreen.closeAllModals(),
  setIsResettingPasswordWhileLoggedIn: (isResetting: boolean): void => void (isResettingPasswordWhileLoggedIn = isResetting),
  getIsResettingPasswordWhileLoggedIn: (): boolean => isResettingPasswordWhileLoggedIn,
};
