import { configureStore } from '@reduxjs/toolkit';
import { startTestServer } from '@/core/api/testServer';
import { setCentralStore } from '@/core/centralStore/centralStore';
import { startPrefs } from '@/core/flags/prefs';
import { prefsSlice } from '@/core/flags/prefsSlice';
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

test('both channels hear of a first trade, once, however often it is told', async () => {
  await Promise.all([logOneTimeFirebaseEvent('first_trade'), logOneTimeFirebaseEvent('first_trade'), logOneTimeGtmEvent('first_trade')]);
  await logOneTimeFirebaseEvent('first_trade');
  await logOneTimeGtmEvent('first_trade');
  expect(sent).toEqual(['app first_trade', 'tag first_trade']);
});

test('what the service keeps of an earlier device counts, and without it nothing is logged twice', async () => {
  kept = [{ key: 'oneTimeFirebaseEvents', value: '["first_trade"]' }];
  await logOneTimeFirebaseEvent('first_trade');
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
