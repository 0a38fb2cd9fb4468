/*
 * Turns the attribution service's reports into the stored attribution record. An install report
 * and a link that opened the app each update the same record, after which the native shell is
 * given the new state. An install that came from an advertisement also has its details stored once
 * and is logged as a conversion. Report fields are unchecked input, so texts pass through getText
 * before they are stored.
 */
import type { Draft } from 'immer';
import type { AppsFlyerData, AppsflyerAttributionData } from '@/core/schemas/attribution';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getWebsitePath } from '@/core/util/appLinking';
import { maskSecrets } from '@/core/util/maskSecrets';
import { getQueryParamsFromUrl, getUrlObject } from '@/core/util/urls';
import { AppNativeModule } from '@/platform/shell';
import { getAttributionParams, maybeAssignInviterId } from './attribution';
import { MobileLogger } from './mobileLogger';

/** As the attribution service reports it: any field may be missing, or no text. */
type Report = Record<string, unknown>;

/**
 * An empty text counts as missing too, so that the ?? after it falls back to what is already
 * stored.
 */
const getText = (value: unknown): string | undefined => (typeof value === 'string' && value ? value : undefined);

/** What the attribution service found out about the install. */
export function processInstallConversionData({ data }: { data: Report }): void {
  void appLocalStorage.update('appsFlyerData', ({ value }) => {
    // A report that lacks a field leaves the earlier value alone, so a sparse later report doesn't
    // wipe out the campaign.
    value.appsflyerMessage = getText(data.af_message) ?? value.appsflyerMessage;
    value.zelvioCampaignName = getText(data.camp_name) ?? value.zelvioCampaignName;
    value.zelvioCampaignInfo = getText(data.camp_info) ?? value.zelvioCampaignInfo;
    // Unlike its neighbours, the status has no fallback: it describes this report, and a report
    // without one clears it.
    value.appsflyerStatus = getText(data.af_status);
    value.everflowTransactionId = getText(data.everflowTransactionId) ?? value.everflowTransactionId;
    maybeAssignInviterId(value, getText(data.invId));
  });
  // Has to follow the update, since getAttributionParams reads the stored record.
  updateNativeConversionTrackingData();
  trackNonOrganicInstall(data);
}

/** What it knows of a link that opened the app. */
export function processAppOpenAttributionData({ data }: { data: Report }): void {
  const link = getText(data.link);
  void appLocalStorage.update('appsFlyerData', ({ value }) => {
    value.everflowTransactionId = getText(data.everflowTransactionId) ?? value.everflowTransactionId;
    // The link's own campaign and inviter are taken from the unmasked text; only the copy that is
    // stored further down is masked.
    if (link) assignLinkAttributionData(value, link);
    value.appsflyerLatestMediaSource = getText(data.pid) ?? value.appsflyerLatestMediaSource;
    // It may hold a token.
    value.appsflyerLatestLink = link ? maskSecrets(link) : value.appsflyerLatestLink;
  });
  updateNativeConversionTrackingData();
}

/** The shell's own screens name the campaign too. */
export const updateNativeConversionTrackingData = (): void => AppNativeModule.setConversionTrackingData(getAttributionParams());

/** An invitation or promotion of the website, and what any link's parameters say, which wins. */
function assignLinkAttributionData(record: Draft<AppsFlyerData>, link: string): void {
  const url = getUrlObject(link);
  // Takes the first path segment as the kind and the last as the id, whatever lies between:
  // /promocodes/uk/SUMMER/ gives promocodes and SUMMER. A path without an id, such as /invite/,
  // matches nothing and leaves both undefined.
  const [, kind, id] = /^\/(invite|promocodes)\/(?:.*\/)?([^/]+)\/?$/.exec((url && getWebsitePath(url)) ?? '') ?? [];
  if (kind === 'invite') maybeAssignInviterId(record, id);
  if (kind === 'promocodes') Object.assign(record, { zelvioCampaignName: 'PROMO_CODES', zelvioCampaignInfo: id });

  // A link without a question mark is read as bare parameters, so camp_name=Tube works as well.
  // This comes after the path so that parameters win: /promocodes/SUMMER?camp_name=Tube ends up
  // with the name Tube and the info SUMMER.
  const params = getQueryParamsFromUrl(link.includes('?') ? link : `?${link}`, ['invId', 'camp_name', 'camp_info']);
  maybeAssignInviterId(record, params.invId);
  if (params.camp_name) record.zelvioCampaignName = params.camp_name;
  if (params.camp_info) record.zelvioCampaignInfo = params.camp_info;
}

/**
 * From the service's field names to those of the stored record. The satisfies clause makes a
 * misspelt stored name a type error.
 */
const textFields = {
  click_time: 'appsflyerLastClickDate',
  install_time: 'appsflyerInstallDate',
  adset: 'appsflyerAdSet',
  adset_id: 'appsflyerAdSetID',
  af_adset: 'appsflyerAFAdSet',
  af_adset_id: 'appsflyerAFAdSetID',
  adgroup: 'appsflyerAdGroup',
  adgroup_id: 'appsflyerAdGroupID',
  ad: 'appsflyerAd',
  ad_id: 'appsflyerAdID',
  af_ad: 'appsflyerAFAd',
  af_ad_id: 'appsflyerAFAdID',
  af_ad_type: 'appsflyerAdType',
  af_siteid: 'appsflyerSiteID',
  af_channel: 'appsflyerAdChannel',
  retargeting_conversion_type: 'appsflyerRetargetingConversionType',
  agency: 'appsflyerAgency',
  http_referrer: 'appsflyerHttpReferrer',
  af_video_id: 'appsflyerVideoID',
  af_web_dp: 'appsflyerWebDeeplink',
  af_sub1: 'appsflyerSub1',
  af_sub2: 'appsflyerSub2',
  af_sub3: 'appsflyerSub3',
  af_sub4: 'appsflyerSub4',
  af_sub5: 'appsflyerSub5',
  af_sub6: 'appsflyerSub6',
} as const satisfies Record<string, keyof AppsflyerAttributionData>;

/** Whoever came through an advertisement is one conversion, however often the service reports the install. */
function trackNonOrganicInstall(data: Report): void {
  // The stored details double as the mark that this install was counted, so clearing them would
  // let it be logged again.
  if (data.af_status !== 'Non-organic' || appLocalStorage.get('appsflyerAttributionData')) return;
  // Texts that are empty or of another type become undefined, while keywords and costs are kept in
  // whatever type they arrive.
  const record = {
    ...Object.fromEntries(Object.entries(textFields).map(([name, field]) => [field, getText(data[name])])),
    appsflyerIsPaid: parseBoolean(data.is_paid),
    appsflyerIsCache: parseBoolean(data.iscache),
    appsflyerKeywords: data.af_keywords,
    appsflyerCPI: data.af_cpi,
    appsflyerOriginalCost: data.orig_cost,
    appsflyerCentsCost: data.cost_cents_USD,
  };
  void appLocalStorage.set('appsflyerAttributionData', maskSecrets(record));
  MobileLogger.logConversion('appsflyer-attribution');
}

/** Some platforms send flags as texts. */
export function parseBoolean(value: unknown): boolean | undefined {
  if (value === undefined || value === null) return undefined;
  // Boolean('false') would be true, so texts are compared instead: 'true' gives true and 'false'
  // gives false. Other types go by truthiness, so 1 is true and 0 is false.
  return typeof value === 'string' ? value === 'true' : Boolean(value);
}
