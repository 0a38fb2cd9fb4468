import { settings } from '@/core/util/buildSettings';

/** Where the captcha comes from: the local service has one for practice. */
export const TurnstileConfig = {
  CdnUrl: process.env.EXPO_PUBLIC_CAPTCHA_SCRIPT_URL ?? `${settings.serviceUrls.public}/captcha/widget.js`,
  /** The address for which the site key was given out. */
  BaseUrl: process.env.EXPO_PUBLIC_CAPTCHA_PAGE_URL ?? settings.websiteUrl,
  LoadFunctionName: 'onCaptchaLoaded',
  ContainerId: 'captcha',
};

export const OriginWhitelist: readonly string[] = [TurnstileConfig.CdnUrl, ...(process.env.EXPO_PUBLIC_CAPTCHA_ORIGINS?.split(',') ?? [])];
