type Properties = Record<string, unknown>;

export type ExceptionReport = { error: unknown; team?: string; data?: Properties | string; severity: 'error' | 'warning' };

/** A finished measurement. One without a parent stands alone; the trace of the app's whole run has the id 0. */
export type TraceReport = {
  id: number;
  parentId?: number;
  name: string;
  status: 'success' | 'error';
  data: Properties;
  startedAt: number;
  finishedAt: number;
};

/**
 * The outside services as the app uses them. To plug an SDK in, wrap it into the operations of its service and give
 * them to `connectOutsideService`; what the SDK can't do may be left out.
 */
export type OutsideServices = {
  crashReports: {
    start: (address: string, options: { release: string; appMetricsCustomerIds: readonly string[] | '*' }) => void;
    reportException: (report: ExceptionReport) => void;
    reportTrace: (report: TraceReport) => void;
    /** The customer to whom later reports belong; none after a log-out. */
    setUser: (user: Properties | null) => void;
    setTag: (name: string, value: string) => void;
    setContext: (name: string, context: Properties) => void;
  };
  productAnalytics: {
    start: (key: string, options: { deviceId: string }) => void;
    addSessionReplay: (options: { sampleRate: number; takesRemoteConfig: boolean }) => Promise<void>;
    /** While something secret is on display. */
    setSessionReplayPaused: (isPaused: boolean) => void;
    setUserId: (customerUuid: string | undefined) => void;
    setUserProperties: (properties: Properties) => void;
    logEvent: (name: string, properties: Properties) => void;
    getSessionId: () => number;
  };
  experiments: {
    start: (key: string, options: { customerId: string; deviceId: string; userProperties: Properties }) => void;
    getVariant: (experiment: string) => { value?: string };
  };
  appAnalytics: {
    start: (key: string, options: Properties) => void;
    logEvent: (name: string, parameters: Properties) => void;
    getInstanceId: () => Promise<string | undefined>;
    setCollectionEnabled: (isEnabled: boolean) => void;
    setConsent: (consent: Record<string, boolean>) => void;
    startMeasuringConversionsOnDevice: (email: string) => void;
  };
  tagManager: {
    start: (key: string, options: Properties) => void;
    logEvent: (name: string, parameters: Properties) => void;
  };
  remoteConfig: {
    start: (key: string, options: Properties) => void;
    setSettings: (settings: Properties) => Promise<void>;
    fetchAndActivate: () => Promise<void>;
    /** An empty text for a value that isn't set. */
    getString: (key: string) => string;
  };
  attribution: {
    start: (
      key: string,
      options: { appStoreAppId: string; onInstall: (data: Properties) => void; onAppOpen: (data: Properties) => void },
    ) => void;
    logEvent: (name: string, properties: Properties) => void;
    getInstallId: () => string | undefined;
    /** By which the service learns that the app was removed. */
    setUninstallToken: (token: string) => void;
    /** Given by a platform whose store advertises apps; its vendor tells the advertisement for it. */
    getSearchAdsToken: () => Promise<string | undefined>;
    setConsent: (consent: Record<string, boolean>) => void;
  };
  /** An advertising partner, which is paid for the customers that it brings. */
  financeAds: {
    start: (key: string, options: Properties) => void;
    reportConversion: (conversion: 'signup', customerUuid: string) => void;
  };
  engagement: {
    start: (key: string, options: Properties) => void;
    identify: (customer: { Identity: string; Email: string }) => void;
    setProfileProperties: (properties: Properties) => void;
    recordEvent: (name: string, properties: Properties) => void;
    registerForPush: () => void;
    /** A push that the phone handed to the app instead of the service. */
    takePush: (data: Properties) => void;
    /** Called with what came with each of the service's pushes that the customer taps. */
    listenToTappedPushes: (listener: (payload: unknown) => void) => void;
  };
};

const connected: { [Name in keyof OutsideServices]?: Partial<OutsideServices[Name]> } = {};

/** Called before the app starts the service. */
export function connectOutsideService<Name extends keyof OutsideServices>(name: Name, sdk: Partial<OutsideServices[Name]>): void {
  Object.assign(connected, { [name]: sdk });
}

export const getOutsideService = <Name extends keyof OutsideServices>(name: Name): Partial<OutsideServices[Name]> | undefined =>
  connected[name];
