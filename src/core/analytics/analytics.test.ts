import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { AppLinking } from '@/core/util/appLinking';
import { settings } from '@/core/util/buildSettings';
import { type CustomerFacts, setCustomerFactsSource } from '@/core/util/customerFacts';
import { reportError, setErrorReporter } from '@/core/util/reportError';
import { delay } from '@/core/util/time';
import { connectOutsideService } from '@/platform/outsideServices';
import { Amplitude, AmplitudeLogger, amplitudeArch } from './amplitude';
import { AppsFlyer } from './appsFlyer';
import { CleverTap, registerCleverTapAmplitudeHandlers } from './cleverTap';
import { identifyCrashReportUser } from './coldStart';
import { createTransaction, logException, onException, startCrashReporter } from './crashReporter';
import { initializeFirebase, logFirebaseEvent, logGtmEvent } from './firebase';

const loginResponse = {
  accountSession: 'A',
  customerSession: 'C',
  serverTimestamp: '2026-01-01T00:00:00Z',
  sessionValiditySeconds: 60,
  customer: {
    id: 1,
    uuid: 'uuid-1',
    email: 'ada@example.com',
    dealer: 'KORAUK',
    lang: 'en',
    timezone: 'Europe/London',
    registerDate: '2026-01-01',
  },
  account: {
    id: 102,
    createdDate: '2026-01-01',
    type: 'LIVE',
    tradingType: 'ISA',
    currencyCode: 'GBP',
    readyToTrade: true,
    status: 'ACTIVE',
  },
} as const;

beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

test('a service hears nothing without its key, and nothing secret with it', () => {
  const logEvent = jest.fn();
  connectOutsideService('productAnalytics', { logEvent, getSessionId: () => 42 });
  Amplitude.start({ deviceId: 'device' });
  AmplitudeLogger.logEvent('too-early');
  expect(logEvent).not.toHaveBeenCalled();
  expect(Amplitude.getIsInitialized()).toBe(false);

  settings.amplitudeApiKey = 'key';
  Amplitude.start({ deviceId: 'device' });
  AmplitudeLogger.logEvent('signed-up', { source: 'link', form: { password: 'hunter2' } });
  expect(logEvent.mock.calls).toEqual([['signed-up', { source: 'link', form: { password: '****' } }]]);
  expect([Amplitude.getIsInitialized(), Amplitude.getSessionId()]).toEqual([true, 42]);
});

test('what is logged before a service starts reaches it then', () => {
  const calls: unknown[] = [];
  connectOutsideService('attribution', { start: () => calls.push('start'), logEvent: (name) => calls.push(name) });
  void appLocalStorage.set('googleConsentStatus', { consentProvided: true, consentTimestamp: 1 });
  AppsFlyer.logEvent('user_sign_up');
  expect(calls).toEqual([]);
  settings.appsFlyerKey = 'key';
  AppsFlyer.start({ onInstall() {}, onAppOpen() {} });
  AppsFlyer.logEvent('documents_uploaded');
  expect(calls).toEqual(['start', 'user_sign_up', 'documents_uploaded']);
});

test('a tapped push with a link of the app opens it, and no other does', () => {
  const links: string[] = [];
  const remove = AppLinking.registerHandler((link) => links.push(link.href) > 0);
  let tap = (_payload: unknown) => {};
  connectOutsideService('engagement', { listenToTappedPushes: (listener) => void (tap = listener) });
  settings.cleverTapKey = 'key';
  CleverTap.init();
  CleverTap.registerListenerForPushNotificationTap();
  for (const payload of [{ link: 'zelvio://portfolio' }, { link: 'javascript:alert(1)' }, { link: 7 }, {}, null]) tap(payload);
  remove();
  expect(links).toEqual(['zelvio://portfolio']);
});

test('in development the console shows what a service would get', () => {
  const debug = jest.spyOn(console, 'debug').mockImplementation(() => {});
  jest.replaceProperty(process.env, 'NODE_ENV', 'development');
  initializeFirebase({ apiKey: '' });
  logGtmEvent('orma_open', { loginToken: 'abc123' });
  jest.restoreAllMocks();
  expect(debug.mock.calls).toEqual([['[tagManager] logEvent', 'orma_open', { loginToken: '****' }]]);
});

test('no failure of a service or of a listener reaches whoever logs', async () => {
  connectOutsideService('productAnalytics', {
    logEvent: () => {
      throw new Error('broken');
    },
    addSessionReplay: () => Promise.reject(new Error('offline')),
  });
  const remove = amplitudeArch.on('logEvent', () => {
    throw new Error('listener');
  });
  expect(() => AmplitudeLogger.logEvent('order-sent')).not.toThrow();
  expect(() => Amplitude.start({ deviceId: 'device' })).not.toThrow();
  remove();
});

test('app analytics names the customer, unless the event does', () => {
  const logEvent = jest.fn();
  connectOutsideService('appAnalytics', { logEvent });
  initializeFirebase({ apiKey: 'key' });
  let facts: CustomerFacts = { isLoggedIn: false };
  setCustomerFactsSource({ getFacts: () => facts, subscribe: () => () => {} });
  logFirebaseEvent('trade');
  facts = { isLoggedIn: true, customerUuid: 'uuid-1' };
  logFirebaseEvent('trade', { ticker: 'ALDR_EQ' });
  logFirebaseEvent('trade', { user_id: 'other' });
  expect(logEvent.mock.calls.map(([, params]) => params)).toEqual([{}, { user_id: 'uuid-1', ticker: 'ALDR_EQ' }, { user_id: 'other' }]);
});

test('engagement hears what product analytics is told, from the first log-in on', () => {
  const recordEvent = jest.fn();
  const setProfileProperties = jest.fn();
  connectOutsideService('engagement', { recordEvent, setProfileProperties });
  settings.cleverTapKey = 'key';
  CleverTap.init();
  registerCleverTapAmplitudeHandlers();
  AmplitudeLogger.logEvent('intro-opened');
  CleverTap.onUserLogin(loginResponse);
  AmplitudeLogger.logEvent('home-opened', { tab: 'home' });
  Amplitude.setUserProperties({ timezone: 'Europe/Sofia' });
  expect(recordEvent.mock.calls).toEqual([['home-opened', { tab: 'home' }]]);
  expect(setProfileProperties.mock.calls).toEqual([[{ timezone: 'Europe/Sofia' }]]);
});

describe('the crash reporter', () => {
  const start = jest.fn();
  const reportException = jest.fn();
  const reportTrace = jest.fn();
  beforeEach(() => {
    jest.clearAllMocks();
    connectOutsideService('crashReports', { start, reportException, reportTrace });
    Object.assign(settings, {
      crashReportUrls: { public: 'https://public.example', internal: 'https://internal.example' },
      appMetricsCustomerIds: ['7'],
    });
  });

  test('starts for its variant, but not while a test drives the app', () => {
    Object.defineProperty(navigator, 'webdriver', { value: true, configurable: true });
    startCrashReporter('public');
    expect(start).not.toHaveBeenCalled();
    Object.defineProperty(navigator, 'webdriver', { value: false, configurable: true });
    startCrashReporter('public');
    startCrashReporter('internal');
    expect(start.mock.calls).toEqual([
      ['https://public.example', { release: '8.8.0', appMetricsCustomerIds: ['7'] }],
      ['https://internal.example', { release: '8.8.0', appMetricsCustomerIds: '*' }],
    ]);
  });

  test('gets the reports of every room, with their secrets masked', () => {
    startCrashReporter('public');
    const error = new Error('Refused /login?loginToken=abc123');
    logException(error, { team: 'trading', severity: 'warning', data: { cardNumber: '4111111111111111' } });
    reportError(new Error('Unreadable file'), 'Storage');
    const [[first], [second]] = reportException.mock.calls;
    expect(first).toMatchObject({ team: 'trading', severity: 'warning', data: { cardNumber: '****' } });
    expect(first.error).toBeInstanceOf(Error);
    expect(`${first.error.message}${first.error.stack}`).not.toContain('abc123');
    expect(second).toMatchObject({ severity: 'error', data: { context: 'Storage' } });
  });

  test('gets what nobody can read, and fails no one when a listener does', () => {
    startCrashReporter('public');
    onException((error) => void String(error));
    logException(Object.create(null));
    reportError(new DOMException('The disk is full', 'QuotaExceededError'), 'Storage');
    onException(() => {});
    expect(reportException.mock.calls.map(([{ error }]) => error?.message)).toEqual([undefined, 'The disk is full']);
    setErrorReporter(() => {
      throw new Error('The reporter itself');
    });
    reportError(new Error('Any'), 'Storage');
  });

  test('gets a trace once, with its children, and none that the sampling leaves out', () => {
    startCrashReporter('public');
    const trace = createTransaction('authenticateUser', { data: { attempt: 1 }, isUnderGlobalRoot: true });
    trace.child('authenticateWithPassword').finish('error');
    trace.addData({ method: 'password' });
    trace.updateName('authenticateCustomer');
    trace.finish('success');
    trace.finish('error');
    createTransaction('rare', { samplingRate: 0 }).child('step').finish('success');
    const [child, parent] = reportTrace.mock.calls.map(([report]) => report);
    expect(reportTrace).toHaveBeenCalledTimes(2);
    expect(child).toMatchObject({ name: 'authenticateWithPassword', parentId: parent.id, status: 'error' });
    expect(parent).toMatchObject({
      name: 'authenticateCustomer',
      parentId: 0,
      status: 'success',
      data: { attempt: 1, method: 'password' },
    });
  });

  test('names whoever was logged in last, once storage is ready', async () => {
    const setUser = jest.fn();
    const setTag = jest.fn();
    connectOutsideService('crashReports', { setUser, setTag });
    startCrashReporter('public');
    const identified = identifyCrashReportUser();
    void appLocalStorage.set('cachedLoginResponse', { validUntil: 1, loginResponse });
    await delay(0);
    expect(setUser).not.toHaveBeenCalled();
    await initLocalStorage();
    await identified;
    expect(setUser.mock.calls).toEqual([[{ id: 1, email: 'ada@example.com', dealer: 'KORAUK', accountId: 102, tradingType: 'ISA' }]]);
    expect(setTag.mock.calls).toEqual([['user.accountId', '102']]);
  });
});
