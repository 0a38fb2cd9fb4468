/*
 * Registers the screens on which a customer chooses, sets up or resets the second factor; their
 * contents are loaded lazily. The parameters carry the set-up along: a token leads to a secret,
 * the token goes on to the step that takes the code, and the last step gets the backup code. The
 * switch to trusted devices has no such steps: its success screen makes the request itself before
 * it opens. Two of the screens log a changed preference when they open.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { TwoFactorAuthenticationScreenIds } from './second-factor/twoFactorScreenIds';
import { useSwitchTrustedDevicePreference } from './twoFactorPreference';

/**
 * The value is a name for analytics: the authenticator app is "auth-app" here but "otp" in
 * `TwoFactorAuthMethodSchema`, so the two can't be exchanged.
 */
const logChange = (preference: string) => AmplitudeLogger.logEvent('2fa-preference-changed', { preference });

/** Where the customer chooses the second factor. */
export const settings2FAScreen = registerScreen({
  id: 'twoFactorAuthenticationSettings',
  header: { getTitle: (translate) => translate('UIControls.TFA') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./second-factor/Settings2FAContent').then((module) => module.Settings2FAContent)),
  // Counts visits to the settings, whether or not the customer then changes anything.
  onDidOpen: () => AmplitudeLogger.logEvent('2fa-menu-item-tap', {}),
});

/** The first of four steps to an authenticator app. Without the service's authorisation it leads nowhere. */
export const enable2FAIntroScreen = registerScreen<{ token?: string }>({
  id: 'twoFactorAuthenticationEnableDownloadAuthenticator',
  header: { getLabel: (translate) => translate('TFA.download.title') },
  layouts: LayoutPresets.ShortModal(TwoFactorAuthenticationScreenIds),
  content: lazy(() => import('./second-factor/Enable2FAIntroContent').then((module) => module.Enable2FAIntroContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('2fa-enable-intro-screen-opened', {}),
});

/**
 * Needs both values: the secret to show, and the token because the next step requires it again.
 */
export const enable2FAAuthenticatorKeyScreen = registerScreen<{ secret: string; token: string }>({
  id: 'twoFactorAuthenticationEnableCopyAuthenticatorKey',
  header: { getLabel: (translate) => translate('TFA.yourKey.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./second-factor/Enable2FAAuthenticatorKeyContent').then((module) => module.Enable2FAAuthenticatorKeyContent)),
});

/**
 * Takes the token without the secret. `useSwitchAuthAppPreference` needs just this token and the
 * code that is entered, and answers with the backup code for the next screen.
 */
export const enable2FAEnterCodeScreen = registerScreen<{ token: string }>({
  id: 'twoFactorAuthenticationEnableInputAuthenticatorCode',
  header: { getLabel: (translate) => translate('TFA.enterCode.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./second-factor/Enable2FAEnterCodeContent').then((module) => module.Enable2FAEnterCodeContent)),
});

/**
 * The backup code reaches this screen only as a parameter, so whoever opens it must pass on the
 * one from the activation.
 */
export const enable2FASuccessScreen = registerScreen<{ backupCode: string }>({
  id: 'twoFactorAuthenticationEnableSuccess',
  header: { getLabel: (translate) => translate('TFA.result.activationSuccessful') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./second-factor/Enable2FASuccessContent').then((module) => module.Enable2FASuccessContent)),
  // Logs on opening and makes no request, so open this screen only after the app has been
  // activated.
  onDidOpen: () => logChange('auth-app'),
});

/** Opens once trusted devices confirm the customer's log-ins. */
export const change2FAPreferenceSuccessScreen = registerScreen<{ token?: string }>({
  id: 'change2FAPreferenceSuccess',
  header: { getLabel: (translate) => translate('TFA.preference-change.success.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./second-factor/Change2FAPreferenceSuccessContent').then((module) => module.Change2FAPreferenceSuccessContent),
  ),
  // Without a token nothing is sent and the screen silently stays closed. With one, the switch is
  // made first: a failure shows its own message and returns `continue: false`, so "success" is
  // never shown for a refused switch. A success also updates the selected method, through the
  // listener in `startFollowingTwoFactorPreference`.
  async onWillOpen({ token }) {
    if (!token) return { continue: false };
    const result = await useSwitchTrustedDevicePreference.execute({ body: { token } });
    if (!result.ok) result.error.handle();
    return { continue: result.ok };
  },
  // Comes after the request in `onWillOpen`, so a refused switch isn't logged as a change.
  onDidOpen: () => logChange('trusted-device-confirmation'),
});

/** Takes a backup code for the lost authenticator app, and leads to the set-up of the next one. */
export const reset2FAAppFlyout = registerFlyout({
  id: 'reset2FAApp',
  header: { getTitle: (translate) => translate('TFA.enterBackupCode') },
  content: lazy(() => import('./second-factor/Reset2FAAppContent').then((module) => module.Reset2FAAppFlyoutContent)),
  shouldAvoidKeyboard: true,
});
