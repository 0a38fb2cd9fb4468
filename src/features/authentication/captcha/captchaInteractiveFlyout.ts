import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export type CaptchaInteractiveFlyoutProps = { onTokenReceived: (token: string) => void };

export const captchaInteractiveFlyout = registerFlyout<CaptchaInteractiveFlyoutProps>({
  id: 'captchaInteractiveFlyout',
  getLabel: (translate) => translate('recaptcha.label'),
  content: lazy(() => import('./CaptchaInteractiveFlyoutContent').then((module) => module.CaptchaInteractiveFlyoutContent)),
});
