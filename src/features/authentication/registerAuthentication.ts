import type { Feature } from '@/core/centralStore/feature';
import { setLogInHooks } from '@/store/session/logIn';
import { onReturnToApp } from '@/store/session/sessionSteps';
import { startPasscodeLock } from './lock/passcodeLock';
import { mandatePasscode, shouldMandatePasscode } from './passcode';
import { startTwoFactor } from './startTwoFactor';
import { getTurnstileHeader, resetTurnstileToken } from './turnstile';

export const authentication: Feature = {
  start() {
    startPasscodeLock(() => shouldMandatePasscode() && mandatePasscode());
    setLogInHooks({ getCaptchaHeader: getTurnstileHeader, resetCaptcha: resetTurnstileToken });
    startTwoFactor();
    onReturnToApp(async () => (await import('./checkFor2FATrustedDeviceConfirmation')).checkFor2FATrustedDeviceConfirmation());
    onReturnToApp(async () => (await import('./checkVulnerablePassword')).checkVulnerablePassword('onReturnFromBackground'));
  },
};
