import { isAdMeasurementAllowed } from '@/core/analytics/adMeasurement';
import { AppsFlyer } from '@/core/analytics/appsFlyer';
import { setFirebaseAnalyticsConsent } from '@/core/analytics/firebase';
import { appLocalStorage } from '@/core/storage/appLocalStorage';

/** Once on each device, whoever uses it. */
export const getShouldAskForGoogleCookiesConsent = (): boolean => appLocalStorage.get('googleConsentStatus') === undefined;

/** The question is whether ads work. Nobody is asked for ads made for them. */
function tellServices(consent: boolean): void {
  AppsFlyer.setConsentData({
    isUserSubjectToGDPR: true,
    hasConsentForDataUsage: consent,
    hasConsentForAdsPersonalization: false,
  });
  setFirebaseAnalyticsConsent({ analyticsStorage: true, adStorage: consent, adUserData: consent, adPersonalization: false });
}

/** Whether advertising may be measured. How the app is used is counted either way. */
export function setGoogleCookiesConsentStatus(consent: boolean): void {
  tellServices(consent);
  appLocalStorage.set('googleConsentStatus', { consentProvided: consent, consentTimestamp: Date.now() });
}

/** The services don't keep it, and take none for a yes. Called at start-up, before they hear of anything else. */
export const repeatGoogleCookiesConsent = (): void => tellServices(isAdMeasurementAllowed());

/** It may have been taken back there. */
export async function takeGoogleCookiesConsentOfOtherTabs(): Promise<void> {
  await appLocalStorage.reload('googleConsentStatus');
  repeatGoogleCookiesConsent();
}
