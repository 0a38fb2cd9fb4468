import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { canDelayPasscodeMigration } from './lock/passcodeRules';

// A new passcode is chosen, confirmed and perhaps joined by biometrics, each screen in place of the one before.

/** A reset needs the token by which the service has allowed it. */
export type NewPasscode = { reason: 'create' | 'change'; token?: undefined } | { reason: 'reset'; token: string };
export type PasscodeOpenReason = NewPasscode['reason'];

const steps = ['passcodeSetScreen', 'passcodeConfirmScreen', 'passcodeEnableBiometricsScreen', 'passcodeSuccessScreen'];

/** Nothing leads out while the passcode can't be put off any longer. */
const getHeaderVisibility = () => (canDelayPasscodeMigration() ? 'always' : 'never');

export const passcodeSetScreen = registerScreen<NewPasscode>({
  id: 'passcodeSetScreen',
  header: { headerVisibility: getHeaderVisibility, getLabel: (translate) => translate('SecurityPinViewController.enterNew') },
  layouts: LayoutPresets.SingleColumn(steps),
  content: lazy(() => import('./lock/PasscodeSetContent').then((module) => module.PasscodeSetContent)),
});

export const passcodeConfirmScreen = registerScreen<NewPasscode & { passcode: string }>({
  id: 'passcodeConfirmScreen',
  header: { headerVisibility: getHeaderVisibility, getLabel: (translate) => translate('SecurityPinViewController.confirmPin') },
  layouts: LayoutPresets.SingleColumn(steps),
  content: lazy(() => import('./lock/PasscodeConfirmContent').then((module) => module.PasscodeConfirmContent)),
});

export const passcodeEnableBiometricsScreen = registerScreen<{ reason: PasscodeOpenReason }>({
  id: 'passcodeEnableBiometricsScreen',
  header: { HeaderComponent: lazy(() => import('./lock/EmptyHeaderComponent').then((module) => module.EmptyHeaderComponent)) },
  layouts: LayoutPresets.SingleColumn(steps),
  onDidOpen: () => AmplitudeLogger.logEvent('passcode-enable-biometrics-screen-opened'),
  content: lazy(() => import('./lock/PasscodeEnableBiometricsContent').then((module) => module.PasscodeEnableBiometricsContent)),
});

export const passcodeSuccessScreen = registerScreen<{ reason: PasscodeOpenReason }>({
  id: 'passcodeSuccessScreen',
  header: { getLabel: (translate) => translate('SecurityPinSettingsViewController.title') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./lock/PasscodeSuccessScreenContent').then((module) => module.PasscodeSuccessScreenContent)),
});

export type MandatoryPasscodeIntro = {
  /** It can still be put off. */
  canSkip: boolean;
  hasPreviousPasscode: boolean;
  onSetPasscode: () => void;
};

export const introSetupMandatoryPasscodeScreen = registerScreen<MandatoryPasscodeIntro>({
  id: 'introSetupMandatoryPasscodeScreen',
  header: {
    headerVisibility: ({ canSkip }) => (canSkip ? 'always' : 'never'),
    getLabel: (translate) => translate('SecurityPinSettingsViewController.title'),
  },
  layouts: LayoutPresets.SingleColumn(steps),
  content: lazy(() => import('./lock/IntroSetupMandatoryPasscodeContent').then((module) => module.IntroSetupMandatoryPasscodeContent)),
});

type AuthenticateParams = {
  /** Else whoever asked replaces it with what comes next. */
  autoClose: boolean;
  autoAuthenticateWithBiometrics?: boolean;
  showAuthenticateWithBiometrics?: boolean;
};

export type AuthenticateScreenParams = AuthenticateParams & { onAuthenticated: () => void };

export const passcodeAuthenticateScreen = registerScreen<AuthenticateScreenParams>({
  id: 'passcodeAuthenticateScreen',
  header: { headerVisibility: getHeaderVisibility, getLabel: (translate) => translate('passcode.enter.title') },
  layouts: LayoutPresets.SingleColumn(steps),
  content: lazy(() => import('./lock/PasscodeAuthenticateScreenContent').then((module) => module.PasscodeAuthenticateScreenContent)),
});

/** The customer shows that it's them before they change something. However else they leave, nothing happens. */
export async function openPasscodeAndWaitForResult(params: AuthenticateParams): Promise<{ success: boolean }> {
  let answer = (_success: boolean) => {};
  const answered = new Promise<boolean>((resolve) => (answer = resolve));
  const opened = await passcodeAuthenticateScreen.open({ ...params, onAuthenticated: () => answer(true) }, { strategy: 'modal' });
  if (!opened.ok) return { success: false };
  void opened.data.route.hasGone.then(() => answer(false));
  return { success: await answered };
}

export const settingsPasscodeScreen = registerScreen({
  id: 'settingsPasscode',
  header: { getTitle: (translate) => translate('SecurityPinSettingsViewController.title') },
  layouts: LayoutPresets.ShortModal(),
  defaultParams: {},
  content: lazy(() => import('./lock/SettingsPasscodeScreenContent').then((module) => module.SettingsPasscodeScreenContent)),
});

export const gracePeriodSelectorFlyout = registerFlyout({
  id: 'gracePeriodSelectorFlyout',
  header: { getTitle: (translate) => translate('SecurityPinSettingsViewController.requireTitle') },
  content: lazy(() => import('./lock/GracePeriodSelectorFlyoutContent').then((module) => module.GracePeriodSelectorFlyoutContent)),
});
