import { waitUntilCustomerIsFree } from '@/core/layout/customerIsFree';
import { getOpenScreens } from '@/core/layout/places';
import { getUnreadStorage } from '@/core/storage/localStorageClient';
import { appArch } from '@/core/util/appArch';
import { getSessionStamp } from '@/core/util/session';
import { getShouldAskForGoogleCookiesConsent } from '@/features/customer-details/googleCookiesConsent';
import { getTrackingStatus } from '@/platform/trackingTransparency';
import { getAccountType, getIsAccountReadyToTrade } from '@/store/customer/customer';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { googleAnalyticsConsentScreen } from '../consentScreens';
import { marketingConsentScreen, useGetMarketingConsent } from '../marketingConsentScreen';

/** Of real money, and past what sets it up: before that there is more to ask, and the set-up asks for the same. */
async function getIsAccountSetUp(): Promise<boolean> {
  if (getAccountType() !== 'LIVE') return false;
  return getIsAccountReadyToTrade() || ((await accountProgress.get()).ok && accountProgress.isStepCompleted('SETUP'));
}

/** A long absence makes it due again while it is still on display: whoever closed it would get it once more. */
const getIsBeingAsked = ({ id }: { id: string }): boolean => getOpenScreens().some(({ screenId }) => screenId === id);

/** Asks once on each device whether advertising may be measured. */
export async function showGoogleCookiesConsent(): Promise<void> {
  const stamp = getSessionStamp();
  if (getIsBeingAsked(googleAnalyticsConsentScreen) || !(await getIsAccountSetUp())) return;
  const status = await getTrackingStatus();
  // A slow device may know who is logged in, and not yet what they answered.
  await getUnreadStorage();
  const getIsDue = () => status === 'not-determined' || (status === 'unavailable' && getShouldAskForGoogleCookiesConsent());
  if (!getIsDue()) return;
  // A slow answer or a renewed session comes at any moment.
  if (!(await waitUntilCustomerIsFree(stamp)) || !getIsDue()) return;
  await googleAnalyticsConsentScreen.open(
    {},
    { strategy: 'modal', modalLayerPriority: { importance: 'high', schedule: 'when-free', id: googleAnalyticsConsentScreen.id } },
  );
}

/** Asks whoever hasn't said yet whether the service may send news and offers. */
export async function maybeOpenMarketingConsentScreen(): Promise<void> {
  const stamp = getSessionStamp();
  if (getIsBeingAsked(marketingConsentScreen) || !(await getIsAccountSetUp())) return;
  const consent = await useGetMarketingConsent.execute({});
  const shouldShow = consent.ok && consent.data.status === 'undetermined';
  appArch.emit('webMarketingConsentConditionDecided', { shouldShow });
  if (!shouldShow) return;
  // They may have answered among the settings meanwhile.
  if (!(await waitUntilCustomerIsFree(stamp)) || useGetMarketingConsent.getData({})?.status !== 'undetermined') return;
  await marketingConsentScreen.open({}, { strategy: 'modal', modalLayerPriority: { schedule: 'when-free', id: 'marketing-consent' } });
}
