/*
 * Follows a developer's choices through both of their ways in: those stored before start-up, and
 * those stored while the app runs. The results are read where requests would read them, from the
 * base address, the client header and the options of an endpoint.
 */
import { getApiHeaders, getBaseURL, setBaseURL } from '@/core/api/apiConfiguration';
import { getEndpointDevOptions } from '@/core/api/endpointDevOptions';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { settings } from '@/core/util/buildSettings';
import { resetMarketData } from '@/features/instruments/resetMarketData';
import { appSlice } from '@/store/customer/appSlice';
import { provideApiHeaders } from './apiClient';

// It would go on after the test.
jest.mock('@/features/instruments/resetMarketData', () => ({ resetMarketData: jest.fn() }));

test('what a developer chose holds from the start, and a change at once', async () => {
  jest.spyOn(console, 'info').mockImplementation(() => {});
  settings.serviceUrls.internal = 'https://{env}.zelvio.example/live';
  // The module copies the address with its {env} placeholder when it is evaluated, so it is
  // required only after the setting above is in place. An import at the top would copy the address
  // too early.
  const { startFollowingDeveloperOptions } = require('./developerOptions') as typeof import('./developerOptions');
  await initLocalStorage();
  createCentralStore({ slices: [appSlice] });
  setBaseURL('internal', 'DEMO');
  void appLocalStorage.set('featureAppDevOptions', { buildNumber: '77' });
  startFollowingDeveloperOptions();
  provideApiHeaders();
  // No environment was chosen, so backendEnv falls back to "live", which is put in as
  // "production". DEMO turns the end of the address from /live into /demo.
  expect([getBaseURL(), getApiHeaders()['X-Reriva-Client']]).toEqual([
    'https://production.zelvio.example/demo',
    expect.stringContaining('appVersion=77,'),
  ]);

  const requests = [{ name: 'validateSession', delayMs: 500, errorChance: 0 }];
  void appLocalStorage.set('featureAppDevOptions', { backendEnv: '3-feature', requests });
  // The change sets the base address again from the last sub-system logged in to. None is stored
  // here, so LIVE applies and /demo gives way to /live. The name of the request is split off, and
  // only the rest is kept as its options.
  expect([getBaseURL(), getEndpointDevOptions('validateSession')]).toEqual([
    'https://3-feature.zelvio.example/live',
    { delayMs: 500, errorChance: 0 },
  ]);
  expect(resetMarketData).toHaveBeenCalled();
});
