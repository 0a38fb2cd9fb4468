import type { Draft } from 'immer';
import { getReduxState } from '@/core/centralStore/centralStore';
import { selectPref } from '@/core/flags/prefsSlice';
import type { AppsFlyerData } from '@/core/schemas/attribution';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { maskSecrets } from '@/core/util/maskSecrets';
import { Time } from '@/core/util/time';
import { Amplitude } from './amplitude';
import { AppsFlyer } from './appsFlyer';

/** The same inviter again changes nothing: the days in which they count run from the first time. */
export function maybeAssignInviterId(record: Draft<AppsFlyerData>, inviterId: string | undefined): void {
  if (!inviterId || inviterId === record.inviterId) return;
  record.inviterId = inviterId;
  record.referralAttributionTimestamp = Date.now();
}

/** Who invited the customer, as long as it counts. */
export function getInviterId(): string | undefined {
  const { inviterId, referralAttributionTimestamp } = appLocalStorage.get('appsFlyerData');
  if (__WEB_BUNDLE__) return inviterId;
  if (referralAttributionTimestamp === undefined) return undefined;
  const days = getReduxState(selectPref('firebase', 'referral_attribution_window'));
  return Date.now() <= referralAttributionTimestamp + days * Time.DAY ? inviterId : undefined;
}

export type OutsideConversionData = {
  campaignName?: string;
  campaignAdditionalInfo?: string;
  originalCampaign?: string;
  mediaSource?: string;
  latestMediaSource?: string;
  latestLink?: string;
  everflowTransactionId?: string;
  inviterId?: string;
};

/** Takes what another source than the attribution service knows. What it leaves out is forgotten, but for the inviter. */
export function persistConversionTrackingData(data: OutsideConversionData = {}): void {
  void appLocalStorage.update('appsFlyerData', ({ value }) => {
    value.zelvioCampaignName = data.campaignName;
    value.zelvioCampaignInfo = data.campaignAdditionalInfo;
    value.appsflyerCampaign = data.originalCampaign;
    value.appsflyerMediaSource = data.mediaSource;
    value.appsflyerLatestMediaSource = data.latestMediaSource;
    value.appsflyerLatestLink = data.latestLink && maskSecrets(data.latestLink);
    value.everflowTransactionId = data.everflowTransactionId;
    if (__WEB_BUNDLE__) value.inviterId = data.inviterId;
    else maybeAssignInviterId(value, data.inviterId);
  });
}

/** What the attribution service's own events carry. */
export function getCommonAppsFlyerLoggingData() {
  const record = appLocalStorage.get('appsFlyerData');
  return {
    appsflyerMediaSource: record.appsflyerMediaSource,
    appsflyerCampaign: record.appsflyerCampaign,
    afLatestMediaSource: record.appsflyerLatestMediaSource,
    afLatestLink: record.appsflyerLatestLink,
    ...getCampaign(record),
  };
}

/** Additional information counts only with a campaign. */
const getCampaign = ({ zelvioCampaignName, zelvioCampaignInfo }: AppsFlyerData) =>
  zelvioCampaignName ? { zelvioCampaignName, zelvioCampaignInfo } : undefined;

/** Where the customer came from, as conversions and the native shell are told it. */
export function getAttributionParams(): Record<string, unknown> {
  const record = appLocalStorage.get('appsFlyerData');
  const appsFlyerID = AppsFlyer.getAppsFlyerUID();
  return {
    ...appLocalStorage.get('appsflyerAttributionData'),
    everflowTransactionId: record.everflowTransactionId,
    appsflyerStatus: record.appsflyerStatus,
    appsflyerMessage: record.appsflyerMessage,
    ...getCampaign(record),
    ...(appsFlyerID && { appsFlyerID, ...getCommonAppsFlyerLoggingData() }),
    inviterId: getInviterId(),
  };
}

/** Product analytics knows the customer's campaign. Called once at start-up. */
export function attachAmplitudeConversionTrackingDataUpdateListener(): void {
  const tell = (record: AppsFlyerData) => {
    const { zelvioCampaignName: campaign, zelvioCampaignInfo: campaignAdditionalInfo } = record;
    if (!campaign || !campaignAdditionalInfo) return;
    Amplitude.setUserProperties({
      afLatestLink: record.appsflyerLatestLink,
      afLatestMediaSource: record.appsflyerLatestMediaSource,
      campaign,
      campaignAdditionalInfo,
    });
  };
  appLocalStorage.subscribe('appsFlyerData', tell);
  tell(appLocalStorage.get('appsFlyerData'));
}
