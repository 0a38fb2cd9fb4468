import { configureStore } from '@reduxjs/toolkit';
import { waitFor } from '@testing-library/react';
import createSagaMiddleware from 'redux-saga';
import { initializeFirebase } from '@/core/analytics/firebase';
import { type TestAnswer, startTestServer } from '@/core/api/testServer';
import { dispatch, getReduxState, setCentralStore } from '@/core/centralStore/centralStore';
import { changeSession } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { connectOutsideService } from '@/platform/outsideServices';
import { parsePrefRawValue } from './prefConfig';
import { fetchCustomerAndAccountPrefs, getCustomerPrefs, prefsWorkflow, refreshCustomerPrefs, startPrefs, updateAndPersist } from './prefs';
import { prefsSlice, selectPref } from './prefsSlice';
import { fetchRemoteConfigPrefs } from './remoteConfigPrefs';

const { set, setAndPersist } = prefsSlice.actions;

/** What the service keeps, and how it answers when it doesn't do as asked. */
let kept: Record<'customers' | 'accounts', Record<string, unknown>>;
let refuse: ((method: string) => TestAnswer | undefined) | undefined;
let service: Awaited<ReturnType<typeof startTestServer>>;
let customerId = 0;

const getWrites = () => service.requests.filter(({ method }) => method === 'PUT').map(({ body }) => JSON.parse(body));

beforeAll(async () => {
  service = await startTestServer();
  service.answer = ({ method = '', url, body }) => {
    const refusal = refuse?.(method);
    if (refusal !== undefined) return refusal;
    const entries = kept[url.includes('customers') ? 'customers' : 'accounts'];
    if (method === 'PUT') for (const { key, value } of JSON.parse(body)) entries[key] = value;
    return [200, method === 'PUT' ? undefined : Object.entries(entries).map(([key, value]) => ({ key, value }))];
  };
  const runner = createSagaMiddleware();
  setCentralStore(configureStore({ reducer: { prefs: prefsSlice.reducer }, middleware: () => [runner] as never }));
  runner.run(prefsWorkflow);
  startPrefs();
});
afterAll(() => service.stop());

beforeEach(() => {
  kept = { customers: {}, accounts: {} };
  refuse = undefined;
  service.requests.length = 0;
  customerId += 1;
  changeSession({ customerId, accountId: customerId * 10 });
});

test.each([
  ['customer', 'seenPlugs', { promo: 1 }, { promo: 1 }],
  ['customer', 'seenPlugs', '{"promo":1}', { promo: 1 }],
  ['customer', 'nextEnjoyingTheAppDate', '"2026-03-01T10:00:00Z"', Date.UTC(2026, 2, 1, 10)],
  ['account', 'investBy', '"quantity"', 'quantity'],
  ['account', 'investBy', 'both', 'value'],
  ['customer', 'enjoyAppDismissCount', null, 0],
] as const)('reads %s %s from %j', (type, key, raw, value) => {
  expect(parsePrefRawValue(type, key as never, raw)).toEqual(value);
});

test('an answer replaces its whole group, and the next customer starts from the defaults', async () => {
  kept = { customers: { cardsTabBadgeShown: false, volatilityConsentTimestamp: '5', unknown: 1 }, accounts: { cfdTradeBy: 'value' } };
  await fetchCustomerAndAccountPrefs();
  expect(await getCustomerPrefs()).toMatchObject({ cardsTabBadgeShown: false, volatilityConsentTimestamp: 5, enjoyAppDismissCount: 0 });
  expect(await getCustomerPrefs()).not.toHaveProperty('unknown');
  expect(service.requests).toHaveLength(2);

  kept = { customers: {}, accounts: { investBy: 'quantity' } };
  changeSession({ customerId, accountId: -1 });
  expect([getReduxState(selectPref('account', 'cfdTradeBy')), getReduxState(selectPref('customer', 'cardsTabBadgeShown'))]).toEqual([
    'quantity',
    false,
  ]);
  await fetchCustomerAndAccountPrefs();
  expect(getReduxState(selectPref('account', 'investBy'))).toBe('quantity');

  changeSession({ customerId, accountId: -2 });
  const loading = fetchCustomerAndAccountPrefs();
  await delay(0);
  changeSession({ customerId: null, accountId: null });
  expect(getReduxState(selectPref('customer', 'volatilityConsentTimestamp'))).toBeUndefined();
  await loading;
  expect(getReduxState(selectPref('account', 'investBy'))).toBe('value');
});

test('a changed value counts at once and is kept by the service', async () => {
  dispatch(setAndPersist({ type: 'account', key: 'investBy', value: 'quantity' }));
  expect(getReduxState(selectPref('account', 'investBy'))).toBe('quantity');
  await fetchCustomerAndAccountPrefs();
  expect(getReduxState(selectPref('account', 'investBy'))).toBe('quantity');
  expect(kept.accounts).toEqual({ investBy: '"quantity"' });
  dispatch(set({ type: 'account', key: 'investBy', value: undefined }));
  expect(getReduxState(selectPref('account', 'investBy'))).toBe('value');
});

test('a map is changed on what the service keeps, never on the defaults of a failed load', async () => {
  kept.customers = { seenPlugs: '{"old":1}', oneTimeFirebaseEvents: ['trade'] };
  refuse = () => [500];
  updateAndPersist('seenPlugs', (seen) => ({ ...seen, new: 1 }));
  updateAndPersist('oneTimeFirebaseEvents', (names) => [...names, 'deposit']);
  expect(getReduxState(selectPref('customer', 'seenPlugs'))).toEqual({ new: 1 });
  await getCustomerPrefs();
  expect(getWrites()).toEqual([]);

  refuse = undefined;
  expect(await getCustomerPrefs()).toMatchObject({ seenPlugs: { old: 1, new: 1 }, oneTimeFirebaseEvents: ['trade', 'deposit'] });
  expect(getWrites()).toEqual([
    [
      { key: 'seenPlugs', value: '{"old":1,"new":1}' },
      { key: 'oneTimeFirebaseEvents', value: '["trade","deposit"]' },
    ],
  ]);
});

test('what another device has changed is known after a return to the app, and takes back nothing that is still to be sent', async () => {
  await getCustomerPrefs();
  kept.customers = { enabledExtendedMarketHoursTradingLive: false };
  const refreshing = refreshCustomerPrefs();
  dispatch(setAndPersist({ type: 'customer', key: 'volatilityConsentTimestamp', value: 5 }));
  await refreshing;
  expect(await getCustomerPrefs()).toMatchObject({ enabledExtendedMarketHoursTradingLive: false, volatilityConsentTimestamp: 5 });
});

test('what the service refused to keep is taken back, and sent once', async () => {
  await getCustomerPrefs();
  refuse = (method) => (method === 'PUT' ? [400, {}] : undefined);
  dispatch(setAndPersist({ type: 'customer', key: 'volatilityConsentTimestamp', value: 5 }));
  expect((await getCustomerPrefs()).volatilityConsentTimestamp).toBeUndefined();
  expect(getWrites()).toHaveLength(1);
});

test('who switches something off finds it off, though the service has to be told three times', async () => {
  kept.customers = { enabledExtendedMarketHoursTradingLive: true };
  await getCustomerPrefs();
  const answers: TestAnswer[] = [null, [500, {}]];
  refuse = (method) => (method === 'PUT' ? answers.shift() : undefined);
  dispatch(setAndPersist({ type: 'customer', key: 'enabledExtendedMarketHoursTradingLive', value: false }));
  expect((await getCustomerPrefs()).enabledExtendedMarketHoursTradingLive).toBe(false);
  await waitFor(() => expect(kept.customers).toEqual({ enabledExtendedMarketHoursTradingLive: 'false' }), { timeout: 60_000 });
});

test.each([
  ['when that returns', () => {}],
  [
    'with the next log-in',
    () => {
      changeSession({ customerId: null, accountId: null });
      changeSession({ customerId, accountId: customerId * 10 });
    },
  ],
])('what is changed without a network is sent %s', async (_, leave) => {
  kept.customers = { seenPlugs: '{"other":3}', oneTimeFirebaseEvents: '["trade"]' };
  await getCustomerPrefs();
  const spies = [
    jest.spyOn(navigator, 'onLine', 'get').mockReturnValue(false),
    jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('No network')),
  ];
  dispatch(setAndPersist({ type: 'customer', key: 'volatilityConsentTimestamp', value: 5 }));
  updateAndPersist('seenPlugs', (seen) => ({ ...seen, first: 1 }));
  updateAndPersist('oneTimeFirebaseEvents', (names) => [...names, 'deposit']);
  expect((await getCustomerPrefs()).volatilityConsentTimestamp).toBe(5);
  leave();
  updateAndPersist('seenPlugs', (seen) => ({ ...seen, second: 2 }));
  leave();
  for (const spy of spies) spy.mockRestore();
  window.dispatchEvent(new Event('online'));
  await getCustomerPrefs();
  expect(kept.customers).toEqual({
    volatilityConsentTimestamp: '5',
    seenPlugs: '{"other":3,"first":1,"second":2}',
    oneTimeFirebaseEvents: '["trade","deposit"]',
  });
  // Once it is sent, another device may change it.
  kept.customers = {};
  leave();
  await refreshCustomerPrefs();
  expect(kept.customers).toEqual({});
});

test.each([
  ['while this one has no network', () => {}],
  [
    'while this one is closed',
    () => {
      changeSession({ customerId: null, accountId: null });
      changeSession({ customerId, accountId: customerId * 10 });
    },
  ],
])('what another device chooses %s is newer than what was chosen here', async (_, leave) => {
  kept.customers = { spendingPotsMoveCashPromoDismissed: 'false' };
  await getCustomerPrefs();
  refuse = () => null;
  dispatch(setAndPersist({ type: 'customer', key: 'enabledExtendedMarketHoursTradingDemo', value: true }));
  dispatch(setAndPersist({ type: 'customer', key: 'spendingPotsMoveCashPromoDismissed', value: true }));
  await getCustomerPrefs();
  kept.customers.enabledExtendedMarketHoursTradingDemo = false;
  leave();
  refuse = undefined;
  expect(await getCustomerPrefs()).toMatchObject({
    enabledExtendedMarketHoursTradingDemo: false,
    spendingPotsMoveCashPromoDismissed: true,
  });
  await waitFor(() => expect(kept.customers.spendingPotsMoveCashPromoDismissed).toBe('true'));
  expect(String(kept.customers.enabledExtendedMarketHoursTradingDemo)).toBe('false');
});

test('values of the remote configuration arrive as their own types', async () => {
  const values: Record<string, string> = { referral_attribution_window: '14', videos_item_enabled_trading_types: '["CFD"]' };
  connectOutsideService('remoteConfig', { getString: (key) => values[key] ?? '' });
  initializeFirebase({ apiKey: 'key' });
  await fetchRemoteConfigPrefs();
  expect(getReduxState(selectPref('firebase', 'referral_attribution_window'))).toBe(14);
  expect(getReduxState(selectPref('firebase', 'videos_item_enabled_trading_types'))).toEqual(['CFD']);
  expect(getReduxState(selectPref('firebase', 'show_move_cash_after_deposit'))).toBe(true);
});
