import { getAmplitudeApiKey, isDevServer } from '@/core/api/apiConfiguration';
import { createArch } from '@/core/util/arch';
import { getCustomerFacts, subscribeToCustomerFacts } from '@/core/util/customerFacts';
import { callOutsideService, isOutsideServiceStarted, startOutsideService } from './callOutsideService';

export type EventProperties = Record<string, unknown>;
export type UserProperties = Record<string, string | number | boolean | undefined>;

/** All that product analytics is told, for whoever passes it on. */
export const amplitudeArch = createArch<{
  logEvent: { name: string; params: EventProperties };
  setUserProperties: UserProperties;
}>();

export const AppStartedAt = Date.now();

/** Product analytics. */
export const Amplitude = {
  /** Called once at start-up. From then on the client knows whose events it gets. */
  start({ deviceId }: { deviceId: string }): void {
    startOutsideService('productAnalytics', getAmplitudeApiKey(), { deviceId });
    void addSessionReplayPlugin();
    let identified: string | undefined;
    const identify = () => {
      const { customerUuid } = getCustomerFacts();
      if (customerUuid !== identified) callOutsideService('productAnalytics', 'setUserId', (identified = customerUuid));
    };
    subscribeToCustomerFacts(identify);
    identify();
  },
  getIsInitialized: (): boolean => isOutsideServiceStarted('productAnalytics'),
  /** While the client is silent, a run of the app is one session. */
  getSessionId: (): number => callOutsideService('productAnalytics', 'getSessionId') ?? AppStartedAt,
  setUserProperties(properties: UserProperties): void {
    amplitudeArch.emit('setUserProperties', properties);
    callOutsideService('productAnalytics', 'setUserProperties', properties);
  },
  createLogger: () => ({
    /** Event names are kebab case. */
    logEvent(name: string, props: EventProperties = {}): void {
      amplitudeArch.emit('logEvent', { name, params: props });
      callOutsideService('productAnalytics', 'logEvent', name, props);
    },
  }),
};

export const AmplitudeLogger = Amplitude.createLogger();

/** Records one session in ten thousand, and none of a development server. */
export async function addSessionReplayPlugin(): Promise<void> {
  await callOutsideService('productAnalytics', 'addSessionReplay', {
    sampleRate: isDevServer() ? 0 : 0.0001,
    takesRemoteConfig: !isDevServer(),
  });
}
