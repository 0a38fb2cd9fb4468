/*
 * Brings the app from evaluated code to a first screen. Listeners are attached first, then storage
 * is read, the device introduced to the request code, stored data taken over and the session
 * restored; texts and the first screen's code load alongside. Most steps go through attempt, so
 * one that fails is reported and the next still runs. The steps share the central store, local
 * storage and the request configuration, which is why their order matters. Work that can wait
 * begins after the first frame.
 */
import { registerCleverTapAmplitudeHandlers } from '@/core/analytics/cleverTap';
import { appStartTransaction, identifyCrashReportUser } from '@/core/analytics/coldStart';
import { startCrashReporter } from '@/core/analytics/crashReporter';
import { setBaseURL } from '@/core/api/apiConfiguration';
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { endpointLogging } from '@/core/api/endpointLogging';
import { setOutcomeTeller } from '@/core/api/executeRequest';
import { adjustServerTime } from '@/core/api/useGetServerTimestamp';
import { dispatch } from '@/core/centralStore/centralStore';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { setMissingHandlerReaction } from '@/core/centralStore/createWorkflow';
import { initLocalisation } from '@/core/l10n/localisation';
import { localisationConfiguration } from '@/core/l10n/localisationConfiguration';
import { startListeningToBackButton } from '@/core/layout/backPress';
import { startWaitingForFreeCustomers } from '@/core/layout/customerIsFree';
import { explainMissingCode } from '@/core/layout/explainMissingCode';
import { removeAllScheduledLayers } from '@/core/layout/layers';
import { preload } from '@/core/layout/lazy';
import { setFeaturesLoader } from '@/core/layout/loadContent';
import { loadWhatFollows } from '@/core/layout/loadWhatFollows';
import { registry } from '@/core/layout/registry';
import { startLayout } from '@/core/layout/RootLayer';
import { showIntro, startFollowingTabs } from '@/core/layout/tabs';
import { startNoticingKeyboardKey } from '@/core/layout/touches';
import { startFollowingWindow } from '@/core/layout/windowMetrics';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getUnreadStorage, initLocalStorage } from '@/core/storage/localStorageClient';
import {
  migrateInstrumentSectionsOrderTo_2025_06_05,
  migrateInstrumentSectionsOrderTo_2025_07_24,
} from '@/core/storage/migrateInstrumentSectionsOrder';
import { initHints } from '@/core/ui/hints';
import { startTrackingAppState } from '@/core/util/appState';
import { setAppVariant } from '@/core/util/appVariant';
import { buildRecord } from '@/core/util/buildRecord';
import { noteInput } from '@/core/util/hastyPresses';
import { keepTrying } from '@/core/util/keepTrying';
import { reportError } from '@/core/util/reportError';
import { onAccountReset } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { repeatGoogleCookiesConsent } from '@/features/customer-details/googleCookiesConsent';
import { listenToMissingScripts, retryLostScripts } from '@/platform/appScripts';
import { hurryLists } from '@/platform/hurriedLists';
import { nameIconsUnderMouse } from '@/platform/iconWords';
import { makeUpForLostClicks } from '@/platform/lostClicks';
import { followPressKeys } from '@/platform/pressKeys';
import { type NativeConfig, appSlice } from '@/store/customer/appSlice';
import { getCustomerIsLoggedIn, startTellingCustomerFacts } from '@/store/customer/customer';
import { startHandlingErrors } from '@/store/customer/handleError';
import { underHeavyLoader } from '@/store/session/heavyLoader';
import { setLogInHooks } from '@/store/session/logIn';
import { getHasLoginToken } from '@/store/session/loginToken';
import { restoreSession } from '@/store/session/session';
import { startFollowingAppStatus } from '../background/followAppStatus';
import { startFollowingClock } from '../background/followClock';
import { startFollowingNetwork } from '../background/followNetwork';
import { firstFeatures } from '../firstRegistrations';
import { startCleaningUpAfterLogOut } from '../session/afterLogOut';
import { startLeavingToOtherTabs, startSharingRenewals } from '../session/followOtherTabs';
import { startFollowingTappedPushes } from '../session/followTappedPush';
import { startNoticingRefusals } from '../session/noticeRefusals';
import { startListeningToShell } from '../shell/listenToShell';
import { provideApiHeaders } from './apiClient';
import { loadFeatures } from './loadFeatures';
import { type NativeMigrationData, migrateDataFromNative } from './migrateDataFromNative';
import { type ShellConfig, getNativeConfig } from './nativeConfig';

/**
 * Created while the module is evaluated, so the store is there before any listener runs. It holds
 * the first features only; loadFeatures joins the others to it later.
 */
export const centralStore = createCentralStore(...firstFeatures);

/** What only listens, and needs nothing from the device. */
const listeners: (() => unknown)[] = [
  startTellingCustomerFacts,
  startHandlingErrors,
  () =>
    endpointLogging.init({
      showUpdateAppVersion: (prompt) => dispatch(appSlice.actions.showUpdateAppVersion(prompt)),
      async handleTwoFactorAuthenticationRequiredError(demand) {
        // Loaded on demand, so a start without such a demand doesn't fetch it. The request's
        // demand waits for the import, and a failed import rejects it.
        const procedure = await import('@/features/authentication/twoFactorProcedure');
        return procedure.handleTwoFactorAuthenticationRequiredError(demand);
      },
    }),
  registerCleverTapAmplitudeHandlers,

  startTrackingAppState,
  startFollowingAppStatus,
  startFollowingNetwork,
  startFollowingClock,
  startFollowingWindow,
  startLayout,
  startFollowingTabs,
  startWaitingForFreeCustomers,
  startListeningToBackButton,
  makeUpForLostClicks,
  startNoticingKeyboardKey,
  () => followPressKeys((isPress) => noteInput(isPress ? 'focus' : undefined)),
  hurryLists,
  nameIconsUnderMouse,
  startListeningToShell,
  () => setMissingHandlerReaction(explainMissingCode),
  retryLostScripts,
  () => listenToMissingScripts(() => void explainMissingCode({ isAsked: false })),

  // A greeting that waits for its turn would come up in the next account.
  () => onAccountReset(removeAllScheduledLayers),
  startNoticingRefusals,
  startLeavingToOtherTabs,
  startSharingRenewals,
  startFollowingTappedPushes,
  startCleaningUpAfterLogOut,
  () => setFeaturesLoader(loadFeatures),
  () => setOutcomeTeller({ load: loadWhatFollows, explain: () => void explainMissingCode() }),
  () =>
    setLogInHooks({
      loadFeatures,
      async explainOldVersion(refusal) {
        const notice = await import('../notices/handleUnsupportedOrOldVersionError');
        await notice.handleUnsupportedOrOldVersionError(refusal);
      },
    }),
  ...firstFeatures.map(({ start: startFeature = () => {} }) => startFeature),
];

/** A duty that fails is reported, and the next ones run all the same. */
async function attempt(duty: () => unknown): Promise<void> {
  try {
    // The await keeps a rejected promise inside the try; returning the promise without it would
    // let the rejection past the catch.
    await duty();
  } catch (error) {
    reportError(error, 'Start-up');
  }
}

/** Brings the app up. In the end there is a customer or the welcome screen, whatever failed on the way. */
export async function start({ migrationData, ...shellConfig }: ShellConfig = {}): Promise<void> {
  startCrashReporter();
  void identifyCrashReportUser();
  // Each listener is called at once and none is awaited, so those that attach synchronously are in
  // place before storage is read, and a slow one holds nobody up. An event that comes during the
  // start, such as a tapped push, already finds its listener.
  for (const listen of listeners) void attempt(listen);

  // Login token, cached login, last sub-system and installation id are read from storage further
  // down, so this is awaited before them all.
  await attempt(initLocalStorage);
  const query = new URLSearchParams(globalThis.location?.search);
  // The gallery takes a short way out: it gets texts and features, but no device, session or
  // welcome screen. Where there is no location the query is empty and the normal start goes on.
  if (query.has('gallery')) {
    await attempt(() => initLocalisation(localisationConfiguration));
    await attempt(loadFeatures);
    (await import('../gallery/GalleryRoot')).showGallery(query);
    return dispatch(appSlice.actions.initialized());
  }

  // A page fetches the first screen's code while the rest is prepared.
  const isSomebodyExpected = getHasLoginToken() || appLocalStorage.get('cachedLoginResponse') !== null;
  // Not awaited, since the welcome screen does without these features. A later call to
  // loadFeatures gets the same promise, so nothing is loaded twice.
  if (isSomebodyExpected) void attempt(loadFeatures);
  // This is a guess from what is stored: a session that can't be restored still ends at the
  // welcome screen. The screen is looked up inside the attempt, so a failing lookup is reported as
  // well.
  const firstScreen = attempt(() => loadFirstScreen(isSomebodyExpected ? registry.getTabsFrame() : registry.getIntro()));

  // Has to be finished before the session is restored, which needs the address, the device id and
  // the headers.
  await attempt(() => prepareRequests(shellConfig));
  let announceDrawing = () => {};
  // A promise runs its function at once, so announceDrawing is already the real resolver when the
  // next line is reached.
  const isDrawn = new Promise<void>((resolve) => (announceDrawing = resolve));
  // The texts themselves must not wait for isDrawn: they are awaited before the first frame is
  // asked for, and isDrawn is resolved only after it, so the start would never end.
  const texts = attempt(() => initLocalisation(localisationConfiguration, isDrawn));
  await attempt(() => takeStoredData(migrationData));
  await attempt(restoreSession);
  // Asks the store and not the outcome of the restoring, whose failure attempt has already taken.
  // Without a session and after an error the result is the same.
  if (!getCustomerIsLoggedIn()) showIntro();
  const unreadStorage = getUnreadStorage();
  // Values that storage delivers late get a second chance in the background; the first screen
  // doesn't wait for them.
  if (unreadStorage) spawnSafe('Late storage', () => unreadStorage.then(() => takeLateValues(shellConfig, migrationData)));
  await Promise.all([texts, firstScreen]);
  dispatch(appSlice.actions.initialized());

  // A frame callback runs before the frame is painted. The timeout inside it moves the rest to a
  // later task, which leaves room for the painting.
  requestAnimationFrame(() => {
    appStartTransaction.finish('success');
    // What follows would hold up its drawing.
    setTimeout(() => {
      announceDrawing();
      spawnSafe('Server time', adjustServerTime);
      // Only the import is tried repeatedly. Once the code is there, afterStartUp runs a single
      // time, even if it fails.
      spawnSafe('After start-up', async () => (await keepTrying('After start-up', () => import('./afterStartUp'))).afterStartUp());
    });
  });
}

/** While it can't be had, the page would be white. */
async function loadFirstScreen(screen: object | undefined): Promise<void> {
  // The first try shows no loader, so a normal start doesn't flash one. Only after a failure is
  // the same screen preloaded again, under the loader.
  try {
    await preload(screen);
  } catch {
    await underHeavyLoader({ mode: 'connecting' }, () => keepTrying('First screen', () => preload(screen)));
  }
}

/**
 * Runs at start-up and once more when storage was late, because the sub-system and the
 * installation id may only then be known. Both depend on stored values: without a last sub-system
 * the address is the one for LIVE.
 */
function introduceDevice(shellConfig: Partial<NativeConfig>): void {
  setBaseURL(buildRecord.variant, appLocalStorage.get('lastLogInSubSystem') ?? 'LIVE');
  const nativeConfig = getNativeConfig(shellConfig);
  dispatch(appSlice.actions.initialize(nativeConfig));
  // The same id goes to the store, from which headers and socket take it, and to the interceptors,
  // so the service sees one device.
  setDeviceIdForInterceptors(nativeConfig.deviceId);
}

/** Who is logged in gets there from the welcome screen, unless somebody was quicker to log in. */
async function takeLateValues(shellConfig: Partial<NativeConfig>, migrationData: NativeMigrationData | undefined): Promise<void> {
  // Checked before anything is touched: the steps below change the address and the device id,
  // which a running session already uses. They repeat those of the start in the same order.
  if (getCustomerIsLoggedIn()) return;
  introduceDevice(shellConfig);
  await takeStoredData(migrationData);
  await restoreSession();
}

/** From here on the service can be called. */
async function prepareRequests(shellConfig: Partial<NativeConfig>): Promise<void> {
  const { variant } = buildRecord;
  setAppVariant(variant);
  introduceDevice(shellConfig);
  // Awaited, so that the chosen environment and versions hold before the first request. Other
  // variants don't load this module at all.
  if (variant === 'internal') (await import('./developerOptions')).startFollowingDeveloperOptions();
  // Comes after introduceDevice because it reads the device id from the store immediately, for the
  // socket.
  provideApiHeaders();
}

async function takeStoredData(migrationData: NativeMigrationData | undefined): Promise<void> {
  repeatGoogleCookiesConsent();
  // Comes before the check below, so a first launch handed over by the shell, say 5, is found
  // there and kept. The current time is stored only when neither the shell nor storage has one.
  await migrateDataFromNative(migrationData);
  if (!appLocalStorage.get('appFirstLaunchTimestamp')) await appLocalStorage.set('appFirstLaunchTimestamp', Date.now());
  initHints();
  // One after the other, from the older arrangement to the newer: the second starts only when the
  // first has finished.
  await migrateInstrumentSectionsOrderTo_2025_06_05();
  await migrateInstrumentSectionsOrderTo_2025_07_24();
}
