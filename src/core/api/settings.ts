export type AppVariant = 'public' | 'internal';

/** The local service on one's own machine; a page that another device opened finds it on the host that served the page. */
const localHost = `http://${(typeof window === 'object' && window.location?.hostname) || 'localhost'}:4010`;
const serviceUrl = process.env.EXPO_PUBLIC_SERVICE_URL ?? `${localHost}/live`;

/** Everything that differs between builds. A build sets the variables; what it leaves out suits the local service. */
export const settings = {
  /** Of the LIVE sub-system. The DEMO one has "demo" in place of the first "live". */
  serviceUrls: {
    public: serviceUrl,
    internal: process.env.EXPO_PUBLIC_INTERNAL_SERVICE_URL ?? serviceUrl,
  } satisfies Record<AppVariant, string>,
  /** The local service answers in the website's place too. */
  websiteUrl: process.env.EXPO_PUBLIC_WEBSITE_URL ?? `${localHost}/live`,
  isDevServer: process.env.EXPO_PUBLIC_IS_DEV_SERVER
    ? process.env.EXPO_PUBLIC_IS_DEV_SERVER === 'true'
    : !process.env.EXPO_PUBLIC_SERVICE_URL,
  applicationName: process.env.EXPO_PUBLIC_APPLICATION_NAME ?? 'zelvio',
  deepLinkSchemes: {
    public: process.env.EXPO_PUBLIC_DEEP_LINK_SCHEME ?? 'zelvio',
    internal: process.env.EXPO_PUBLIC_INTERNAL_DEEP_LINK_SCHEME ?? 'zelvio',
  } satisfies Record<AppVariant, string>,
  amplitudeApiKey: process.env.EXPO_PUBLIC_AMPLITUDE_API_KEY ?? '',
  isConnectedToProdZendesk: process.env.EXPO_PUBLIC_ZENDESK_ENVIRONMENT === 'prod',
};
