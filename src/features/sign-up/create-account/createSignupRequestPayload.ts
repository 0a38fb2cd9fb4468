/*
 * Gathers what the registration request says besides email and password, which the caller adds for
 * new customers. It is a generator because the advertising id comes from the central store through
 * a select effect; the rest is read directly when it runs.
 */
import { AppsFlyer } from '@/core/analytics/appsFlyer';
import { getInviterId } from '@/core/analytics/attribution';
import { select } from '@/core/centralStore/effects';
import { localisationStore } from '@/core/l10n/localisationStore';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { selectNativeConfig } from '@/store/customer/appSlice';
import { getAccountTradingType, getCustomerIsLoggedIn } from '@/store/customer/customer';
import type { SignUpRequest } from '../signUpEndpoints';
import { useSignUpStore } from './signUpStore';

export function* createSignupRequestPayload() {
  const { advertisingId } = yield* select(selectNativeConfig);
  const signUp = useSignUpStore.getState();
  const stored = appLocalStorage.get('appsFlyerData');
  const { zelvioCampaignName: name, zelvioCampaignInfo: additionalInfo } = stored;
  // A logged-in customer gets the kind of account they already use, others the one selected. The
  // campaign is sent only if both its name and info are stored, and the latest media source only
  // stands in for a missing first one.
  return {
    account: { tradingType: getCustomerIsLoggedIn() ? getAccountTradingType() : signUp.selectedTradingType },
    language: localisationStore.getState().currentTranslationLanguageCode.toUpperCase(),
    residenceCountryCode: signUp.countryOfResidenceCode,
    waitlistToken: signUp.waitListToken ?? '',
    providedConsents: { reverseSolicitation: signUp.didConfirmReverseSolicitationAgreement },
    marketingDetails: {
      advertisingId,
      appsflyerId: AppsFlyer.getAppsFlyerUID(),
      inviterId: getInviterId(),
      campaign: name && additionalInfo ? { name, additionalInfo } : undefined,
      everflowTransactionId: stored.everflowTransactionId,
      mediaSource: stored.appsflyerMediaSource ?? stored.appsflyerLatestMediaSource,
    },
  } satisfies SignUpRequest;
}
