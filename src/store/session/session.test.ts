import { waitFor } from '@testing-library/react';
import { setApiHeaders } from '@/core/api/apiConfiguration';
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { getCountryOfResidenceEndpoint, validateSessionEndpoint } from '@/core/api/sessionCalls';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { loadersSlice } from '@/core/centralStore/loaders';
import { useLayersStore } from '@/core/layout/layers';
import { useTabsStore } from '@/core/layout/tabs';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { localStorageEngine } from '@/core/storage/localStorageEngine';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { settings } from '@/core/util/buildSettings';
import { getSessionCertainty, onAccountReset, onSessionRenewed } from '@/core/util/session';
import { delay } from '@/core/util/time';
import * as cookies from '@/platform/cookies';
import { appSlice } from '@/store/customer/appSlice';
import {
  getAccountId,
  getAccountType,
  getCustomerIsLoggedIn,
  getCustomerState,
  setCustomerLoggedOut,
  startTellingCustomerFacts,
} from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { setExceptionReaction, startHandlingErrors } from '@/store/customer/handleError';
import { getStoredLogIn, storeLogIn } from '@/store/customer/storedLogIn';
import { startLocalService, type RunningService } from '~/local-service/testing';
import { heavyLoaderSlice, selectHeavyLoader } from './heavyLoader';
import { setLogInHooks } from './logIn';
import { getHasLoginToken } from './loginToken';
import { leave, logOut, onLogOut, saveBeforeLeaving } from './logOut';
import { isFresh } from './openSession';
import { logIn, logInWithPassword, onSessionExpired, reLogIn, renewSession, restoreSession, setAfterLogIn } from './session';
import { switchAccount } from './switchAccount';

let service: RunningService;
const heard: string[] = [];
const take = () => heard.splice(0);

beforeAll(async () => {
  service = await startLocalService();
  await initLocalStorage();
  settings.serviceUrls.public = `${service.url}/live`;
  setDeviceIdForInterceptors('device');
  createCentralStore({ slices: [appSlice, heavyLoaderSlice, loadersSlice] });
  dispatch(appSlice.actions.initialize({ deviceId: 'device', userAgent: '', storeVersion: '' }));
  startTellingCustomerFacts();
  startHandlingErrors();
  onAccountReset(() => heard.push('reset'));
  onSessionRenewed(() => heard.push('renewed'));
  onLogOut(() => Promise.reject(new Error('no cookie store')));
  setExceptionReaction('InvalidCredentials', () => heard.push('refused'));
  setAfterLogIn(({ hasAccountChanged }) => void heard.push(`after ${getAccountId()} ${hasAccountChanged}`));
  useTabsStore.subscribe(({ introShown }) => introShown && heard.push('welcome'));
});
afterAll(() => service.stop());

async function isSessionOpen(): Promise<boolean> {
  const result = await validateSessionEndpoint.execute({});
  return result.ok || result.error.statusCode !== 401;
}

test('a customer logs in, renews, changes account and logs out', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect([await logInWithPassword({ email: 'ada@example.com', password: 'wrong' }), take()]).toEqual([false, ['refused']]);
  expect(appLocalStorage.get('lastLogInEmail')).toBe('ada@example.com');

  expect([await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' }), take()]).toEqual([
    true,
    ['reset', 'after 101 true'],
  ]);
  expect([getHasLoginToken(), appLocalStorage.get('lastLogInSubSystem')]).toEqual([true, 'LIVE']);
  const kept = JSON.stringify(appLocalStorage.get('cachedLoginResponse'));
  expect([kept.includes('ada@example.com'), kept.includes('loginToken')]).toEqual([true, false]);

  // Several ask for a new session at once: one is made, and nothing on display is emptied.
  const renewals = [renewSession('test'), reLogIn(), renewSession('test')];
  expect([await Promise.all(renewals), take()]).toEqual([
    [true, true, true],
    ['renewed', 'after 101 false'],
  ]);

  // Two changes at once: the last one holds, and the service agrees.
  const switches = [
    logIn({ type: 'switch-account', body: { accountId: 102 } }, 'LIVE'),
    logIn({ type: 'switch-account', body: { accountId: 103 } }, 'DEMO'),
  ];
  expect([await Promise.all(switches), getAccountId(), getAccountType()]).toEqual([[true, true], 103, 'DEMO']);
  expect(await isSessionOpen()).toBe(true);
  take();

  // A log-in that was under way when the customer left logs nobody in.
  await service.control('delay', { path: '/rest/v1/login', ms: 100 });
  const late = logIn({ type: 'with-token', body: {} });
  await delay(20);
  await logOut();
  expect([await late, getCustomerState(), getHasLoginToken(), appLocalStorage.get('cachedLoginResponse')]).toEqual([
    false,
    { isLoggedIn: false },
    false,
    null,
  ]);
  expect(take()).toEqual(['reset', 'welcome']);
  // Nor does the session stay open that it began.
  await waitFor(async () => expect(await isSessionOpen()).toBe(false));
  await service.control('delay', { path: '/rest/v1/login', ms: 0 });
});

const endSession = () => service.control('event', { customerId: 1, event: 'session-expired', payload: 'invalid' });

test('a session that can no longer be renewed ends at the welcome screen', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  await appLocalStorage.set('loginToken', 'used up');
  take();
  // As long as it lasts, the session speaks for the customer too.
  expect([await renewSession('test'), take()]).toEqual([true, ['renewed', 'after 103 false']]);
  await appLocalStorage.set('loginToken', 'used up');
  await endSession();
  expect([await renewSession('test'), getCustomerIsLoggedIn(), take()]).toEqual([false, false, ['reset', 'welcome']]);
  const layers = Object.values(useLayersStore.getState().layersById);
  expect(layers).toMatchObject([{ props: { title: 'Your session has ended' } }]);
  closeAllAlerts();
});

test('who doesn’t stay logged in can still start a new session while theirs lasts, and not afterwards', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1', rememberMe: false });
  expect([getHasLoginToken(), await reLogIn(), getCustomerIsLoggedIn()]).toEqual([false, true, true]);
  await endSession();
  expect([await renewSession('expired'), getCustomerIsLoggedIn()]).toEqual([false, false]);
  closeAllAlerts();

  // Another device has ended it: they hear it once, and of no way back.
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1', rememberMe: false });
  expect(await onSessionExpired({ context: 'test', tryToAutoLogin: false, retryText: 'Log in' })).toBe(false);
  expect([getCustomerIsLoggedIn(), getReduxState(selectHeavyLoader).visible ?? false]).toEqual([false, false]);
  const alerts = Object.values(useLayersStore.getState().layersById).filter(({ isClosing }) => !isClosing);
  expect(alerts).toMatchObject([{ props: { title: 'Your session has ended' } }]);
  closeAllAlerts();
});

test('who doesn’t stay logged in is out at once when no new session can be had, whatever the service calls it', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1', rememberMe: false });
  // The page of a gateway doesn't speak for the service.
  await service.control('answer', { path: '/rest/v1/login/token', status: 401, body: {} });
  const renewal = renewSession('test');
  await delay(100);
  await service.control('answer', { path: '/rest/v1/login/token', status: 401, body: { code: 'InvalidSession' } });
  expect([getCustomerIsLoggedIn(), await renewal, getCustomerIsLoggedIn()]).toEqual([true, false, false]);
  closeAllAlerts();
  // Another session of theirs, such as that of the practice account, would let in whoever comes next.
  await waitFor(async () => expect(await isSessionOpen()).toBe(false));
  await service.control('answer', { path: '/rest/v1/login/token' });
});

test.each([
  ['has ended', 'is logged out', false],
  ['goes on', 'stays', true],
])('who leaves the second factor for a new session while the old one %s %s', async (what, _then, isLoggedIn) => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  const context = { authenticationType: 'otp', isSelfieVerificationAllowed: false, devices: [] };
  await service.control('answer', { path: '/rest/v1/login/token', status: 403, body: { code: 'BusinessException', context } });
  if (what === 'has ended') await endSession();
  expect([await renewSession('test'), getCustomerIsLoggedIn()]).toEqual([false, isLoggedIn]);
  await service.control('answer', { path: '/rest/v1/login/token' });
});

test('a phone that has forgotten the session with the app gets a new one before anything is asked for', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  await endSession();
  setCustomerLoggedOut();
  jest.spyOn(cookies, 'doSessionsEndWithApp').mockReturnValueOnce(true);
  const spy = jest.spyOn(globalThis, 'fetch');
  await restoreSession();
  expect(await getCountryOfResidenceEndpoint.execute({})).toEqual({ ok: true, data: 'GB' });
  const paths = spy.mock.calls.map(([url]) => new URL(String(url)).pathname.split('/').at(-1));
  expect(paths).toEqual(['session', 'token', 'country-of-residence']);
  spy.mockRestore();
});

test('while another account is on its way, a restart finds no log-in that it may rely on', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  const getStored = () => {
    const stored = getStoredLogIn();
    return isFresh(stored) ? stored.loginResponse.account.id : undefined;
  };
  const storedWhenSent: unknown[] = [];
  const send = globalThis.fetch;
  const spy = jest.spyOn(globalThis, 'fetch').mockImplementation((...request) => {
    storedWhenSent.push(getStored());
    return send(...request);
  });
  const account = getAccountId();
  await expect(logIn({ type: 'switch-account', body: { accountId: 999 } })).rejects.toMatchObject({
    info: { code: 'NoAccountForSubBrand' },
  });
  expect(getStored()).toBe(account);
  await logIn({ type: 'switch-account', body: { accountId: 102 } }, 'LIVE');
  expect([new Set(storedWhenSent), getStored()]).toEqual([new Set([undefined]), 102]);
  spy.mockRestore();
});

test.each([500, 503])('a change of account that the service answers with %d leaves the session as it was', async (status) => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  const stored = getStoredLogIn();
  await service.control('answer', { path: '/rest/v1/login', status, body: {} });
  await expect(logIn({ type: 'switch-account', body: { accountId: 102 } })).rejects.toMatchObject({ statusCode: status });
  expect([getSessionCertainty(), getStoredLogIn()]).toEqual([undefined, stored]);
  await service.control('answer', { path: '/rest/v1/login' });
});

test('a change of account without a network leaves the session as it was: nothing was sent', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  const stored = getStoredLogIn();
  const spies = [
    jest.spyOn(navigator, 'onLine', 'get').mockReturnValue(false),
    jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('No network')),
  ];
  const reason = await logIn({ type: 'switch-account', body: { accountId: 102 } }).catch(({ info }) => info);
  spies.forEach((spy) => spy.mockRestore());
  expect([reason, getSessionCertainty(), getStoredLogIn()]).toEqual([{ code: 'offline' }, undefined, stored]);
});

test('a log-in is stored before anything shows it, so that a page reloaded then finds it', async () => {
  await logOut();
  const { set } = appLocalStorage;
  let finishWriting = () => {};
  const spy = jest.spyOn(appLocalStorage, 'set').mockImplementation(async (key, value) => {
    await set(key, value);
    if (key === 'loginToken') await new Promise<void>((resolve) => (finishWriting = resolve));
  });
  const done = logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  await waitFor(() => expect(getHasLoginToken()).toBe(true));
  await delay(50);
  expect(getCustomerIsLoggedIn()).toBe(false);
  finishWriting();
  expect([await done, getCustomerIsLoggedIn()]).toEqual([true, true]);

  // A full disk keeps nobody out.
  spy.mockImplementation(() => {
    const write = Promise.reject(new Error('No space'));
    write.catch(() => {});
    return write;
  });
  expect(await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' })).toBe(true);
  spy.mockRestore();
});

test('a log-out is stored before anything shows it, so that a page reloaded then lets nobody in', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  const set = localStorageEngine.set.bind(localStorageEngine);
  let finishWriting = () => {};
  const spy = jest.spyOn(localStorageEngine, 'set').mockImplementation(async (key, value) => {
    await set(key, value);
    if (key === 'owedLogOut') await new Promise<void>((resolve) => (finishWriting = resolve));
  });
  take();
  const done = leave();
  await delay(50);
  expect([getCustomerIsLoggedIn(), take()]).toEqual([true, []]);
  finishWriting();
  await done;
  expect([getCustomerIsLoggedIn(), take()]).toEqual([false, ['reset', 'welcome']]);
  spy.mockRestore();

  // Nor one that is reloaded while a change is still being saved.
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  let finishSaving = () => {};
  void saveBeforeLeaving(new Promise<void>((resolve) => (finishSaving = resolve)));
  const left = leave();
  await delay(50);
  expect([getCustomerIsLoggedIn(), getStoredLogIn()]).toEqual([true, null]);
  finishSaving();
  await left;
});

test('when the answer to a change of account is lost, nothing is asked for before the session is that of the account on display', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  setApiHeaders(() => ({ 'X-Reriva-Client': `accountId=${getAccountId()}` }));
  const account = getAccountId();
  const send = globalThis.fetch;
  const spy = jest.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...request) => {
    await send(...request);
    throw new TypeError('The connection was lost');
  });
  // That nothing came of the next try says nothing of the first.
  spy.mockImplementationOnce(async () => new Response('{}', { status: 503 }));
  const other = account === 101 ? 102 : 101;
  await expect(logIn({ type: 'switch-account', body: { accountId: other } }, 'LIVE')).rejects.toMatchObject({ statusCode: null });
  const country = getCountryOfResidenceEndpoint.execute({});
  const asked = spy.mock.calls.length;
  expect([await country, getAccountId()]).toEqual([{ ok: true, data: 'GB' }, account]);
  const paths = spy.mock.calls.slice(asked).map(([url]) => new URL(String(url)).pathname);
  // The first log-in finds the token used up.
  expect(paths.map((path) => path.split('/').at(-1))).toEqual(['token', 'token', 'token', 'country-of-residence']);
  spy.mockRestore();
  setApiHeaders(() => ({}));
});

test.each([
  ['closes the second factor', []],
  ['sends the code again, which is used up, and closes the second factor', [{ code: 'InvalidTwoFactorAuthenticationCode' }]],
])('who is left in doubt by a code whose answer was lost and %s goes on in the account on display', async (_way, refusals) => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  const account = getAccountId();
  const giveCode = { ok: true, data: { type: 'two-factor-auth', twoFactorAuth: { authenticationCode: '482193' } } } as const;
  let tries = 0;
  setLogInHooks({
    async startTwoFactorProcedure(_demand, _config, onMessage) {
      onMessage(giveCode);
      const refuse = () => onMessage(tries++ < refusals.length ? giveCode : { ok: false, error: 'left' });
      return { accept() {}, refuse, leave() {} };
    },
  });
  const context = { authenticationType: 'otp', isSelfieVerificationAllowed: false, devices: [] };
  const send = globalThis.fetch;
  const refuse = (body: object) => async () => new Response(JSON.stringify(body), { status: 403 });
  const spy = jest.spyOn(globalThis, 'fetch').mockImplementationOnce(refuse({ code: 'BusinessException', context }));
  spy.mockImplementationOnce(async (...request) => {
    await send(...request);
    throw new TypeError('The connection was lost');
  });
  for (const refusal of refusals) spy.mockImplementationOnce(refuse(refusal));
  expect(await logIn({ type: 'switch-account', body: { accountId: account === 101 ? 102 : 101 } }, 'LIVE')).toBe(false);
  const asked = spy.mock.calls.length;
  const country = await Promise.race([getCountryOfResidenceEndpoint.execute({}), delay(3000)]);
  const paths = spy.mock.calls.slice(asked).map(([url]) => new URL(String(url)).pathname.split('/').at(-1));
  expect([country, getAccountId(), paths.slice(-2)]).toEqual([{ ok: true, data: 'GB' }, account, ['token', 'country-of-residence']]);
  spy.mockRestore();
});

test('a feature that comes only after the log-out forgets the customer all the same', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  const step = jest.fn();
  onLogOut(step)();
  expect(step).not.toHaveBeenCalled();
  await logOut();
  onLogOut(step)();
  expect(step).toHaveBeenCalledTimes(1);
});

test('a log-out that the service didn’t take is made good before the next customer is let in', async () => {
  const refuse = (status?: number) => service.control('answer', { path: '/rest/v1/devices', status, body: {} });
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  await refuse(503);
  await logOut();
  expect([getCustomerIsLoggedIn(), getStoredLogIn()]).toEqual([false, null]);
  expect(await isSessionOpen()).toBe(true);

  const logInAsFinn = () => logInWithPassword({ email: 'finn@example.com', password: 'Practice-1' });
  expect(await logInAsFinn()).toBe(false);
  await refuse();
  expect([await logInAsFinn(), getAccountId()]).toEqual([true, 601]);
  // Ada's real account left nothing that would answer for him.
  setApiHeaders(() => ({ 'X-Reriva-Client': 'accountId=101' }));
  expect(await isSessionOpen()).toBe(false);
  setApiHeaders(() => ({}));
});

test('a log-out without a network is sent before the next customer is let in', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  const offline = jest.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const spy = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('No network'));
  await logOut();
  offline.mockRestore();
  spy.mockRestore();
  const requests = jest.spyOn(globalThis, 'fetch');
  await logInWithPassword({ email: 'bruno@example.com', password: 'Practice-1' });
  const paths = requests.mock.calls.map(([url]) => new URL(String(url)).pathname.split('/').at(-1));
  requests.mockRestore();
  expect(paths.slice(0, 2)).toEqual(['logout', 'password']);
});

test('whose session has ended isn’t let into what somebody before them has left open', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1', rememberMe: false });
  const { loginResponse, ...stored } = getStoredLogIn()!;
  await storeLogIn({ ...stored, loginResponse: { ...loginResponse, customer: { ...loginResponse.customer, id: 6 } } });
  expect([await renewSession('test'), getCustomerIsLoggedIn()]).toEqual([false, false]);
  closeAllAlerts();
  await waitFor(async () => expect(await isSessionOpen()).toBe(false));
});

test('who leaves while the session is stored or renewed is out at once, for the service too', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  const { set } = appLocalStorage;
  let finishWriting: (() => void) | undefined;
  const spy = jest.spyOn(appLocalStorage, 'set').mockImplementation(async (key, value) => {
    await set(key, value);
    if (getStoredLogIn()?.loginResponse.account.id === 102) await new Promise<void>((resolve) => (finishWriting = resolve));
  });
  const late = logIn({ type: 'switch-account', body: { accountId: 102 } }, 'LIVE');
  await waitFor(() => expect(finishWriting).toBeDefined());
  const left = logOut();
  spy.mockRestore();
  finishWriting!();
  expect(await late).toBe(false);
  await left;
  expect(await isSessionOpen()).toBe(false);

  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  await service.control('answer', { path: '/rest/v1/login', status: 503, body: {} });
  await retrieveCustomerAccounts();
  const requests = jest.spyOn(globalThis, 'fetch');
  const getLogIns = () => requests.mock.calls.filter(([url]) => String(url).includes('/login'));
  const waiting = [
    renewSession('test'),
    switchAccount({ type: 'by-account-id', accountId: 103, subSystem: 'DEMO', sourceUI: 'deep-link' }),
  ];
  await waitFor(() => expect(getLogIns()).toHaveLength(1));
  await delay(100);
  const { visible } = getReduxState(selectHeavyLoader);
  requests.mockClear();
  await logOut();
  expect([visible, getReduxState(selectHeavyLoader).visible, await Promise.all(waiting)]).toEqual([true, false, [false, false]]);
  expect(getLogIns()).toHaveLength(0);
  requests.mockRestore();
  await service.control('answer', { path: '/rest/v1/login' });
});

test('who logs in to a kind of account that only a newer app knows is asked to update', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  const { loginResponse } = getStoredLogIn()!;
  await logOut();
  const explainOldVersion = jest.fn(() => Promise.reject(new Error('update')));
  setLogInHooks({ explainOldVersion });
  const body = { ...loginResponse, account: { ...loginResponse.account, tradingType: 'FUTURES' } };
  await service.control('answer', { path: '/rest/v1/login', status: 200, body });
  expect(await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' })).toBe(false);
  expect(explainOldVersion.mock.calls).toEqual([[{ type: 'UnsupportedAppVersion', severity: 'UNSUPPORTED' }]]);
  await service.control('answer', { path: '/rest/v1/login' });
});

test('who typed a password is told of a refusal, also one that would end a session', async () => {
  const tell = jest.fn();
  setExceptionReaction('InvalidToken', tell);
  await service.control('answer', { path: '/rest/v1/login', status: 401, body: { code: 'InvalidToken' } });
  expect(await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' })).toBe(false);
  expect(tell).toHaveBeenCalledTimes(1);
  await service.control('answer', { path: '/rest/v1/login' });
});

test.each([
  ['gives another code', []],
  ['closes the second factor and logs in anew', [undefined]],
])('who %s after the answer to a backup code was lost is offered a new one', async (_way, leaving) => {
  const offerNewBackupCode = jest.fn();
  const answers = [{ backupCode: 'BACKUP0001' }, ...leaving, { authenticationCode: '482193' }];
  setLogInHooks({
    offerNewBackupCode,
    async startTwoFactorProcedure(_demand, _config, onMessage) {
      const answer = () => {
        const twoFactorAuth = answers.shift();
        onMessage(twoFactorAuth ? { ok: true, data: { type: 'two-factor-auth', twoFactorAuth } } : { ok: false, error: 'left' });
      };
      answer();
      return { accept() {}, refuse: answer, leave() {} };
    },
  });
  const send = globalThis.fetch;
  const spy = jest.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    const response = await send(...request);
    if (String(request[1]?.body).includes('BACKUP0001')) throw new TypeError('The connection was lost');
    return response;
  });
  const logInAsGina = () => logInWithPassword({ email: 'gina@example.com', password: 'Practice-1' });
  for (const _ of leaving) expect(await logInAsGina()).toBe(false);
  expect(await logInAsGina()).toBe(true);
  expect(offerNewBackupCode).toHaveBeenCalledTimes(1);
  spy.mockRestore();
});
