/*
 * Ties authentication to the rest of the app at start-up: the passcode lock, the hooks of logging
 * in and out, the steps on return to the app, what a picker needs, and a service target for
 * changing the password. Much of it is only registered here and runs when its event comes. Several
 * steps import their module at that moment, which keeps their code out of the start.
 */
import { z } from 'zod';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { setPickerSurroundings } from '@/core/ui/components/pickerSurroundings';
import { resumePasscodeAfterHeavyLoaderDismissed, suspendPasscode } from '@/core/util/passcodeSuspension';
import { forgetHttpAnswers } from '@/platform/httpCache';
import { getPermissionStatus, permissionsSlice } from '@/store/customer/permissionsSlice';
import { setLogInHooks } from '@/store/session/logIn';
import { onLogOut } from '@/store/session/logOut';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import { changePasswordScreen } from './changePasswordScreen';
import { startPasscodeLock } from './lock/passcodeLock';
import { mandatePasscode, shouldMandatePasscode } from './passcode';
import { loadEnabledBiometricTypes } from './passcodeBiometrics';
import { startTwoFactor } from './startTwoFactor';
import { getTurnstileHeader, resetTurnstileToken } from './turnstile';

export const authentication: Feature = {
  start() {
    // The condition is asked whenever the lock calls this, not once at the start, so a later
    // change of it counts.
    startPasscodeLock(() => shouldMandatePasscode() && mandatePasscode());
    setLogInHooks({ getCaptchaHeader: getTurnstileHeader, resetCaptcha: resetTurnstileToken });
    startTwoFactor();
    setPickerSurroundings({
      suspendLock: suspendPasscode,
      resumeLock: resumePasscodeAfterHeavyLoaderDismissed,
      // Reads the store at each call; a value taken here would be out of date once the permission
      // changes.
      getCameraPermission: () => getReduxState((state) => getPermissionStatus(state, 'camera')),
      setCameraPermission: (status) => dispatch(permissionsSlice.actions.setPermission({ type: 'camera', status, sourceUI: 'dialog' })),
    });
    // Answers kept from one customer's session mustn't be there for the next one who logs in.
    onLogOut(forgetHttpAnswers);
    registerServiceTarget({
      name: changePasswordScreen.id,
      params: z.object({}),
      open: (_params, { sourceUI }) => changePasswordScreen.open({ sourceUI }),
    });
    // Whoever opens the app for the code may have had it closed.
    onAfterLogIn(async () => void (await import('./checkFor2FATrustedDeviceConfirmation')).checkFor2FATrustedDeviceConfirmation());
    // Returns the promise of the flyout's step, whereas the check before it is started with `void`
    // and not waited for.
    onAfterLogIn(() => import('./second-factor/twoFactorFlyouts').then((module) => module.showUnreadBackupCode()));
    // Who has no fingerprint or face on the phone yet was sent to its settings.
    onReturnToApp(loadEnabledBiometricTypes);
    onReturnToApp(async () => (await import('./checkFor2FATrustedDeviceConfirmation')).checkFor2FATrustedDeviceConfirmation());
    // Loaded on the first return to the app. The check compares sessions itself, so a log-out
    // during its request does no harm.
    onReturnToApp(async () => (await import('./password/checkVulnerablePassword')).checkVulnerablePassword('onReturnFromBackground'));
  },
};
