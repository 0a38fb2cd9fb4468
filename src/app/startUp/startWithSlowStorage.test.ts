/*
 * Starts the app against a local service while the device's directory reads are held back, and
 * checks the order of what appears: first the welcome screen with no account, then home once the
 * reads go on. An earlier login, made in an isolated set of modules, leaves on the device what the
 * start under test has to find.
 */
import { waitFor } from '@testing-library/react';
import { useTabsStore } from '@/core/layout/tabs';
import { appArch } from '@/core/util/appArch';
import { settings } from '@/core/util/buildSettings';
import { getAccountId } from '@/store/customer/customer';
import { type RunningService, startLocalService } from '~/local-service/testing';
import { getNativeConfig } from './nativeConfig';
import { start } from './start';

/**
 * The `mock` prefix lets the hoisted `jest.mock` factory refer to it.
 */
let mockDevice = Promise.resolve();
// `mockDevice` is read at each call, so a promise assigned later holds back the reads made from
// then on. The real function still does the reading.
jest.mock('@/platform/files', () => {
  const files = jest.requireActual('@/platform/files');
  return { ...files, readDirectory: (uri: string) => mockDevice.then(() => files.readDirectory(uri)) };
});

let service: RunningService;
beforeAll(async () => {
  service = await startLocalService();
});
afterAll(() => service.stop());

/** In an earlier run. Gives the id that the device had there. */
async function logInAda(): Promise<string> {
  let deviceId = '';
  // These modules get a registry of their own, so what the login keeps in memory doesn't reach the
  // modules imported above.
  await jest.isolateModulesAsync(async () => {
    const [
      { settings: own },
      { setDeviceIdForInterceptors },
      { createCentralStore },
      { loadersSlice },
      { initLocalStorage },
      session,
      config,
    ] = await Promise.all([
      import('@/core/util/buildSettings'),
      import('@/core/api/bruteForceMitigation'),
      import('@/core/centralStore/createCentralStore'),
      import('@/core/centralStore/loaders'),
      import('@/core/storage/localStorageClient'),
      import('@/store/session/session'),
      import('./nativeConfig'),
    ]);
    own.serviceUrls.public = `${service.url}/live`;
    await initLocalStorage();
    createCentralStore({ slices: [loadersSlice] });
    deviceId = config.getNativeConfig({}).deviceId;
    setDeviceIdForInterceptors(deviceId);
    await session.logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  });
  return deviceId;
}

test('who is logged in gets home from the welcome screen once a slow device has answered', async () => {
  for (const method of ['info', 'warn', 'error'] as const) jest.spyOn(console, method).mockImplementation(() => {});
  const deviceId = await logInAda();
  let answer = () => {};
  // Set after the login, so that only the start under test meets the pending promise.
  mockDevice = new Promise((resolve) => (answer = resolve));
  settings.serviceUrls.public = `${service.url}/live`;
  await start();
  expect([useTabsStore.getState().introShown, getAccountId()]).toEqual([true, undefined]);
  // Begins to wait before `answer()`, so that the event isn't missed.
  const isHome = appArch.waitFor('essentialDataLoaded');
  answer();
  await waitFor(() => expect([useTabsStore.getState().introShown, getAccountId()]).toEqual([false, 101]));
  expect(getNativeConfig({}).deviceId).toBe(deviceId);
  await isHome;
});
