import { configureStore } from '@reduxjs/toolkit';
import { startTestServer } from '@/core/api/testServer';
import { setCentralStore } from '@/core/centralStore/centralStore';
import { startPrefs } from '@/core/flags/prefs';
import { prefsSlice } from '@/core/flags/prefsSlice';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { changeSession } from '@/core/util/session';
import { connectOutsideService } from '@/platform/outsideServices';
import { AmplitudeLogger } from './amplitude';
import { initializeFirebase } from './firebase';
import { logOneTimeAmplitudeEvent, logOneTimeFirebaseEvent, logOneTimeGtmEvent } from './oneTimeEvents';

let kept: { key: string; value: string }[];
let service: Awaited<ReturnType<typeof startTestServer>>;
let customerId = 0;
const sent: string[] = [];

beforeAll(async () => {
  service = await startTestServer();
  setCentralStore(configureStore({ reducer: { prefs: prefsSlice.reducer } }));
  startPrefs();
  connectOutsideService('appAnalytics', { logEvent: (name) => sent.push(`app ${name}`) });
  connectOutsideService('tagManager', { logEvent: (name) => sent.push(`tag ${name}`) });
  initializeFirebase({ apiKey: 'key' });
  void appLocalStorage.set('googleConsentStatus', { consentProvided: true, consentTimestamp: 1 });
});
afterAll(() => service.stop());
beforeEach(() => {
  kept = [];
  service.answer = ({ method, url, body }) => {
    if (method === 'PUT') kept = JSON.parse(body);
    return [200, method === 'PUT' || !url.includes('customers') ? [] : kept];
  };
  customerId++;
  changeSession({ customerId, accountId: customerId });
  sent.length = 0;
});

test('both channels hear of a new customer, once, however often it is told', async () => {
  await Promise.all([logOneTimeFirebaseEvent('user_sign_up'), logOneTimeFirebaseEvent('user_sign_up'), logOneTimeGtmEvent('user_sign_up')]);
  await logOneTimeFirebaseEvent('user_sign_up');
  await logOneTimeGtmEvent('user_sign_up');
  expect(sent).toEqual(['app user_sign_up', 'tag user_sign_up']);
});

test('what the service keeps of an earlier device counts, and without it nothing is logged twice', async () => {
  kept = [{ key: 'oneTimeFirebaseEvents', value: '["user_sign_up"]' }];
  await logOneTimeFirebaseEvent('user_sign_up');
  changeSession({ customerId: ++customerId, accountId: customerId });
  service.answer = () => [500];
  await logOneTimeFirebaseEvent('trade');
  expect(sent).toEqual([]);
});

test('product analytics hears of it once on the device', () => {
  const logEvent = jest.spyOn(AmplitudeLogger, 'logEvent');
  logOneTimeAmplitudeEvent('first-trade');
  changeSession({ customerId: ++customerId, accountId: customerId });
  logOneTimeAmplitudeEvent('first-trade');
  expect(logEvent).toHaveBeenCalledTimes(1);
});
