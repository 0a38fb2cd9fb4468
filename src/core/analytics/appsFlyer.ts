import { settings } from '@/core/util/buildSettings';
import type { EventProperties } from './amplitude';
import { callOutsideService, startOutsideService } from './callOutsideService';
import type { AppsFlyerEvent } from './eventNames';

/** Install attribution. */
export const AppsFlyer = {
  /** Called once at start-up, with what takes its reports: of the install, and of each link of its own that opens the app. */
  start(listeners: { onInstall: (data: EventProperties) => void; onAppOpen: (data: EventProperties) => void }): void {
    startOutsideService('attribution', settings.appsFlyerKey, { appStoreAppId: settings.appStoreAppId, ...listeners });
  },
  getAppsFlyerUID: (): string | undefined => callOutsideService('attribution', 'getInstallId'),
  logEvent(name: AppsFlyerEvent, props: EventProperties = {}): void {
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
