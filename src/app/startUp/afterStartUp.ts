import { Amplitude } from '@/core/analytics/amplitude';
import { AppsFlyer } from '@/core/analytics/appsFlyer';
import { attachAmplitudeConversionTrackingDataUpdateListener } from '@/core/analytics/attribution';
import { CleverTap } from '@/core/analytics/cleverTap';
import { takeConversionCookies } from '@/core/analytics/conversionCookies';
import { initializeFirebase } from '@/core/analytics/firebase';
import { FirebaseConfigs } from '@/core/analytics/firebaseConfigs';
import { processAppOpenAttributionData, processInstallConversionData } from '@/core/analytics/installAttribution';
import { MobileLogger } from '@/core/analytics/mobileLogger';
import { fetchSearchAdsAttribution } from '@/core/analytics/searchAdsAttribution';
import { countAllTraffic, getQuietTime } from '@/core/api/sendRequest';
import { getReduxState } from '@/core/centralStore/centralStore';
import { fetchRemoteConfigPrefs } from '@/core/flags/remoteConfigPrefs';
import { DrawnFlyout } from '@/core/layout/drawing/drawn';
import { preload } from '@/core/layout/lazy';
import { MainTabId } from '@/core/layout/mainTabIds';
import { registry } from '@/core/layout/registry';
import { getWebSocketStatus } from '@/core/socket/connection';
import { shareUrl } from '@/core/ui/components/share';
import { setCoreTextUrlLongPressHandler } from '@/core/ui/markup/LinkConverterComponent';
import { watchPlaceholders } from '@/core/ui/placeholderWatch';
import { Prefetch } from '@/core/ui/prefetch';
import { buildRecord } from '@/core/util/buildRecord';
import { keepTrying } from '@/core/util/keepTrying';
import { spawnSafe } from '@/core/util/spawnSafe';
import { getDidTimeZoneChange } from '@/core/util/timeZone';
import { getTurnstileTestConfigHeaders } from '@/features/authentication/turnstile';
import { useAppConfig } from '@/features/authentication/useAppConfig';
import { ensureHasInstruments } from '@/features/instruments/instrumentsStore';
import { hasFinePointer } from '@/platform/finePointer';
import { listenToInput } from '@/platform/presence';
import { AppNativeModule } from '@/platform/shell';
import { getDeviceTimeZone } from '@/platform/timeZone';
import { selectNativeConfig } from '@/store/customer/appSlice';
import { getCustomerIsLoggedIn, getCustomerState } from '@/store/customer/customer';
import { checkPermissions } from '../background/checkPermissions';
import { maybeLogAmplitudeSessionStart } from '../background/maybeLogAmplitudeSessionStart';
import { checkForMaintenanceMode } from '../notices/checkForMaintenanceMode';
import { loadFeatures } from './loadFeatures';

/** What the first screen doesn't wait for. */
export function afterStartUp(): void {
  getDidTimeZoneChange(getDeviceTimeZone());
  setCoreTextUrlLongPressHandler(shareUrl);
  if (__DEV__) {
    countAllTraffic();
    // Without a connection prices, too, may be on their way for long.
    watchPlaceholders(() => (getWebSocketStatus() === 'connected' ? getQuietTime() : 0));
  }
  // They have come from what it counts.
  spawnSafe('Badge', AppNativeModule.clearBadge);
  spawnSafe('Outside services', startOutsideServices);
  // A phone's screen goes off by itself, also around a browser.
  if (listenToInput && hasFinePointer())
    spawnSafe('Untouched tab', async () => (await import('@/features/authentication/untouchedTab')).watchUntouchedTab());
  spawnSafe('App configuration', () => useAppConfig.execute({ headers: getTurnstileTestConfigHeaders() }));
  spawnSafe('Maintenance', checkForMaintenanceMode);
  spawnSafe('Permissions', () => checkPermissions('app-start'));
  spawnSafe('Pictures', async () => {
    // On a slow device they would hold up the first prices.
    if (getCustomerIsLoggedIn()) await ensureHasInstruments();
    await Prefetch.load();
  });
  // What a log-in shows next.
  spawnSafe('Main tabs', async () => {
    await keepTrying('Features', loadFeatures);
    await Promise.all([registry.getTabsFrame(), registry.getScreen(MainTabId.home)?.content, DrawnFlyout].map(preload));
  });
}

/** What they were told since the start waits for them. */
async function startOutsideServices(): Promise<void> {
  if (__WEB_BUNDLE__) (await import('../web/tagManager')).initGtm();
  Amplitude.start({ deviceId: getReduxState(selectNativeConfig).deviceId });
  initializeFirebase(FirebaseConfigs[buildRecord.variant]);
  AppsFlyer.start({
    onInstall: (data) => processInstallConversionData({ data }),
    onAppOpen: (data) => processAppOpenAttributionData({ data }),
  });
  CleverTap.init();
  CleverTap.registerListenerForPushNotificationTap();

  void MobileLogger.start({
    getDevice: () => getReduxState(selectNativeConfig),
    getCustomer() {
      const customer = getCustomerState();
      return customer.isLoggedIn ? { ...customer, uuid: customer.customerUuid } : undefined;
    },
  });
  takeConversionCookies();
  attachAmplitudeConversionTrackingDataUpdateListener();
  maybeLogAmplitudeSessionStart();
  await Promise.all([fetchRemoteConfigPrefs(), fetchSearchAdsAttribution()]);
}
