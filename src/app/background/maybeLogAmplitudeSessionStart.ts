import { Amplitude, AmplitudeLogger } from '@/core/analytics/amplitude';
import { appLocalStorage } from '@/core/storage/appLocalStorage';

/** Once for each session of product analytics, which may outlast a restart or end while the app is away. */
export function maybeLogAmplitudeSessionStart(): void {
  if (__WEB_BUNDLE__) return;
  const sessionId = Amplitude.getSessionId();
  if (sessionId === appLocalStorage.get('latestAmplitudeSessionId')) return;
  void appLocalStorage.set('latestAmplitudeSessionId', sessionId);
  AmplitudeLogger.logEvent('session-start');
}
