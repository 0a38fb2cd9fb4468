import { waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { useTabsStore } from '@/core/layout/tabs';
import { getWebSocketStatus } from '@/core/socket/connection';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { settings } from '@/core/util/buildSettings';
import { type AppPhase, stateTransitionOrchestrator } from '@/core/util/stateTransitionOrchestrator';
import { Time } from '@/core/util/time';
import { getDeviceTimeZone } from '@/platform/timeZone';
import { selectApp } from '@/store/customer/appSlice';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { useGetCustomerAddress, useGetCustomerPersonalDetails } from '@/store/customer/customerRecords';
import { getPermissionStatus, permissionsSlice } from '@/store/customer/permissionsSlice';
import { selectHeavyLoader } from '@/store/session/heavyLoader';
import { logOut } from '@/store/session/logOut';
import { logInWithPassword } from '@/store/session/session';
import { startLocalService, type RunningService } from '~/local-service/testing';
import { checkForMaintenanceMode } from '../notices/checkForMaintenanceMode';
import { start } from '../startUp/start';

jest.mock('@/platform/timeZone', () => ({ getDeviceTimeZone: jest.fn(() => 'Europe/London') }));

let service: RunningService;
let requests: string[] = [];
const phases: AppPhase[] = [];
let passed = 0;
let permission = 'prompt';

beforeAll(async () => {
  for (const method of ['info', 'warn', 'error'] as const) jest.spyOn(console, method).mockImplementation(() => {});
  service = await startLocalService();
  settings.isDevServer = false;
  settings.serviceUrls.public = `${service.url}/live`;
  const send = globalThis.fetch;
  globalThis.fetch = (input, init) => {
    requests.push(new URL(String(input)).pathname.replace('/live/rest/', ''));
    return send(input, init);
  };
  const now = Date.now;
  Date.now = () => now() + passed;
  for (const to of ['active', 'suspended', 'refreshing-data'] as const) {
    stateTransitionOrchestrator.registerTransitionHandler({ transition: { from: '*', to }, handler: () => phases.push(to) });
  }
  Object.assign(navigator, { permissions: { query: async () => ({ state: permission }) } });
  await start();
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  await waitFor(() => {
    if (getWebSocketStatus() !== 'connected') throw new Error('The socket is not there yet');
  });
});
afterAll(() => service.stop());

function setVisibility(visibility: 'hidden' | 'visible'): void {
  Object.defineProperty(document, 'visibilityState', { configurable: true, value: visibility });
  document.dispatchEvent(new Event('visibilitychange'));
}

const endSession = () => service.control('event', { customerId: 1, event: 'session-expired', payload: 'invalid' });

test.each<[away: string, { ms: number; whileAway?: () => unknown; phases: AppPhase[]; asked: string[]; notAsked: string[] }]>([
  [
    'a moment',
    { ms: 29 * Time.MINUTE, phases: ['suspended', 'active'], asked: ['trading/invest/v2/accounts/summary'], notAsked: ['v1/session'] },
  ],
  [
    'long',
    {
      ms: 31 * Time.MINUTE,
      phases: ['suspended', 'refreshing-data', 'active'],
      asked: ['v1/session', 'trading/invest/v2/accounts/summary'],
      notAsked: ['v1/login/token'],
    },
  ],
  [
    'until the session ended',
    {
      ms: 31 * Time.MINUTE,
      whileAway: endSession,
      phases: ['suspended', 'refreshing-data', 'active'],
      asked: ['v1/session', 'v1/login/token', 'trading/invest/v2/accounts/summary'],
      notAsked: [],
    },
  ],
  [
    'a moment, in which the session ended',
    { ms: Time.MINUTE, whileAway: endSession, phases: ['suspended', 'active'], asked: ['v1/session', 'v1/login/token'], notAsked: [] },
  ],
])('who was away %s finds everything up to date', async (_, { ms, whileAway, phases: expected, asked, notAsked }) => {
  phases.length = 0;
  setVisibility('hidden');
  expect([getWebSocketStatus(), getReduxState(selectApp).isReinitializing]).toEqual(['disconnected', true]);
  await whileAway?.();
  passed += ms;
  requests = [];
  setVisibility('visible');
  expect(getReduxState(selectApp).isReinitializing).toBe(false);
  await waitFor(() => expect(requests).toEqual(expect.arrayContaining(asked)));
  await waitFor(() => expect([getWebSocketStatus(), phases]).toEqual(['connected', expected]));
  expect(requests.filter((path) => notAsked.includes(path))).toEqual([]);
  expect(requests.filter((path) => path === 'v1/login/token').length).toBeLessThan(2);
  expect(getCustomerIsLoggedIn()).toBe(true);
});

test('after a long absence no earlier answer counts, also none that is kept for good', async () => {
  const read = () => Promise.all([useGetCustomerAddress.execute({}), useGetCustomerPersonalDetails.execute({})]);
  await read();
  setVisibility('hidden');
  passed += Time.HOUR;
  phases.length = 0;
  requests = [];
  setVisibility('visible');
  // What a screen asks for at once is new.
  await useGetCustomerPersonalDetails.execute({}, { staleAfterMs: 0 });
  await waitFor(() => expect(phases).toEqual(['suspended', 'refreshing-data', 'active']));
  await read();
  expect(requests.filter((path) => /addresses|personal-details/.test(path))).toEqual([
    'v1/customers/personal-details',
    'v1/addresses/main',
  ]);
});

test('who has landed sees what the phone knows before there is a network, and then the service hears where they are', async () => {
  const isOnline = jest.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  window.dispatchEvent(new Event('offline'));
  jest.mocked(getDeviceTimeZone).mockReturnValue('Asia/Tokyo');
  phases.length = 0;
  setVisibility('hidden');
  requests = [];
  setVisibility('visible');
  await waitFor(() => expect(phases).toEqual(['suspended', 'active']));
  expect(getReduxState(selectHeavyLoader).visible).toBeFalsy();
  isOnline.mockRestore();
  window.dispatchEvent(new Event('online'));
  await waitFor(() => expect(requests).toContain('customers/v1/timezone'));

  // What was loaded before the flight, then after a drive.
  for (const timeZone of ['Asia/Tokyo', 'Europe/Paris']) {
    jest.mocked(getDeviceTimeZone).mockReturnValue(timeZone);
    requests = [];
    setVisibility('hidden');
    setVisibility('visible');
    await waitFor(() => expect(requests).toContain('v1/login/token'));
    await waitFor(() => expect(getReduxState(selectHeavyLoader).visible).toBeFalsy());
  }
});

test('who logs in only after their journey has everything for where they are', async () => {
  await logOut();
  jest.mocked(getDeviceTimeZone).mockReturnValue('Europe/Rome');
  setVisibility('hidden');
  setVisibility('visible');
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  setVisibility('hidden');
  requests = [];
  setVisibility('visible');
  await waitFor(() => expect(requests).toContain('trading/invest/v2/accounts/summary'));
  expect(requests).not.toContain('v1/login/token');
});

test('who leaves again while the session is still checked is away until they return', async () => {
  const slow = (ms: number) => service.control('delay', { path: '/rest/v1/session', ms });
  await slow(500);
  setVisibility('hidden');
  passed += Time.HOUR;
  phases.length = 0;
  requests = [];
  setVisibility('visible');
  await waitFor(() => expect(phases).toEqual(['suspended', 'refreshing-data']));
  setVisibility('hidden');
  await slow(0);
  await waitFor(() => expect(requests).toContain('trading/invest/v2/accounts/summary'));
  expect(phases).toEqual(['suspended', 'refreshing-data', 'suspended']);
  setVisibility('visible');
  await waitFor(() => expect(phases.at(-1)).toBe('active'));
});

test('after maintenance the customer goes on by themselves', async () => {
  const setMaintenance = (status?: number) =>
    service.control('answer', { path: '/rest/v1/app/maintenance', status, body: { ios_live_maintenance: 1 } });
  await setMaintenance(200);
  expect([await checkForMaintenanceMode(), getReduxState(selectApp).isInMaintenanceMode]).toEqual([true, true]);
  await setMaintenance(500);
  expect([await checkForMaintenanceMode(), getReduxState(selectApp).isInMaintenanceMode]).toEqual([false, true]);
  await setMaintenance();
  requests = [];
  setVisibility('hidden');
  setVisibility('visible');
  await waitFor(() => expect([getReduxState(selectApp).isInMaintenanceMode, requests.includes('v1/session')]).toEqual([false, true]));
});

test('whose session can no longer be renewed is asked to log in', async () => {
  setVisibility('hidden');
  await endSession();
  await appLocalStorage.set('loginToken', 'stale');
  passed += Time.HOUR;
  setVisibility('visible');
  await waitFor(() => expect([getCustomerIsLoggedIn(), useTabsStore.getState().introShown]).toEqual([false, true]));
});

test('what the customer allowed in the settings of the phone is known when they are back', async () => {
  const getStatus = () => getReduxState((state) => getPermissionStatus(state, 'pushNotifications'));
  expect(getStatus()).toBe('undetermined');
  setVisibility('hidden');
  permission = 'granted';
  setVisibility('visible');
  await waitFor(() => expect(getStatus()).toBe('granted'));

  // What they answer to the phone's own question comes with the return.
  setVisibility('hidden');
  permission = 'prompt';
  setVisibility('visible');
  dispatch(permissionsSlice.actions.setPermission({ type: 'camera', status: 'denied', sourceUI: 'dialog' }));
  await waitFor(() => expect(getStatus()).toBe('undetermined'));
  expect(getReduxState((state) => getPermissionStatus(state, 'camera'))).toBe('denied');
});

test('nothing is suspended for nobody', () => {
  phases.length = 0;
  setVisibility('hidden');
  setVisibility('visible');
  expect(phases).toEqual([]);
});
