import { z } from 'zod';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { setCustomerHooks } from '@/store/customer/customerHooks';
import { setLogInHooks } from '@/store/session/logIn';
import { onReturnToApp } from '@/store/session/sessionSteps';
import { changePasswordScreen } from './changePasswordScreen';
import { emailVerificationWorkflow } from './emailVerificationWorkflow';
import { startPasscodeLock } from './lock/passcodeLock';
import { mandatePasscode, shouldMandatePasscode } from './passcode';
import { startTwoFactor } from './startTwoFactor';
import { getTurnstileHeader, resetTurnstileToken } from './turnstile';
import { verifyEmailScreen } from './verifyEmailScreen';

export const authentication: Feature = {
  workflows: [emailVerificationWorkflow],
  start() {
    startPasscodeLock(() => shouldMandatePasscode() && mandatePasscode());
    setLogInHooks({ getCaptchaHeader: getTurnstileHeader, resetCaptcha: resetTurnstileToken });
    startTwoFactor();
    registerServiceTarget({
      name: changePasswordScreen.id,
      params: z.object({}),
      open: (_params, { sourceUI }) => changePasswordScreen.open({ sourceUI }),
    });
    setCustomerHooks({ openEmailVerification: () => void verifyEmailScreen.open({}, { strategy: 'modal' }) });
    onReturnToApp(async () => (await import('./checkFor2FATrustedDeviceConfirmation')).checkFor2FATrustedDeviceConfirmation());
    onReturnToApp(async () => (await import('./checkVulnerablePassword')).checkVulnerablePassword('onReturnFromBackground'));
  },
};
