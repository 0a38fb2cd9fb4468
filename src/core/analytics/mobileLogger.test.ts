/*
 * Tests the mobile logger against a real local HTTP server, with a fake clock that decides when
 * batches are due. One logger and one storage serve all tests, so each test has to leave the queue
 * empty and sending resumed for the next. The tests log conversions, let time pass and compare the
 * batches the server received.
 */
import { configureStore } from '@reduxjs/toolkit';
import { startTestServer } from '@/core/api/testServer';
import { setCentralStore } from '@/core/centralStore/centralStore';
import { prefsSlice } from '@/core/flags/prefsSlice';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { settings } from '@/core/util/buildSettings';
import { setErrorReporter } from '@/core/util/reportError';
import { Time } from '@/core/util/time';
import { logException } from './crashReporter';

type Logger = typeof import('./mobileLogger').MobileLogger;
let MobileLogger: Logger;
let service: Awaited<ReturnType<typeof startTestServer>>;

const getBatches = () =>
  service.requests.map(({ body }) => {
    const { mobileLogs, errorLogs } = JSON.parse(body);
    return [mobileLogs.map((log: { log_data: { event_name: string } }) => log.log_data.event_name), errorLogs.length];
  });
/** Lets the batches that are due go out and be answered. */
async function pass(ms: number) {
  await jest.advanceTimersByTimeAsync(ms);
  // The request travels over a real socket, which the fake clock can't hurry, so this waits 50
  // real milliseconds with the timer that Jest hasn't replaced.
  await new Promise((resolve) => jest.requireActual<typeof import('node:timers')>('node:timers').setTimeout(resolve, 50));
  await jest.advanceTimersByTimeAsync(0);
}

beforeAll(async () => {
  setCentralStore(configureStore({ reducer: { prefs: prefsSlice.reducer } }));
  service = await startTestServer();
  settings.mobileLogsUrl = `${service.url}/live`;
  // Imported only now, so that the store and the test server's address are in place when the
  // module loads.
  ({ MobileLogger } = await import('./mobileLogger'));
  await initLocalStorage();
  // Faked only after the server and the storage are up. The three exceptions stay real so that
  // asynchronous work goes on while the clock stands still.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  await MobileLogger.start({
    getDevice: () => ({ deviceId: 'device', userAgent: 'agent', advertisingId: 'ad-1' }),
    getCustomer: () => ({ uuid: 'u-1', email: 'ada@example.com', dealer: 'KORAUK', currentAccount: { id: 102, tradingType: 'ISA' } }),
  });
});
beforeEach(() => {
  service.requests.length = 0;
  // An earlier test may have left the server answering 400 or 503.
  service.answer = () => [200];
});
afterAll(() => service.stop());

test('conversions go out together, with who, where and how they came here', async () => {
  await appLocalStorage.set('appFirstLaunchTimestamp', Date.now() - Time.HOUR);
  await appLocalStorage.set('appsFlyerData', { zelvioCampaignName: 'Tube', appsflyerStatus: '' });
  MobileLogger.logConversion('first-trade', { password: 'hunter2' });
  MobileLogger.logConversion('first-funding');
  // Nine seconds bring nothing and the tenth brings both conversions in one request: a batch waits
  // ten seconds for company.
  await pass(9 * Time.SECOND);
  expect(service.requests).toHaveLength(0);
  await pass(Time.SECOND);
  expect(getBatches()).toEqual([[['first-trade', 'first-funding'], 0]]);
  const [log] = JSON.parse(service.requests[0]!.body).mobileLogs;
  expect(log).toMatchObject({ log_type: 'zelvio-mobile-conversions', log_subtype: 'conversion_events', frontend: 'ANDROID' });
  // The interval is exactly an hour because the clock stood still between the two calls. Measured
  // at sending, it would be ten seconds more.
  expect(log.log_data).toMatchObject({
    user: 'ada@example.com',
    dUUID: 'device',
    accountId: '102',
    currentDealer: 'KORAUK',
    osAdvertisingID: 'ad-1',
    zelvioCampaignName: 'Tube',
    firstLaunchInterval: Time.HOUR,
    password: '****',
  });
  expect(log.log_data).not.toHaveProperty('appsflyerStatus');
  await pass(Time.HOUR);
  expect(service.requests).toHaveLength(1);
});

test('what the service lost is sent again, what it refused is not', async () => {
  service.answer = () => [503];
  MobileLogger.logConversion('user-sign-up');
  await pass(10 * Time.SECOND);
  // By now the 503 has arrived, so this answer meets the second attempt, due within two minutes.
  // The hour after that must add no third.
  service.answer = () => [400];
  await pass(2 * Time.MINUTE);
  await pass(Time.HOUR);
  expect(getBatches()).toEqual([
    [['user-sign-up'], 0],
    [['user-sign-up'], 0],
  ]);
});

test('nothing is sent in the background, and nothing is lost there', async () => {
  MobileLogger.logConversion('first-trade');
  MobileLogger.addSuspendReason('app-in-background');
  MobileLogger.logConversion('first-funding');
  await pass(Time.HOUR);
  expect(service.requests).toHaveLength(0);
  // Both wait on the device: the one logged before the suspension and the one logged during it.
  expect(appLocalStorage.get('mobileLogs')).toHaveLength(2);
  MobileLogger.removeSuspendReason('app-in-background');
  await pass(10 * Time.SECOND);
  expect(getBatches()).toEqual([[['first-trade', 'first-funding'], 0]]);
  expect(appLocalStorage.get('mobileLogs')).toEqual([]);
});

test('what cannot be written to the device is sent once all the same, and its failure tried no further', async () => {
  setErrorReporter((error) => logException(error));
  const put = jest.spyOn(IDBObjectStore.prototype, 'put');
  // Five failures are enough to expose a loop in which reporting a failed write causes another
  // write, and few enough for such a loop to end.
  for (let count = 0; count < 5; count++) {
    put.mockImplementationOnce(() => {
      throw new Error('The disk is full');
    });
  }
  MobileLogger.logConversion('first-trade');
  // Keeps the batch from leaving before the failed write has been looked at.
  MobileLogger.addSuspendReason('app-in-background');
  await pass(0);
  expect(put).toHaveBeenCalledTimes(1);
  put.mockRestore();
  MobileLogger.removeSuspendReason('app-in-background');
  await pass(10 * Time.SECOND);
  // The conversion arrives although it was never stored, together with one error log for the
  // failed write.
  expect(getBatches()).toEqual([[['first-trade'], 1]]);
});
