import { z } from 'zod';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { setPickerSurroundings } from '@/core/ui/components/pickerSurroundings';
import { resumePasscodeAfterHeavyLoaderDismissed, suspendPasscode } from '@/core/util/passcodeSuspension';
import { spawnSafe } from '@/core/util/spawnSafe';
import { setCustomerEmail } from '@/store/customer/customer';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { getPermissionStatus, permissionsSlice } from '@/store/customer/permissionsSlice';
import { accountProgressWsClient, useGetAccountProgress } from '@/store/onboarding/accountProgress';
import { setLogInHooks } from '@/store/session/logIn';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import { changePasswordScreen } from './changePasswordScreen';
import { emailVerificationWorkflow } from './emailVerification/emailVerificationWorkflow';
import { startPasscodeLock } from './lock/passcodeLock';
import { mandatePasscode, shouldMandatePasscode } from './passcode';
import { loadEnabledBiometricTypes } from './passcodeBiometrics';
import { startTwoFactor } from './startTwoFactor';
import { getTurnstileHeader, resetTurnstileToken } from './turnstile';
import { verifyEmailScreen } from './verifyEmailScreen';

export const authentication: Feature = {
  workflows: [emailVerificationWorkflow],
  start() {
    startPasscodeLock(() => shouldMandatePasscode() && mandatePasscode());
    setLogInHooks({ getCaptchaHeader: getTurnstileHeader, resetCaptcha: resetTurnstileToken });
    startTwoFactor();
    setPickerSurroundings({
      suspendLock: suspendPasscode,
      resumeLock: resumePasscodeAfterHeavyLoaderDismissed,
      getCameraPermission: () => getReduxState((state) => getPermissionStatus(state, 'camera')),
      setCameraPermission: (status) => dispatch(permissionsSlice.actions.setPermission({ type: 'camera', status, sourceUI: 'dialog' })),
    });
    registerServiceTarget({
      name: changePasswordScreen.id,
      params: z.object({}),
      open: (_params, { sourceUI }) => changePasswordScreen.open({ sourceUI }),
    });
    // Whoever has changed it meanwhile goes by the new one from now on, also where they confirm their password.
    const adoptVerifiedEmail = () =>
      spawnSafe('Verified address', async () => {
        const { getEmailToVerify, setEmailToVerify } = await import('./emailVerification/emailToVerify');
        const email = getEmailToVerify();
        if (!email) return;
        setEmailToVerify(undefined);
        setCustomerEmail(email);
      });
    accountProgressWsClient.subscribe('customer-email-verified', adoptVerifiedEmail);
    // Nobody heard that while the app was in the background.
    useGetAccountProgress.onDataUpdated((progress) => progress.emailVerificationStatus === 'VERIFIED' && adoptVerifiedEmail());
    setCustomerCallbacks({ openEmailVerification: () => void verifyEmailScreen.open({}, { strategy: 'modal' }) });
    // Whoever opens the app for the code may have had it closed.
    onAfterLogIn(async () => {
      const { checkFor2FATrustedDeviceConfirmation } = await import('./checkFor2FATrustedDeviceConfirmation');
      void checkFor2FATrustedDeviceConfirmation();
    });
    // Who has no fingerprint or face on the phone yet was sent to its settings.
    onReturnToApp(loadEnabledBiometricTypes);
    onReturnToApp(async () => (await import('./checkFor2FATrustedDeviceConfirmation')).checkFor2FATrustedDeviceConfirmation());
    onReturnToApp(async () => (await import('./password/checkVulnerablePassword')).checkVulnerablePassword('onReturnFromBackground'));
  },
};
