import { setPlatformCookie } from '@/platform/cookies';
import { getBaseURL, getFlippedBaseUrl } from './apiConfiguration';

/** A cookie for the service, in both sub-systems. */
export async function setCookie(name: string, value: string): Promise<void> {
  if (__WEB_BUNDLE__) return;
  const urls = [getBaseURL(), getFlippedBaseUrl()];
  if (__DEV__) console.log('Setting cookie:', name, ...urls);
  await Promise.all(
    urls.map((url) => {
      const { hostname: domain, protocol } = new URL(url);
      return setPlatformCookie(url, { name, value, domain, httpOnly: false, secure: protocol === 'https:' });
    }),
  );
}
