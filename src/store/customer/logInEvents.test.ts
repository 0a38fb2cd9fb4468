import { configureStore } from '@reduxjs/toolkit';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { AppsFlyer } from '@/core/analytics/appsFlyer';
import { initializeFirebase } from '@/core/analytics/firebase';
import { MobileLogger } from '@/core/analytics/mobileLogger';
import { setCentralStore } from '@/core/centralStore/centralStore';
import { prefsSlice } from '@/core/flags/prefsSlice';
import type { SubSystem } from '@/core/schemas/accountKinds';
import type { LogInType } from '@/core/schemas/login';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { Time } from '@/core/util/time';
import { connectOutsideService } from '@/platform/outsideServices';
import { setCustomerLoggedIn } from './customer';
import { getAmplitudeCurrencyPropertyKey, reportLogIn } from './logInEvents';
import { permissionsSlice } from './permissionsSlice';

const sent: string[] = [];
let now = jest.spyOn(Date, 'now');
let customers = 0;

beforeAll(async () => {
  setCentralStore(configureStore({ reducer: { prefs: prefsSlice.reducer, permissions: permissionsSlice.reducer } }));
  await initLocalStorage();
  const record = (channel: string) => (name: string) => void sent.push(`${channel} ${name}`);
  connectOutsideService('appAnalytics', { logEvent: record('app'), startMeasuringConversionsOnDevice: () => sent.push('measure') });
  connectOutsideService('tagManager', { logEvent: record('tag') });
  initializeFirebase({ apiKey: 'key' });
  jest.spyOn(AmplitudeLogger, 'logEvent').mockImplementation(record('product'));
  jest.spyOn(AppsFlyer, 'logEvent').mockImplementation(record('attribution'));
  jest.spyOn(MobileLogger, 'logConversion').mockImplementation(record('conversion'));
});

function becomeCustomer({ registerDate, type = 'LIVE' }: { registerDate: string; type?: SubSystem }): void {
  customers++;
  setCustomerLoggedIn({
    customerId: customers,
    customerUuid: `uuid-${customers}`,
    email: 'ada@example.com',
    dealer: 'KORAUK',
    language: 'en',
    loginType: 'with-password',
    registerDate,
    currencyCode: 'GBP',
    activationStatus: 'ACTIVE',
    isReadyToTrade: false,
    accountSession: 'A',
    currentAccount: { id: customers, type, tradingType: 'ISA', createdDate: registerDate },
  });
}

/** What a log-in at that time sends, but for the start of the analytics session, which comes later. */
function logInAt(time: string, type: LogInType): string[] {
  now = jest.spyOn(Date, 'now').mockReturnValue(Date.parse(time));
  sent.length = 0;
  reportLogIn(type);
  now.mockRestore();
  return [...sent];
}

const logIn = ['app user_login', 'attribution user_login', 'tag user_login'];

test.each<[LogInType, SubSystem, string[]]>([
  ['switch-account', 'LIVE', ['measure', 'app real_account_login']],
  ['with-password', 'DEMO', ['measure', ...logIn]],
  [
    'create-demo-account',
    'DEMO',
    [
      'product demo-account-created',
      'conversion demo-account-created',
      'app demo_account_created',
      'attribution demo_account_created',
      'tag demo_account_created',
      'measure',
      ...logIn,
    ],
  ],
  [
    'signup',
    'LIVE',
    ['measure', 'attribution real_account_registration', 'conversion first-orma-completion', ...logIn, 'app real_account_login'],
  ],
  ['create-live-account', 'LIVE', ['measure', 'attribution real_account_registration', ...logIn, 'app real_account_login']],
])('%s to a %s account', (type, subSystem, expected) => {
  becomeCustomer({ registerDate: '2026-03-01T12:00:00Z', type: subSystem });
  expect(logInAt('2026-03-01T12:01:00Z', type)).toEqual(expected);
});

test.each([
  ['2026-03-01T23:00:00-05:00', '2026-03-02T06:59:00-05:00', false],
  ['2026-03-01T23:00:00-05:00', '2026-03-02T07:00:00-05:00', true],
  ['2026-03-01T01:00:00-05:00', '2026-03-01T23:00:00-05:00', false],
  ['2022-03-15T12:00:00-05:00', '2026-03-02T12:00:00-05:00', false],
])('registered at %s, back at %s: a next-day log-in is %s', (registerDate, time, isOne) => {
  becomeCustomer({ registerDate });
  expect(logInAt(time, 'with-token').includes('tag user_next_day_login')).toBe(isOne);
  expect(logInAt(time, 'with-token')).not.toContain('tag user_next_day_login');
});

test('the fifth visit makes a regular, and log-ins of the same visit count as one', () => {
  becomeCustomer({ registerDate: '2026-03-01T12:00:00Z' });
  const start = Date.parse('2026-03-01T12:00:00Z');
  const hours = [0, 8, 9, 17, 25, 33, 41, 49];
  const outcomes = hours.map((hour) =>
    logInAt(new Date(start + hour * Time.HOUR).toISOString(), 'with-token').includes('conversion customer-multiple-login'),
  );
  expect(hours.filter((_, index) => outcomes[index])).toEqual([41]);
});

test.each([
  ['EQUITY', 'DEMO', 'investDemoCurrency'],
  ['CFD', 'LIVE', 'cfdCurrency'],
  ['ISA', 'LIVE', undefined],
] as const)('the currency of a %s %s account is known as %s', (tradingType, subSystem, key) => {
  expect(getAmplitudeCurrencyPropertyKey(tradingType, subSystem)).toBe(key);
});
