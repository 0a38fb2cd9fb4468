import { settings } from '@/core/api/settings';
import type { EventProperties } from './amplitude';
import { callOutsideService, startOutsideService } from './callOutsideService';

/** Install attribution. */
export const AppsFlyer = {
  /** Called once at start-up. */
  start(): void {
    startOutsideService('attribution', settings.appsFlyerKey, { appStoreAppId: settings.appStoreAppId });
  },
  getAppsFlyerUID: (): string | undefined => callOutsideService('attribution', 'getInstallId'),
  /** Event names are snake case. */
  logEvent(name: string, props: EventProperties = {}): void {
    callOutsideService('attribution', 'logEvent', name, props);
  },
  setConsentData(consent: {
    isUserSubjectToGDPR: boolean;
    hasConsentForDataUsage: boolean;
    hasConsentForAdsPersonalization: boolean;
  }): void {
    callOutsideService('attribution', 'setConsent', consent);
  },
};
