/*
 * Runs reportLogIn with the analytics channels replaced by recorders that write "channel name"
 * into one list, so the tests can compare which events go out and in what order. Each test makes a
 * fresh customer, whose marks in local storage are still empty, and then logs in at a chosen time.
 * Marks that belong to the device and the answer about ads carry over from one test to the next,
 * so the order of tests and rows matters.
 */
import { configureStore } from '@reduxjs/toolkit';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { AppsFlyer } from '@/core/analytics/appsFlyer';
import { initializeFirebase } from '@/core/analytics/firebase';
import { MobileLogger } from '@/core/analytics/mobileLogger';
import { setCentralStore } from '@/core/centralStore/centralStore';
import { prefsSlice } from '@/core/flags/prefsSlice';
import type { SubSystem } from '@/core/schemas/accountKinds';
import type { LogInType } from '@/core/schemas/login';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { settings } from '@/core/util/buildSettings';
import { Time } from '@/core/util/time';
import { connectOutsideService } from '@/platform/outsideServices';
import { setCustomerLoggedIn } from './customer';
import { getAmplitudeCurrencyPropertyKey, reportLogIn } from './logInEvents';
import { permissionsSlice } from './permissionsSlice';

/**
 * The recorders hold on to this very array, so it is emptied in place and never replaced.
 */
const sent: string[] = [];
let now = jest.spyOn(Date, 'now');
let customers = 0;

beforeAll(async () => {
  // The permissions reducer is needed because the user properties set at log-in include the
  // contacts permission.
  setCentralStore(configureStore({ reducer: { prefs: prefsSlice.reducer, permissions: permissionsSlice.reducer } }));
  await initLocalStorage();
  const record = (channel: string) => (name: string) => void sent.push(`${channel} ${name}`);
  connectOutsideService('appAnalytics', { logEvent: record('app'), startMeasuringConversionsOnDevice: () => sent.push('measure') });
  connectOutsideService('tagManager', { logEvent: record('tag') });
  initializeFirebase({ apiKey: 'key' });
  connectOutsideService('attribution', { logEvent: record('attribution') });
  settings.appsFlyerKey = 'key';
  AppsFlyer.start({ onInstall() {}, onAppOpen() {} });
  connectOutsideService('financeAds', { reportConversion: record('partner') });
  settings.financeAdsKey = 'key';
  // Without a yes the advertising channels stay silent, as the last test shows, and the expected
  // lists below would be shorter.
  await answerAdQuestion(true);
  jest.spyOn(AmplitudeLogger, 'logEvent').mockImplementation(record('product'));
  jest.spyOn(MobileLogger, 'logConversion').mockImplementation(record('conversion'));
});

const answerAdQuestion = (consentProvided: boolean) => appLocalStorage.set('googleConsentStatus', { consentProvided, consentTimestamp: 1 });

/**
 * The counter gives each customer a new uuid, so events sent once per customer can come up again.
 * The account isn't ready to trade, which keeps the ready-to-trade events out of the lists.
 */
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
  // Also drops what an earlier log-in sent late, such as its analytics_session_start.
  sent.length = 0;
  reportLogIn(type);
  // The clock is fixed only while reportLogIn itself runs; what it leaves to promises comes after
  // the copy is taken.
  now.mockRestore();
  return [...sent];
}

// The row order matters: first-orma-completion is sent once per device, so signup uses it up and
// create-live-account goes without. A switch of account is neither a creation nor a return and
// brings only the measurement and the real-account event. user_login is also handed to AppsFlyer
// and the tag manager, but neither passes it on, so only 'app' shows it.
test.each<[LogInType, SubSystem, string[]]>([
  ['switch-account', 'LIVE', ['measure', 'app real_account_login']],
  ['with-password', 'DEMO', ['measure', 'app user_login']],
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
      'app user_login',
    ],
  ],
  [
    'signup',
    'LIVE',
    ['measure', 'attribution real_account_registration', 'conversion first-orma-completion', 'app user_login', 'app real_account_login'],
  ],
  ['create-live-account', 'LIVE', ['measure', 'attribution real_account_registration', 'app user_login', 'app real_account_login']],
])('%s to a %s account', (type, subSystem, expected) => {
  becomeCustomer({ registerDate: '2026-03-01T12:00:00Z', type: subSystem });
  expect(logInAt('2026-03-01T12:01:00Z', type)).toEqual(expected);
});

// The first two rows lie either side of eight hours: 7 h 59 min is too soon, 8 h is enough. In the
// third, 22 hours pass within one day, but only at the offset written there; in UTC the log-in
// falls on 2 March. The last customer registered before the cut-off in March 2022.
test.each([
  ['2026-03-01T23:00:00-05:00', '2026-03-02T06:59:00-05:00', false],
  ['2026-03-01T23:00:00-05:00', '2026-03-02T07:00:00-05:00', true],
  ['2026-03-01T01:00:00-05:00', '2026-03-01T23:00:00-05:00', false],
  ['2022-03-15T12:00:00-05:00', '2026-03-02T12:00:00-05:00', false],
])('registered at %s, back at %s: a next-day log-in is %s', (registerDate, time, isOne) => {
  becomeCustomer({ registerDate });
  expect(logInAt(time, 'with-token').includes('app user_next_day_login')).toBe(isOne);
  // The second log-in at the same time must stay silent, because the first has left its mark.
  expect(logInAt(time, 'with-token')).not.toContain('app user_next_day_login');
});

test('the fifth visit makes a regular, and log-ins of the same visit count as one', () => {
  becomeCustomer({ registerDate: '2026-03-01T12:00:00Z' });
  const start = Date.parse('2026-03-01T12:00:00Z');
  // The log-in at 0 has none before it and counts for nothing. Hour 8 makes 1, hour 9 is too
  // close, and 17, 25, 33 and 41 make 2 to 5, which sends the event. Hour 49 makes 6 and sends
  // nothing.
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

test('advertising hears nothing before its question is answered, only of the way in once it may, and nothing after a refusal', async () => {
  // Puts the question back to unanswered, which differs from a refusal: a yes can still release
  // what was held.
  await appLocalStorage.resetToDefault('googleConsentStatus');
  // This source is what lets the partner hear of the customer.
  await appLocalStorage.set('appsFlyerData', { appsflyerMediaSource: 'finance_ads' });
  const isOfAds = (event: string) => !/^(app|product|conversion) /.test(event);
  becomeCustomer({ registerDate: '2026-03-01T12:00:00Z' });
  expect(logInAt('2026-03-01T12:01:00Z', 'signup').filter(isOfAds)).toEqual([]);
  // Emptied so that whatever is recorded next comes from the answer alone, not from a log-in.
  sent.length = 0;
  await answerAdQuestion(true);
  expect(sent.filter(isOfAds)).toEqual(['attribution real_account_registration']);
  // The measurement was skipped at sign-up and left no mark, so it is made up for at the first
  // log-in after the yes.
  expect(logInAt('2026-03-02T12:01:00Z', 'with-token').filter(isOfAds)).toEqual(['measure', 'partner signup']);

  becomeCustomer({ registerDate: '2026-03-01T12:00:00Z' });
  await answerAdQuestion(false);
  for (const type of ['create-demo-account', 'signup', 'with-password'] as const) {
    expect(logInAt('2026-03-02T12:01:00Z', type).filter(isOfAds)).toEqual([]);
  }
});
