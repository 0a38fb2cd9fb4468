import { setLogInHooks } from '@/store/logIn';
import { getTurnstileHeader, resetTurnstileToken } from './turnstile';

/** Called once at start-up. */
export function registerAuthentication(): void {
  setLogInHooks({ getCaptchaHeader: getTurnstileHeader, resetCaptcha: resetTurnstileToken });
}
