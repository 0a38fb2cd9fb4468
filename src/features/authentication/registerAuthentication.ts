import { setLogInHooks } from '@/store/session/logIn';
import { onReturnToApp } from '@/store/session/sessionSteps';
import { getTurnstileHeader, resetTurnstileToken } from './turnstile';

/** Called once at start-up. */
export function registerAuthentication(): void {
  setLogInHooks({ getCaptchaHeader: getTurnstileHeader, resetCaptcha: resetTurnstileToken });
  onReturnToApp(async () => (await import('./checkFor2FATrustedDeviceConfirmation')).checkFor2FATrustedDeviceConfirmation());
  onReturnToApp(async () => (await import('./checkVulnerablePassword')).checkVulnerablePassword('onReturnFromBackground'));
}
