import { startCrashReporter } from '@/core/analytics/crashReporter';
import { identifyCrashReportUser } from '@/core/analytics/coldStart';
import { setBaseURL } from '@/core/api/apiConfiguration';
import { adjustServerTime } from '@/core/api/useGetServerTimestamp';
import { startPrefs } from '@/core/flags/prefs';
import { initLocalisation } from '@/core/l10n/localisation';
import { localisationConfiguration } from '@/core/l10n/localisationConfiguration';
import { startLayout } from '@/core/layout/RootLayer';
import { startListeningToBackButton } from '@/core/layout/backPress';
import { showIntro, startFollowingTabs } from '@/core/layout/tabs';
import { startFollowingWindow } from '@/core/layout/windowMetrics';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { startTrackingAppState } from '@/core/util/appState';
import { setAppVariant } from '@/core/util/appVariant';
import { buildRecord } from '@/core/util/buildRecord';
import { reportError } from '@/core/util/reportError';
import { createCentralStore } from '@/store/createCentralStore';
import { startCancellingAccountTasks } from '@/store/createWorkflow';
import { getCustomerIsLoggedIn, setCustomerLoggedIn, startTellingCustomerFacts } from '@/store/customer';
import { startFollowingCustomerAccounts } from '@/store/customerRecords';
import { toCustomerRecord } from '@/store/logIn';
import { getHasLoginToken } from '@/store/loginToken';
import { renewSession, setSessionHooks } from '@/store/session';
import { slices, workflows } from '../registrations';
import { afterLogIn } from '../session/afterLogIn';
import { setDevice } from './apiClient';
import { getInstallation } from './device';

/** What only listens, and needs nothing from the device. */
function startListening(): void {
  startTellingCustomerFacts();
  startTrackingAppState();
  startFollowingWindow();
  startFollowingTabs();
  startListeningToBackButton();
  startCancellingAccountTasks();
  startFollowingCustomerAccounts();
  startPrefs();
  startLayout();
}

/** Brings the app up. In the end there is a customer or the welcome screen, whatever failed on the way. */
export async function start(): Promise<void> {
  startCrashReporter();
  void identifyCrashReportUser();
  startListening();
  setSessionHooks({ afterLogIn, showWelcome: () => showIntro({ andPasscodeLock: true }) });
  try {
    await initLocalStorage();
    const query = new URLSearchParams(globalThis.location?.search);
    if (query.has('gallery')) return (await import('../gallery/GalleryRoot')).showGallery(query);
    setAppVariant(buildRecord.variant);
    setBaseURL(buildRecord.variant, appLocalStorage.get('lastLogInSubSystem') ?? 'LIVE');
    setDevice(getInstallation());
    void adjustServerTime();
    await initLocalisation(localisationConfiguration);
    await restoreSession();
  } catch (error) {
    reportError(error, 'Start-up');
  }
  if (!getCustomerIsLoggedIn()) showIntro();
}

/** The session of the last visit while it lasts, else a new one with the stored token. */
async function restoreSession(): Promise<void> {
  const cached = appLocalStorage.get('cachedLoginResponse');
  if (cached && cached.validUntil > Date.now()) {
    setCustomerLoggedIn(toCustomerRecord(cached.loginResponse, 'with-token'));
    void afterLogIn({ hasAccountChanged: true });
  } else if (getHasLoginToken()) {
    await renewSession('start');
  }
}

export const centralStore = createCentralStore({ slices, workflows });
