/*
 * Takes the app through one long life: a start without a service, a login, a renewal, an expired
 * session and a log-out. It is a single test because each part rests on the state that the part
 * before left in the stores. The local service starts only halfway through, so what comes before
 * it shows how the app copes alone.
 */
import { waitFor } from '@testing-library/react';
import { DeviceEventEmitter } from 'react-native';
import { amplitudeArch } from '@/core/analytics/amplitude';
import { AppsFlyer } from '@/core/analytics/appsFlyer';
import { getApiHeaders } from '@/core/api/apiConfiguration';
import { markAsAcknowledged } from '@/core/api/notificationCalls';
import { getReduxState } from '@/core/centralStore/centralStore';
import { getFeaturesEdgeOptions, useGetFeaturesEdge } from '@/core/flags/featuresEdge';
import { useGetAccountPrefs } from '@/core/flags/prefs';
import { addLayer, useLayersStore } from '@/core/layout/layers';
import { useTabsStore } from '@/core/layout/tabs';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { settings } from '@/core/util/buildSettings';
import { delay } from '@/core/util/time';
import * as pushNavigation from '@/features/notifications/executePushNotificationNavigation';
import { AppNativeModule } from '@/platform/shell';
import { selectApp, selectNativeConfig } from '@/store/customer/appSlice';
import { logOut } from '@/store/session/logOut';
import { logInWithPassword, renewSession } from '@/store/session/session';
import { startLocalService, type RunningService } from '~/local-service/testing';
import { start } from './start';

let service: RunningService;
afterAll(() => service.stop());

test('with the service down, the welcome screen comes; a tapped push waits for the customer and is followed once', async () => {
  for (const method of ['info', 'warn', 'error'] as const) jest.spyOn(console, method).mockImplementation(() => {});
  const followed: string[] = [];
  // Following a push is replaced by noting its id, so the list shows which pushes were followed,
  // in what order and how often.
  jest.spyOn(pushNavigation, 'executePushNotificationNavigation').mockImplementation(async ({ i }) => void followed.push(i));
  const logged: unknown[] = [];
  amplitudeArch.on('logEvent', ({ name, params }) => name === 'push-notification-tap' && logged.push(params.id));
  const tap = (data: unknown) => DeviceEventEmitter.emit('Zelvio.pushNotificationTapped', { data });

  const setConsentData = jest.spyOn(AppsFlyer, 'setConsentData');
  const clearBadge = jest.spyOn(AppNativeModule, 'clearBadge');
  void appLocalStorage.set('googleConsentStatus', { consentProvided: false, consentTimestamp: 1 });

  settings.isDevServer = false;
  // Nothing is expected to answer at this port, so the start has to manage without the service.
  settings.serviceUrls.public = 'http://localhost:1/live';
  // Not awaited yet: the tap on the next line arrives while storage is still being read, and is
  // caught only because the listeners are attached before the first wait.
  const started = start();
  tap({ i: 'at start', name: 'order' });
  await started;
  expect(setConsentData).toHaveBeenCalledWith(expect.objectContaining({ hasConsentForDataUsage: false }));
  expect([getReduxState(selectApp).isInitialized, useTabsStore.getState().introShown]).toEqual([true, true]);
  const { deviceId, launchPushNotification } = getReduxState(selectNativeConfig);
  // The start was given no config, so this push can have come only from the tap.
  expect(launchPushNotification?.i).toBe('at start');
  const getClient = () => getApiHeaders()['X-Reriva-Client'];
  // With nobody logged in the header ends with the device id; the account id comes after it once
  // there is one.
  expect(getClient()).toMatch(new RegExp(`,type=PHONE,.*,dUUID=${deviceId}$`));

  tap({ i: 'without a name' });
  tap({ i: 'later', name: 'order', navigation: '{"screen":"messages"}' });
  // The push without a name is left out, while the other two are logged although nobody is logged
  // in yet.
  await waitFor(() => expect(logged).toEqual(['at start', 'later']));
  await waitFor(() => expect(clearBadge).toHaveBeenCalled());
  expect(followed).toEqual([]);

  service = await startLocalService();
  settings.serviceUrls.public = `${service.url}/live`;
  expect(await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' })).toBe(true);
  // Two pushes were waiting and only the last one is followed, so "at start" doesn't appear.
  await waitFor(() => expect(followed).toEqual(['later']));
  expect(getClient()).toMatch(/,accountId=101$/);
  await waitFor(() => expect([useGetFeaturesEdge.getData(getFeaturesEdgeOptions()!), useGetAccountPrefs.getData({})]).not.toContain(null));
  // A renewal must not count as a new login, which would follow the old push a second time.
  await renewSession('test');
  tap({ i: 'in front', name: 'order' });
  await waitFor(() => expect(followed).toEqual(['later', 'in front']));
  // A push that was followed twice would need a moment to show, so the list is looked at again
  // after a pause.
  await delay(400);
  expect(followed).toEqual(['later', 'in front']);

  // What is pressed when the session has ended is done all the same, once.
  await service.control('event', { customerId: 1, event: 'session-expired', payload: 'invalid' });
  // The call meets the expired session and still ends well, so the caller needn't repeat it.
  expect(await markAsAcknowledged.execute({ path: { ids: ['1'] } })).toMatchObject({ ok: true });

  // What waits for its turn belongs to the account that it was meant for.
  const schedule = (id: string) => addLayer({ component: () => null, priority: { schedule: true, importance: 'normal', id } });
  // The first layer takes the display, which leaves the second one waiting; only the waiting one
  // is checked after the log-out.
  schedule('on display');
  schedule('waiting');
  await logOut();
  expect(Object.values(useLayersStore.getState().layersById).map(({ priority }) => priority.id)).not.toContain('waiting');
});
