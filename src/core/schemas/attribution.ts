import { z } from 'zod';

const text = z.string().optional();

/** How the customer came to the app: install, links and campaigns. */
export const AppsFlyerDataSchema = z.object({
  /** Message and status of the install-conversion answer. */
  appsflyerMessage: text,
  appsflyerStatus: text,
  /** Of the latest link that opened the app. */
  appsflyerLatestMediaSource: text,
  appsflyerLatestLink: text,
  everflowTransactionId: text,
  /** The customer who invited this one. */
  inviterId: text,
  /** Milliseconds. The inviter counts only for some days from then. */
  referralAttributionTimestamp: z.number().optional(),
  /** The service's own campaign. */
  zelvioCampaignName: text,
  zelvioCampaignInfo: text,
  /** Of the install. */
  appsflyerMediaSource: text,
  appsflyerCampaign: text,
  appsflyerCampaignID: text,
});
export type AppsFlyerData = z.infer<typeof AppsFlyerDataSchema>;

export const AppsflyerAttributionDataSchema = z.object({
  appsflyerLastClickDate: text,
  appsflyerInstallDate: text,
  appsflyerAdSet: text,
  appsflyerAdSetID: text,
  appsflyerAFAdSet: text,
  appsflyerAFAdSetID: text,
  appsflyerAdGroup: text,
  appsflyerAdGroupID: text,
  appsflyerAd: text,
  appsflyerAdID: text,
  appsflyerAFAd: text,
  appsflyerAFAdID: text,
  appsflyerAdType: text,
  appsflyerSiteID: text,
  appsflyerAdChannel: text,
  appsflyerIsPaid: z.boolean().optional(),
  appsflyerIsCache: z.boolean().optional(),
  appsflyerRetargetingConversionType: text,
  appsflyerAgency: text,
  appsflyerHttpReferrer: text,
  appsflyerKeywords: z.unknown().optional(),
  appsflyerCPI: z.unknown().optional(),
  appsflyerOriginalCost: z.unknown().optional(),
  appsflyerCentsCost: z.unknown().optional(),
  appsflyerVideoID: text,
  appsflyerWebDeeplink: text,
  appsflyerSub1: text,
  appsflyerSub2: text,
  appsflyerSub3: text,
  appsflyerSub4: text,
  appsflyerSub5: text,
  appsflyerSub6: text,
});
export type AppsflyerAttributionData = z.infer<typeof AppsflyerAttributionDataSchema>;

export const SearchAdsAttributionDataSchema = z.record(z.string(), z.unknown());
export type SearchAdsAttributionData = z.infer<typeof SearchAdsAttributionDataSchema>;
