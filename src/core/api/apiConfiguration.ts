import type { SubSystem } from '@/core/schemas/accountKinds';
import { type AppVariant, settings } from '@/core/util/buildSettings';
import { getCustomerFacts } from '@/core/util/customerFacts';
import { getUrlObject } from '@/core/util/urls';
import { BaseUrlPresets } from './baseUrlPresets';

let variant: AppVariant = 'public';
let subSystem: SubSystem = 'LIVE';
let readApiHeaders = (): Record<string, string> => ({});

const getUrlOf = (of: SubSystem) =>
  of === 'LIVE' ? settings.serviceUrls[variant] : BaseUrlPresets.getDemoBaseUrl(settings.serviceUrls[variant]);
const getOtherSubSystem = (): SubSystem => (subSystem === 'LIVE' ? 'DEMO' : 'LIVE');

export function setBaseURL(nextVariant: AppVariant, nextSubSystem: SubSystem): void {
  variant = nextVariant;
  subSystem = nextSubSystem;
}

export const getBaseURL = (): string => getUrlOf(subSystem);

/** Of the account on display, or that the next log-in goes to. */
export const getCurrentSubSystem = (): SubSystem => getCustomerFacts().accountType ?? subSystem;

/**
 * Where a request goes that names no base URL. The current one turns before a log-in to the other sub-system: until
 * that has succeeded, the requests and the socket of the account on display stay with its own, lest a practice order becomes
 * a real one.
 */
export const getBaseUrlOfAccount = (): string => getUrlOf(getCurrentSubSystem());

export const getFlippedBaseUrl = (): string => getUrlOf(getOtherSubSystem());

export function flipBaseURLSubSystem(): void {
  subSystem = getOtherSubSystem();
}

/** Whether the session may travel there: any other host never learns of it. */
export const isServiceUrl = (url: string): boolean =>
  [getBaseURL(), getFlippedBaseUrl()].some((base) => getUrlObject(base)?.origin === getUrlObject(url)?.origin);

export const getLiveBaseUrl = (): string => getUrlOf('LIVE');

export const getWebsiteBaseUrl = (): string => settings.websiteUrl;

export const isDevServer = (): boolean => settings.isDevServer;

export const getAppDeepLinkScheme = (of: AppVariant): string => settings.deepLinkSchemes[of];

export const getApplication = (): string => settings.applicationName;

export const getAmplitudeApiKey = (): string => settings.amplitudeApiKey;

export const isConnectedToProdZendesk = (): boolean => settings.isConnectedToProdZendesk;

/** Sent with every request to the service, and read for each: they name the account that is current then. */
export function setApiHeaders(read: typeof readApiHeaders): void {
  readApiHeaders = read;
}

export const getApiHeaders = (): Record<string, string> => readApiHeaders();
