import { lazy } from '@/core/layout/lazy';
import { getTurnstileTestConfigHeaders } from './turnstile';
import { SkipCaptchaSiteKey, useAppConfig } from './useAppConfig';

export type CaptchaProps = {
  /** "interaction-only" works unseen. */
  appearance: 'always' | 'interaction-only';
  onTokenReceived?: (token: string) => void;
  onChallengeInteractiveChange?: (isInteractive: boolean) => void;
};

const InternalCaptcha = lazy(() => import('./captcha/InternalCaptcha').then((module) => module.InternalCaptcha));

const useTurnstileSiteKey = (): string | undefined => useAppConfig({ headers: getTurnstileTestConfigHeaders() }).data?.tst.siteKey;

/** Shows a service that the one who logs in is a person. */
export function Captcha(props: CaptchaProps) {
  const siteKey = useTurnstileSiteKey();
  return siteKey === undefined || siteKey === SkipCaptchaSiteKey ? null : <InternalCaptcha {...props} siteKey={siteKey} />;
}
