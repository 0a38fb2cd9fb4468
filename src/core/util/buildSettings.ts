export type AppVariant = 'public' | 'internal';

/** The local service on one's own machine: a page finds it on the host that served the page, a phone needs its address. */
const localHost = `http://${(typeof window === 'object' && window.location?.hostname) || process.env.EXPO_PUBLIC_LOCAL_HOST || 'localhost'}:4010`;
const serviceUrl = process.env.EXPO_PUBLIC_SERVICE_URL ?? `${localHost}/live`;

/** Everything that differs between builds. A build sets the variables; what it leaves out suits the local service. */
export const settings = {
  /** Of the LIVE sub-system. The DEMO one has "demo" in place of the first "live". */
  serviceUrls: {
    public: serviceUrl,
    internal: process.env.EXPO_PUBLIC_INTERNAL_SERVICE_URL ?? serviceUrl,
  } satisfies Record<AppVariant, string>,
  /** Whether the service lets pages send an `Idempotency-Key`. Where it doesn't, browsers refuse every request that has one. */
  takesKeysFromPages: process.env.EXPO_PUBLIC_TAKES_KEYS_FROM_PAGES === 'true' || !process.env.EXPO_PUBLIC_SERVICE_URL,
  /** The local service answers in the website's place too. */
  websiteUrl: process.env.EXPO_PUBLIC_WEBSITE_URL ?? `${localHost}/live`,
  /**
   * In a browser, where scripts of outside services run: the address of frame-host/index.html, on a host that has nothing else. A build
   * without it runs them at the app's own address, where they can read what a customer types.
   */
  frameUrl: process.env.EXPO_PUBLIC_FRAME_URL ?? (process.env.EXPO_PUBLIC_SERVICE_URL ? undefined : `${localHost}/live/frame-host`),
  isDevServer: process.env.EXPO_PUBLIC_IS_DEV_SERVER
    ? process.env.EXPO_PUBLIC_IS_DEV_SERVER === 'true'
    : !process.env.EXPO_PUBLIC_SERVICE_URL,
  /** Where avatars, logos and flags lie as pictures, addressed by name; without it their letters are drawn. */
  imageHostUrl: process.env.EXPO_PUBLIC_IMAGE_HOST_URL ?? '',
  applicationName: process.env.EXPO_PUBLIC_APPLICATION_NAME ?? 'zelvio',
  /** As which a browser's page starts an identity check. */
  pageApplicationId: process.env.EXPO_PUBLIC_APPLICATION_ID ?? 'com.zelvio.app',
  deepLinkSchemes: {
    public: process.env.EXPO_PUBLIC_DEEP_LINK_SCHEME ?? 'zelvio',
    internal: process.env.EXPO_PUBLIC_INTERNAL_DEEP_LINK_SCHEME ?? 'zelvio',
  } satisfies Record<AppVariant, string>,
  amplitudeApiKey: process.env.EXPO_PUBLIC_AMPLITUDE_API_KEY ?? '',
  isConnectedToProdZendesk: process.env.EXPO_PUBLIC_ZENDESK_ENVIRONMENT === 'prod',
  /** An outside service without its address or key stays silent. */
  crashReportUrls: {
    public: process.env.EXPO_PUBLIC_CRASH_REPORT_URL ?? '',
    internal: process.env.EXPO_PUBLIC_INTERNAL_CRASH_REPORT_URL ?? '',
  } satisfies Record<AppVariant, string>,
  /** Customers whose app metrics the public app collects, separated by commas. */
  appMetricsCustomerIds: process.env.EXPO_PUBLIC_APP_METRICS_CUSTOMER_IDS?.split(',') ?? [],
  /** What device and service mix into a challenge before it is signed. */
  authorisationChallenge: {
    text: process.env.EXPO_PUBLIC_AUTHORISATION_CHALLENGE_TEXT ?? 'ZelvioAsksWhoeverHoldsThisPhoneToSignIt',
    shift: Number(process.env.EXPO_PUBLIC_AUTHORISATION_CHALLENGE_SHIFT ?? 7),
  },
  appsFlyerKey: process.env.EXPO_PUBLIC_APPS_FLYER_KEY ?? '',
  cleverTapKey: process.env.EXPO_PUBLIC_CLEVER_TAP_KEY ?? '',
  /** Takes the app's own log. */
  mobileLogsUrl: process.env.EXPO_PUBLIC_MOBILE_LOGS_URL ?? '',
  /** Shared with the public website: the cookie that names who invited the customer. */
  referralInviteCookieName: process.env.EXPO_PUBLIC_REFERRAL_INVITE_COOKIE_NAME ?? '',
  /** The platform vendor's service, which knows the advertisements of its store. */
  searchAdsAttributionUrl: process.env.EXPO_PUBLIC_SEARCH_ADS_ATTRIBUTION_URL ?? '',
  financeAdsKey: process.env.EXPO_PUBLIC_FINANCE_ADS_KEY ?? '',
  appStoreAppId: process.env.EXPO_PUBLIC_APP_STORE_APP_ID ?? '',
  /** Pictures of the banks that open banking connects. */
  openBankingAssetsUrl: process.env.EXPO_PUBLIC_OPEN_BANKING_ASSETS_URL ?? '',
  /** Where the pictures and films of stories lie, and where they lie once more. */
  storyMediaUrl: process.env.EXPO_PUBLIC_STORY_MEDIA_URL ?? `${localHost}/live/stories`,
  storyMediaFallbackUrl: process.env.EXPO_PUBLIC_STORY_MEDIA_FALLBACK_URL ?? `${localHost}/live/stories`,
  /** On the website: what holds for promo codes. */
  promoRewardTermsUrl: process.env.EXPO_PUBLIC_PROMO_REWARD_TERMS_URL ?? `${localHost}/live/promo-terms`,
  priceVolatilityArticleUrl:
    process.env.EXPO_PUBLIC_PRICE_VOLATILITY_ARTICLE_URL ?? 'https://help.zelvio.example/hc/en-us/articles/1000000001',
  /** The outside platform's player, which takes the video's id as its last part, and its page for watching. */
  videoPlayerUrl: process.env.EXPO_PUBLIC_VIDEO_PLAYER_URL ?? 'https://www.youtube-nocookie.com/embed',
  videoWatchPageUrl: process.env.EXPO_PUBLIC_VIDEO_WATCH_PAGE_URL ?? 'https://www.youtube.com/watch',
  extendedHoursRisksArticleUrl:
    process.env.EXPO_PUBLIC_EXTENDED_HOURS_RISKS_ARTICLE_URL ?? 'https://help.zelvio.example/hc/en-us/articles/1000000002',
  overnightInterestArticleUrl:
    process.env.EXPO_PUBLIC_OVERNIGHT_INTEREST_ARTICLE_URL ?? 'https://help.zelvio.example/hc/en-us/articles/1000000003',
  withdrawalTimesArticleUrl:
    process.env.EXPO_PUBLIC_WITHDRAWAL_TIMES_ARTICLE_URL ?? 'https://help.zelvio.example/hc/en-us/articles/1000000005',
  /** How a pie's value and result are worked out. */
  pieValuesArticleUrl: process.env.EXPO_PUBLIC_PIE_VALUES_ARTICLE_URL ?? 'https://help.zelvio.example/hc/en-us/articles/1000000004',
  /** Explains trading outside the regular hours, where no text names another video. */
  extendedHoursVideoId: process.env.EXPO_PUBLIC_EXTENDED_HOURS_VIDEO_ID ?? 'zelvio24hrs',
  /** Stands for all others where rows of a list are shown as an example. */
  sampleTicker: process.env.EXPO_PUBLIC_SAMPLE_TICKER ?? 'ACME',
  /** Where anybody can look a charity's number up. */
  charityRegisterUrl: process.env.EXPO_PUBLIC_CHARITY_REGISTER_URL ?? 'https://charities.example/search',
  /** Where customers review the app, and where they write what they miss in it. */
  reviewPageUrl: process.env.EXPO_PUBLIC_REVIEW_PAGE_URL ?? 'https://reviews.example/zelvio',
  /** In the review page, the button that refuses its cookies. */
  reviewPageRejectCookiesId: process.env.EXPO_PUBLIC_REVIEW_PAGE_REJECT_COOKIES_ID ?? 'reject-all-cookies',
  feedbackEmail: process.env.EXPO_PUBLIC_FEEDBACK_EMAIL ?? 'feedback@zelvio.example',
  /** The outside messenger in which the support answers. */
  helpDeskUrl: process.env.EXPO_PUBLIC_HELP_DESK_URL ?? `${localHost}/live/help-desk`,
  /** Where the pictures and files lie that customers and support send each other. */
  supportUploadsUrl: process.env.EXPO_PUBLIC_SUPPORT_UPLOADS_URL ?? `${localHost}/live/help-desk/uploads`,
  /** The fields of its tickets, in the order of `ticketFields` (features/support). */
  supportTicketFieldIds: {
    prod: process.env.EXPO_PUBLIC_SUPPORT_TICKET_FIELD_IDS ?? '',
    dev: process.env.EXPO_PUBLIC_SUPPORT_DEV_TICKET_FIELD_IDS ?? '101,102,103,104,105,106,107,108,109',
  },
  helpCentreRequestUrl: process.env.EXPO_PUBLIC_HELP_CENTRE_REQUEST_URL ?? 'https://help.zelvio.example/hc/en-us/requests/new',
};
