import { cleanup, fireEvent, render, renderHook, waitFor } from '@testing-library/react';
import { createElement } from 'react';
import { amplitudeArch } from '@/core/analytics/amplitude';
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { NotReadyToTradeAccountCash } from '@/core/api/interceptors';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { loadersSlice } from '@/core/centralStore/loaders';
import {
  type WebSocketStatus,
  connectWebSocket,
  disconnectWebSocket,
  emitMockWebSocketEvent,
  socketLayerEvents,
} from '@/core/socket/connection';
import { getEquityPortfolioWsTickerId, joinPositionsRoom } from '@/core/socket/portfolioRooms';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { settings } from '@/core/util/buildSettings';
import { ServerTime } from '@/core/util/serverTime';
import { Time, delay } from '@/core/util/time';
import { startTellingCustomerFacts } from '@/store/customer/customer';
import { heavyLoaderSlice } from '@/store/session/heavyLoader';
import { forgetCustomer } from '@/store/session/logOut';
import { logIn, logInWithPassword } from '@/store/session/session';
import { startLocalService, type RunningService } from '~/local-service/testing';
import { getCurrentResult, getFreeForStocks, getFundsReservedForOrders, getPortfolioValue } from './accountFigures';
import {
  accountTradingDataArch,
  fetchAccountTradingData,
  getHasAccountTradingData,
  setAccountTradingData,
  startFollowingAccountTradingData,
  useAccountTradingDataStore,
  useFiguresAreOldSince,
} from './accountTradingData';
import { AccountTradingDataRetryComponent } from './AccountTradingDataRetryComponent';
import { getAccountCash, getCashTotal } from './cash';
import { onMoneyMoved } from './movedMoney';
import { getPendingOrders } from './pendingOrders';
import { getPosition, getPositions } from './positions';

let service: RunningService;
const heard: unknown[] = [];
const take = () => heard.splice(0);

/** What the summaries are asked for, and how long their answers take. */
let requests: string[][] = [];
let answerTakes = 0;
let isDown = false;

beforeAll(async () => {
  service = await startLocalService();
  await initLocalStorage();
  settings.serviceUrls.public = `${service.url}/live`;
  setDeviceIdForInterceptors('device');
  createCentralStore({ slices: [heavyLoaderSlice, loadersSlice] });
  startTellingCustomerFacts();
  startFollowingAccountTradingData();
  accountTradingDataArch.on('accountTradingDataFetched', () => heard.push('fetched'));
  accountTradingDataArch.on('tickersReceived', ({ tickers }) => heard.push(tickers.length));
  amplitudeArch.on('setUserProperties', (properties) => heard.push(properties));

  const send = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    const isSummary = String(input).endsWith('/accounts/summary');
    if (isSummary) requests.push(JSON.parse(String(init?.body)));
    if (isSummary && isDown) throw new TypeError('No network');
    const answer = await send(input, init);
    if (isSummary) await delay(answerTakes);
    return answer;
  };
});
afterAll(() => service.stop());
beforeEach(() => {
  requests = [];
  answerTakes = 0;
  isDown = false;
});

const open = async (firstName: string) => {
  await logInWithPassword({ email: `${firstName}@example.com`, password: 'Practice-1' });
  expect([getCashTotal(), getHasAccountTradingData()]).toEqual([undefined, false]);
  take();
};
const countRecords = () => [getPositions({ sorted: false }).length, getPendingOrders({ sorted: false }).length];

test('each kind of account has its own summary', async () => {
  await open('ada');
  await fetchAccountTradingData();
  expect([countRecords(), getHasAccountTradingData()]).toEqual([[11, 2], true]);
  expect(take()).toEqual([11, { numberOfInvestmentsInvest: 5 }, 'fetched']);
  const cash = getAccountCash()!;
  const parts = [getFreeForStocks(cash), cash.spendingPot, getFundsReservedForOrders(cash), getPortfolioValue(cash)];
  expect(parts.reduce<number>((sum, part) => sum + part!, 0)).toBeCloseTo(cash.total);
  expect(getCurrentResult(cash)).toBeCloseTo(cash.total - cash.netDeposit!);

  await open('bruno');
  await fetchAccountTradingData();
  expect([countRecords(), getAccountCash()?.margin, take()]).toEqual([[2, 1], expect.any(Number), [2, 'fetched']]);

  // A few instruments are asked for only once the others are there.
  await open('cleo');
  await fetchAccountTradingData(['NONE']);
  expect([countRecords(), take()]).toEqual([
    [1, 1],
    [1, { numberOfInvestmentsCrypto: 1 }, 'fetched'],
  ]);
  await fetchAccountTradingData(['NONE']);
  expect([countRecords(), take()]).toEqual([[1, 1], []]);

  // Not ready to trade.
  requests = [];
  await open('dora');
  await fetchAccountTradingData();
  expect(getAccountCash()).toBe(NotReadyToTradeAccountCash);
  expect([requests, countRecords(), take()]).toEqual([[], [0, 0], ['fetched']]);
});

test('an answer that comes after a change of account reaches nothing', async () => {
  await open('ada');
  answerTakes = 300;
  const late = fetchAccountTradingData();
  await waitFor(() => expect(requests).toHaveLength(1));
  await logIn({ type: 'switch-account', body: { accountId: 102 } });
  answerTakes = 0;
  await fetchAccountTradingData();
  const total = getCashTotal();
  await late;
  await delay(400);
  expect([getCashTotal(), countRecords()]).toEqual([total, [2, 0]]);

  // Nor does a failure of the old account's count for the new one.
  answerTakes = 300;
  const later = fetchAccountTradingData();
  await logIn({ type: 'switch-account', body: { accountId: 101 } });
  await later;
  expect(useAccountTradingDataStore.getState().dataInitialStatus).toBe('not-fetched');
});

test('the figures follow the prices, and say when they no longer do', async () => {
  await open('edgar');
  await fetchAccountTradingData();
  const first = getCashTotal();
  const readOldSince = () => {
    const { result, unmount } = renderHook(useFiguresAreOldSince);
    unmount();
    return result.current;
  };
  connectWebSocket();
  joinPositionsRoom();
  await waitFor(() => expect(getCashTotal()).not.toBe(first));
  expect([readOldSince(), countRecords()]).toEqual([undefined, [500, 0]]);
  // Where nothing is traded, no message comes for hours.
  useAccountTradingDataStore.setState({ getAge: () => Time.HOUR });
  const before = ServerTime.now();
  disconnectWebSocket();
  expect(readOldSince()).toBeUndefined();
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + Time.MINUTE);
  expect(readOldSince()).toBeGreaterThanOrEqual(before);
  jest.mocked(Date.now).mockRestore();

  // A computer that slept notices only when it wakes that they are old.
  connectWebSocket();
  await waitFor(() => expect(useAccountTradingDataStore.getState().isLive).toBe(true));
  const asleepSince = ServerTime.now();
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + Time.HOUR);
  disconnectWebSocket();
  expect(readOldSince()).toBeLessThan(asleepSince + Time.SECOND);
  jest.mocked(Date.now).mockRestore();
});

test('a slow summary takes back nothing that was told meanwhile', async () => {
  await open('ada');
  await fetchAccountTradingData();
  const [position] = getPositions({ sorted: false });
  answerTakes = 300;
  const late = fetchAccountTradingData();
  await waitFor(() => expect(requests).toHaveLength(2));
  const none = { items: [] };
  const tell = (total: number, tickers: string[], items: unknown[]) =>
    emitMockWebSocketEvent('eqp', {
      request: tickers.map(getEquityPortfolioWsTickerId),
      acc: { cash: { ppl: 0, result: 0, total }, open: { items }, orders: none, valueOrders: none },
    });
  tell(8, [position!.code], [{ ...position, quantity: 77 }]);
  tell(9, [], []);
  await late;
  expect([getCashTotal(), getPosition(position!.positionId)?.quantity, countRecords()]).toEqual([9, 77, [11, 2]]);
});

test('after a lost connection the account is fetched anew, and all that tells of its money is old', async () => {
  await open('bruno');
  const onMoved = jest.fn();
  const stop = onMoneyMoved(onMoved);
  const pass = (...statuses: (WebSocketStatus | 'settled')[]) => {
    for (const status of statuses) {
      if (status === 'settled') socketLayerEvents.emit(status);
      else socketLayerEvents.emit('statusChanged', status);
    }
  };
  pass('connecting', 'connected', 'settled', 'disconnected', 'connecting', 'connected', 'settled');
  // A service in trouble, which closes what it accepted.
  pass('connecting', 'connected', 'connecting', 'connected');
  expect(requests).toEqual([]);
  pass('settled', 'settled');
  await waitFor(() => expect(getHasAccountTradingData()).toBe(true));
  expect(requests).toEqual([[]]);
  expect(onMoved).toHaveBeenCalledTimes(1);
  stop();
});

test('a summary that was asked for before an order does not take it back', async () => {
  await open('ada');
  answerTakes = 300;
  const fetching = fetchAccountTradingData();
  await waitFor(() => expect(requests).toHaveLength(1));
  const none = { items: [] };
  setAccountTradingData({ category: 'equity', cash: { ppl: 0, result: 0, total: 7 }, open: none, orders: none, valueOrders: none });
  await delay(250);
  expect([requests.length, getCashTotal()]).toEqual([2, 7]);
  await fetching;
  expect(countRecords()).toEqual([11, 2]);
});

test('what the late answer to an order brings back goes again', async () => {
  await fetchAccountTradingData();
  const none = { items: [] };
  setAccountTradingData({ category: 'equity', cash: { ppl: 0, result: 0, total: 7 }, open: none, orders: none, valueOrders: none });
  expect(countRecords()).toEqual([0, 0]);
  await waitFor(() => expect(countRecords()).toEqual([11, 2]));
});

test('what was traded is fetched once it is quiet, also when it changes again meanwhile', async () => {
  await open('edgar');
  await fetchAccountTradingData();
  requests = [];
  emitMockWebSocketEvent('po', { ticker: 'ALDR_EQ' });
  emitMockWebSocketEvent('closed-position', { data: { ticker: 'DUNE_EQ' } });
  emitMockWebSocketEvent('po', { ticker: 'ALDR_EQ' });
  answerTakes = 500;
  await waitFor(() => expect(requests).toEqual([['ALDR_EQ', 'DUNE_EQ']]));
  emitMockWebSocketEvent('opened-position', { ticker: 'ALDR_EQ' });
  await waitFor(() => expect(requests).toEqual([['ALDR_EQ', 'DUNE_EQ'], ['ALDR_EQ']]));
});

test('trades don’t begin a slow first load anew', async () => {
  await open('ada');
  answerTakes = 1500;
  const loading = fetchAccountTradingData();
  emitMockWebSocketEvent('po', { ticker: 'ALDR_EQ' });
  await loading;
  expect([requests, getHasAccountTradingData()]).toEqual([[[]], true]);
  await waitFor(() => expect(requests).toEqual([[], ['ALDR_EQ']]));
});

test('a first load that failed is made again by the customer, when the network returns, and in the end by itself', async () => {
  for (const retry of [
    () => {},
    () => fireEvent.click(render(createElement(AccountTradingDataRetryComponent)).getByTestId('retry-button')),
    () => window.dispatchEvent(new Event('online')),
  ]) {
    await open('cleo');
    isDown = true;
    await fetchAccountTradingData();
    expect(useAccountTradingDataStore.getState().dataInitialStatus).toBe('failed');
    isDown = false;
    retry();
    await waitFor(() => expect(getHasAccountTradingData()).toBe(true));
    cleanup();
    await forgetCustomer();
  }
});

test('a later failure leaves what is there, and is made up for by itself', async () => {
  await open('cleo');
  await fetchAccountTradingData();
  isDown = true;
  await fetchAccountTradingData();
  expect([getHasAccountTradingData(), countRecords()]).toEqual([true, [1, 1]]);
  isDown = false;
  take();
  await waitFor(() => expect(heard).toContain('fetched'));
});
