import { startOutsideService } from '@/core/analytics/callOutsideService';
import { connectOutsideService } from '@/platform/outsideServices';

/** Without addresses and containers the tag manager loads nothing. */
export const tagManagerSettings = {
  /** Of the public website; every other host is internal. */
  publicDomain: process.env.EXPO_PUBLIC_WEBSITE_DOMAIN ?? '',
  scriptUrl: process.env.EXPO_PUBLIC_TAG_MANAGER_SCRIPT_URL ?? '',
  frameUrl: process.env.EXPO_PUBLIC_TAG_MANAGER_FRAME_URL ?? '',
  projectIds: {
    public: process.env.EXPO_PUBLIC_TAG_MANAGER_ID ?? '',
    internal: process.env.EXPO_PUBLIC_INTERNAL_TAG_MANAGER_ID ?? '',
  },
  /** In which the website keeps what the visitor accepted. */
  consentCookie: { name: process.env.EXPO_PUBLIC_CONSENT_COOKIE ?? 'cookie_consent', accepted: 'tracking' },
};

type Properties = Record<string, unknown>;

const consentKinds = [
  'ad_storage',
  'analytics_storage',
  'ad_user_data',
  'ad_personalization',
  'functionality_storage',
  'personalization_storage',
  'security_storage',
] as const;
type Consent = Record<(typeof consentKinds)[number], 'granted' | 'denied'>;

/** The page works without asking for these two. */
const necessary: readonly string[] = ['functionality_storage', 'security_storage'];
const createConsent = (isGranted: (kind: string) => boolean) =>
  Object.fromEntries(consentKinds.map((kind) => [kind, isGranted(kind) ? 'granted' : 'denied'])) as Consent;

/** The list through which page and tag manager talk. */
export function getDataLayer(): unknown[] {
  const page = globalThis as { dataLayer?: unknown[] };
  return (page.dataLayer ??= []);
}

/** It knows a command by its being an argument list. */
export function pushGtmTag(..._command: unknown[]): void {
  // oxlint-disable-next-line prefer-rest-params -- an array would be taken for data
  getDataLayer().push(arguments);
}

export const setDefaultGtmConsent = (): void =>
  pushGtmTag(
    'consent',
    'default',
    createConsent((kind) => necessary.includes(kind)),
  );
export const updateGtmConsentState = (consent: Consent): void => pushGtmTag('consent', 'update', consent);
export const logEvent = (event: string, parameters: Properties = {}): void =>
  void getDataLayer().push({ event, eventTs: Date.now(), ...parameters });
export const setUserProperties = (properties: Properties = {}): void => void getDataLayer().push({ eventTs: Date.now(), ...properties });

export function getAreTrackingCookiesEnabled(): boolean {
  const { name, accepted } = tagManagerSettings.consentCookie;
  const cookie = document.cookie.split('; ').find((each) => each.startsWith(`${name}=`));
  return decodeURIComponent(cookie?.slice(name.length) ?? '').includes(accepted);
}

/** The web build alone has one. On the public website it waits for the visitor's consent. */
export function initGtm(host = window.location.hostname): void {
  try {
    const { publicDomain, projectIds, scriptUrl, frameUrl } = tagManagerSettings;
    const isPublic = publicDomain !== '' && host.endsWith(`.${publicDomain}`);
    getDataLayer();
    setDefaultGtmConsent();
    if (isPublic && !getAreTrackingCookiesEnabled()) {
      return console.log('@@@ GTM not initialized. User has not accepted cookies consent');
    }
    updateGtmConsentState(createConsent(() => true));
    const id = projectIds[isPublic ? 'public' : 'internal'];
    if (!id || !scriptUrl) return;
    connectOutsideService('tagManager', { logEvent });
    startOutsideService('tagManager', id, {});
    logEvent('gtm.js', { 'gtm.start': Date.now() });
    addScript(`${scriptUrl}?id=${id}`);
    addFrame(`${frameUrl}?id=${id}`);
  } catch (error) {
    console.error('@@@', 'GTM Load error', error);
  }
}

function addScript(src: string): void {
  document.head.append(Object.assign(document.createElement('script'), { id: 'gtmscript', async: true, type: 'text/javascript', src }));
}

function addFrame(src: string): void {
  const frame = Object.assign(document.createElement('iframe'), { src, height: '0', width: '0' });
  Object.assign(frame.style, { display: 'none', visibility: 'hidden' });
  const noScript = document.createElement('noscript');
  noScript.append(frame);
  document.body.prepend(noScript);
}
