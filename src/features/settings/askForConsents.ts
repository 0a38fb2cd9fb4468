import { ROOT_LAYER_ID, getLayersInOrder, useLayersStore } from '@/core/layout/layers';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getShouldAskForGoogleCookiesConsent } from '@/features/customer-details/googleCookiesConsent';
import { getTrackingStatus } from '@/platform/trackingTransparency';
import { getAccountType, getIsAccountReadyToTrade } from '@/store/customer/customer';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { googleAnalyticsConsentScreen } from './consentScreens';
import { marketingConsentScreen, useGetMarketingConsent } from './marketingConsentScreen';

/** Of real money, and past what sets it up: before that there is more to ask, and the set-up asks for the same. */
async function getIsAccountSetUp(): Promise<boolean> {
  if (getAccountType() !== 'LIVE') return false;
  return getIsAccountReadyToTrade() || ((await accountProgress.get()).ok && accountProgress.isStepCompleted('SETUP'));
}

const isSomethingOpen = () => getLayersInOrder().some(({ id, touchPassthrough }) => id !== ROOT_LAYER_ID && !touchPassthrough);

/** A slow answer or a renewed session comes at any moment: nobody is asked over an order or a payment. */
const waitUntilNothingIsOpen = () =>
  new Promise<void>((resolve) => {
    if (!isSomethingOpen()) return resolve();
    const stopFollowing = useLayersStore.subscribe(() => {
      if (isSomethingOpen()) return;
      stopFollowing();
      resolve();
    });
  });

/** Asks once on each device whether advertising may be measured. */
export async function showGoogleCookiesConsent(): Promise<void> {
  const stamp = getSessionStamp();
  if (!(await getIsAccountSetUp())) return;
  const status = await getTrackingStatus();
  const getIsDue = () => status === 'not-determined' || (status === 'unavailable' && getShouldAskForGoogleCookiesConsent());
  if (!getIsDue()) return;
  await waitUntilNothingIsOpen();
  if (!getIsDue() || !isCurrentSession(stamp)) return;
  await googleAnalyticsConsentScreen.open(
    {},
    { strategy: 'modal', modalLayerPriority: { importance: 'high', schedule: true, id: googleAnalyticsConsentScreen.id } },
  );
}

/** Asks whoever hasn't said yet whether the service may send news and offers. */
export async function maybeOpenMarketingConsentScreen(): Promise<void> {
  const stamp = getSessionStamp();
  if (!(await getIsAccountSetUp())) return;
  const consent = await useGetMarketingConsent.execute({});
  if (!consent.ok || consent.data.status !== 'undetermined') return;
  await waitUntilNothingIsOpen();
  // They may have answered among the settings.
  if (!isCurrentSession(stamp) || useGetMarketingConsent.getData({})?.status !== 'undetermined') return;
  await marketingConsentScreen.open({}, { strategy: 'modal', modalLayerPriority: { schedule: true, id: 'marketing-consent' } });
}
