import { waitFor } from '@testing-library/react';
import { amplitudeArch } from '@/core/analytics/amplitude';
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { validateSessionEndpoint } from '@/core/api/sessionCalls';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { loadersSlice } from '@/core/centralStore/loaders';
import { closeAllFlyouts } from '@/core/layout/flyouts/registerFlyout';
import { closeLayers, useLayersStore } from '@/core/layout/layers';
import { connectWebSocket, getWebSocketStatus, suspendWebSocket } from '@/core/socket/connection';
import { joinPositionsRoom } from '@/core/socket/portfolioRooms';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { settings } from '@/core/util/buildSettings';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { fetchAccountTradingData, startFollowingAccountTradingData, useAccountTradingDataStore } from '@/store/account/accountTradingData';
import { getAccountCash, getCashTotal, useCashStore } from '@/store/account/cash';
import { getPositionsTickers } from '@/store/account/positions';
import { appSlice } from '@/store/customer/appSlice';
import {
  getAccountCurrencyCode,
  getAccountSession,
  getAccountTradingType,
  getAccountType,
  getCustomerIsReadyToTradeWithActivationStatusCheck,
  getCustomerResetAccountCurrencies,
  getCustomerIsLoggedIn,
  getIsAccountReadyToTrade,
  setCustomerCurrencyCode,
  startTellingCustomerFacts,
  useCustomerStore,
} from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { startHandlingErrors } from '@/store/customer/handleError';
import { startFollowingAccountProgress } from '@/store/onboarding/accountProgress';
import { startLocalService, type RunningService } from '~/local-service/testing';
import { startFollowingCustomerEvents, welcomeCustomer } from './customerEvents';
import { customerWorkflows } from './customerWorkflows';
import { heavyLoaderSlice, selectHeavyLoader } from './heavyLoader';
import { fetchResetAccountCurrencies } from './resetAccount';
import { logInWithPassword, setAfterLogIn } from './session';

let service: RunningService;
const events: string[] = [];

beforeAll(async () => {
  service = await startLocalService();
  await initLocalStorage();
  settings.serviceUrls.public = `${service.url}/live`;
  setDeviceIdForInterceptors('device');
  createCentralStore({ slices: [appSlice, heavyLoaderSlice, loadersSlice], workflows: customerWorkflows });
  for (const start of [
    startTellingCustomerFacts,
    startHandlingErrors,
    startFollowingAccountTradingData,
    startFollowingAccountProgress,
    startFollowingCustomerEvents,
  ]) {
    start();
  }
  dispatch(appSlice.actions.initialize({ deviceId: 'device', userAgent: '', storeVersion: '' }));
  setAfterLogIn(async () => {
    connectWebSocket();
    joinPositionsRoom();
    welcomeCustomer();
    await fetchAccountTradingData();
  });
  amplitudeArch.on('logEvent', ({ name }) => events.push(name));
  jest.spyOn(console, 'info').mockImplementation(() => {});
});
afterAll(() => service.stop());

const logIn = (firstName: string) => logInWithPassword({ email: `${firstName}@example.com`, password: 'Practice-1' });

/** The titles of alerts and flyouts. */
const getOnDisplay = () =>
  Object.values(useLayersStore.getState().layersById).map(({ props }) => {
    const { title, contentProps } = props as { title?: string; contentProps?: { title?: string } };
    return title ?? contentProps?.title;
  });

test('an account that becomes ready to trade can trade at once, and its owner is greeted once', async () => {
  await logIn('dora');
  await waitFor(() => expect([getWebSocketStatus(), getIsAccountReadyToTrade()]).toEqual(['connected', false]));
  await waitFor(() => expect(appLocalStorage.get('previewAccountsById')).toEqual({ 401: true }));

  const becomeReady = () =>
    service.control('event', { customerId: 4, event: 'account-ready-to-trade', payload: { account: { id: 401, readyToTrade: true } } });
  await Promise.all([becomeReady(), becomeReady()]);
  await waitFor(() => expect(getOnDisplay()).toEqual(['Your Invest account is ready']));
  expect([getIsAccountReadyToTrade(), appLocalStorage.get('previewAccountsById')]).toEqual([true, {}]);
  await waitFor(() => expect(useAccountTradingDataStore.getState().isLive).toBe(true));
  closeAllFlyouts();
});

test('one that became ready while the connection was broken is ready once there is another', async () => {
  await logIn('kira');
  await waitFor(() => expect([getWebSocketStatus(), getIsAccountReadyToTrade()]).toEqual(['connected', false]));
  const reconnect = suspendWebSocket('test');
  const { customerId, accountId } = getSessionStamp();
  const payload = { account: { id: accountId, readyToTrade: true } };
  await service.control('event', { customerId, event: 'account-ready-to-trade', payload });
  reconnect();
  await waitFor(() => expect(getCustomerIsReadyToTradeWithActivationStatusCheck()).toBe(true));
  await waitFor(() => expect(getOnDisplay()).toEqual(['Your Invest account is ready']));
  closeAllFlyouts();
});

test('a practice account starts anew: none of the old amounts shows up in the new currency', async () => {
  await logIn('ada');
  Customer.actions.switchAccount({ type: 'by-trading-type', tradingType: 'ISA', subSystem: 'DEMO', sourceUI: 'switch-to-practice' });
  await waitFor(() => expect(getPositionsTickers()).toEqual(['FLNT_EQ']));

  const seen = new Set<string>();
  const look = () => getAccountCash() && seen.add(`${getAccountCash()?.netDeposit} ${getAccountCurrencyCode()}`);
  look();
  const stops = [useCashStore, useCustomerStore].map((store) => store.subscribe(look));
  await fetchResetAccountCurrencies();
  const currency = getCustomerResetAccountCurrencies()?.find(({ code }) => code === 'EUR');
  // Long enough for a socket to bring the new amounts before the new currency is known.
  await service.control('delay', { path: '/rest/v1/login', ms: 300 });
  Customer.actions.resetAccount({ amount: 5000, currency: currency! });
  await waitFor(() => expect([getCashTotal(), getAccountCurrencyCode()]).toEqual([5000, 'EUR']));
  await service.control('delay', { path: '/rest/v1/login', ms: 0 });
  expect([getPositionsTickers(), seen]).toEqual([[], new Set(['50000 GBP', '5000 EUR'])]);
  for (const stop of stops) stop();

  // The customer's other device hears of it with the list of their accounts.
  setCustomerCurrencyCode('GBP');
  await retrieveCustomerAccounts({ ignoreCache: true });
  expect(getAccountCurrencyCode()).toBe('EUR');
});

test('a real account is opened once, and only a success counts as one', async () => {
  Customer.actions.createCustomerAccount({ tradingType: 'CFD', subSystem: 'LIVE' });
  await waitFor(() => expect([getAccountTradingType(), getAccountType()]).toEqual(['CFD', 'LIVE']));
  Customer.actions.switchAccount({ type: 'by-account-id', accountId: 102, subSystem: 'LIVE', sourceUI: 'more' });
  await waitFor(() => expect(getAccountTradingType()).toBe('ISA'));
  Customer.actions.createCustomerAccount({ tradingType: 'CFD', subSystem: 'LIVE' });
  await waitFor(() => expect(getOnDisplay()).toEqual(['Something went wrong. Please try again.']));
  expect([getAccountTradingType(), getReduxState(selectHeavyLoader).visible]).toEqual(['ISA', false]);
  expect(events.filter((name) => name === 'associate-success')).toHaveLength(1);
  closeAllAlerts();
});

test('a session that ended goes on by itself, but for one that another device took over', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  await logIn('ada');
  await waitFor(() => expect(getWebSocketStatus()).toBe('connected'));
  const [stamp, session] = [getSessionStamp(), getAccountSession()];
  const end = (payload: string) => service.control('event', { customerId: 1, event: 'session-expired', payload });
  await end('invalid');
  await waitFor(() => expect(getAccountSession()).not.toBe(session));
  await waitFor(() => expect(getWebSocketStatus()).toBe('connected'));

  const renewed = getAccountSession();
  await end('invalidated');
  await waitFor(() => expect(getReduxState(selectHeavyLoader).retry?.isShown).toBe(true));
  await delay(100);
  expect(getAccountSession()).toBe(renewed);
  dispatch(heavyLoaderSlice.actions.retryPressed());
  await waitFor(() => expect(getAccountSession()).not.toBe(renewed));
  // Nothing on display was emptied.
  expect(isCurrentSession(stamp)).toBe(true);
});

test('who logs out leaves no session behind', async () => {
  await logIn('ada');
  Customer.actions.logOut({ askForConfirmation: true });
  await waitFor(() => expect(getOnDisplay()).toHaveLength(1));
  closeLayers();
  await waitFor(() => expect(getOnDisplay()).toEqual([]));
  expect(getCustomerIsLoggedIn()).toBe(true);

  // The passcode lock waits for no answer.
  Customer.actions.logOut({ askForConfirmation: true });
  await waitFor(() => expect(getOnDisplay()).toHaveLength(1));
  Customer.actions.logOut({ askForConfirmation: false, removeDeviceTrust: true });
  await waitFor(() => expect(getCustomerIsLoggedIn()).toBe(false));
  await waitFor(async () => expect(await validateSessionEndpoint.execute({})).toMatchObject({ error: { statusCode: 401 } }));
  await logIn('ada');
});

test('accounts with something in them stay; empty ones are closed, and their owner logged out after reading so', async () => {
  const isSocketOpen = () => waitFor(() => expect(getWebSocketStatus()).toBe('connected'));
  await waitFor(() => expect(getOnDisplay()).toEqual([]));
  const explainRefusedClosing = jest.fn();
  setCustomerCallbacks({ explainRefusedClosing });
  Customer.actions.closeAccount();
  await waitFor(() => expect(explainRefusedClosing).toHaveBeenCalledWith('NotPossible'));
  await isSocketOpen();

  await logIn('dora');
  await isSocketOpen();
  await waitFor(() => expect(getOnDisplay()).toEqual([]));
  Customer.actions.closeAccount();
  await waitFor(() => expect(getOnDisplay()).toEqual(['Your account is closed']));
  expect([getCustomerIsLoggedIn(), getWebSocketStatus()]).toEqual([true, 'disconnected']);
  closeAllAlerts();
  await waitFor(() => expect(getCustomerIsLoggedIn()).toBe(false));
  expect(await logIn('dora')).toBe(false);
});
