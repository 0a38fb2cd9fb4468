import { AppsFlyer } from '@/core/analytics/appsFlyer';
import { setFirebaseAnalyticsConsent } from '@/core/analytics/firebase';
import { appLocalStorage } from '@/core/storage/appLocalStorage';

/** Once on each device, whoever uses it. */
export const getShouldAskForGoogleCookiesConsent = (): boolean => appLocalStorage.get('googleConsentStatus') === undefined;

/** Whether advertising may be measured. How the app is used is counted either way. */
export function setGoogleCookiesConsentStatus(consent: boolean): void {
  AppsFlyer.setConsentData({
    isUserSubjectToGDPR: true,
    hasConsentForDataUsage: consent,
    hasConsentForAdsPersonalization: consent,
  });
  setFirebaseAnalyticsConsent({ analyticsStorage: true, adStorage: consent, adUserData: consent, adPersonalization: consent });
  appLocalStorage.set('googleConsentStatus', { consentProvided: consent, consentTimestamp: Date.now() });
}
