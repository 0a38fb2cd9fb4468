import { logException } from '@/core/analytics/crashReporter';
import { emitMockWebSocketEvent } from './connection';
import {
  type PortfolioUpdate,
  equityPortfolioWsClient,
  splitEquityPortfolioWebSocketRequestByType,
  subscribeToPortfolioUpdates,
} from './portfolioRooms';

jest.mock('@/core/analytics/crashReporter', () => ({ logException: jest.fn() }));

const cash = { ppl: 1, result: 2, total: 3, newOnTheService: 4 };
const position = { code: 'A', positionId: 'p', humanId: 'h', ppl: 1, quantity: 2, averagePrice: 3, margin: null };
const cfdOrder = { code: 'A', orderId: 'o', humanId: 'h', type: 'LIMIT', targetPrice: 9 };
const assetOrder = { code: 'A', orderId: 'o', type: 'MARKET' };
const none = { items: [] };

test('splits what an answer covers', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const ids = ['t-BRK-B', 'pd-7', 'w', 'p-7', 'x-1', 't-', 'p-8'];
  expect(splitEquityPortfolioWebSocketRequestByType(ids)).toEqual({ tickers: ['BRK-B'], pieIds: [7, 8], withoutPrefix: ['w', 't-'] });
  expect(warn.mock.calls).toEqual([['/EQP unknown prefix: x']]);
});

test('offers the answers of all three rooms in one form', () => {
  const updates: PortfolioUpdate[] = [];
  subscribeToPortfolioUpdates((update) => updates.push(update));
  const takeUpdate = () => updates.splice(0);

  const pie = {
    id: 7,
    balanceState: { status: 'BALANCED', canRebalance: false },
    progress: null,
    result: { priceAvgInvestedValue: 1, priceAvgValue: 1, priceAvgResult: 0, priceAvgResultCoef: 0, cash: 0 },
    dividendDetails: { gained: 0, inCash: 0, reinvested: 0 },
  };
  emitMockWebSocketEvent('eqp-sync', {
    request: ['w', 't-A', 'pd-7'],
    acc: {
      cash,
      open: { items: [position] },
      orders: { items: [{ ...assetOrder, quantity: -1, filledQuantity: 0 }] },
      valueOrders: none,
      wallets: { EUR: { investPot: 1, spendingPot: 2 } },
    },
    pies: { items: [pie] },
  });
  expect(takeUpdate()).toMatchObject([
    {
      summary: {
        category: 'equity',
        cash,
        open: { items: [{ code: 'A', category: 'open-position' }] },
        orders: { items: [{ category: 'equity-by-quantity', isValueOrder: false, free: false }] },
      },
      tickers: ['A'],
      wallets: { EUR: { currencyCode: 'EUR', investPot: 1 } },
      pies: [pie],
    },
  ]);
  expect(equityPortfolioWsClient.isAnswered('pd-7')).toBe(true);
  expect(equityPortfolioWsClient.isAnswered('p-7')).toBe(false);

  const unreadable = { wallets: { EUR: {} }, pies: { items: [{ ...pie, result: null }, pie] } };
  emitMockWebSocketEvent('eqp', {
    request: [],
    acc: { cash, open: none, orders: none, valueOrders: none, wallets: unreadable.wallets },
    pies: unreadable.pies,
  });
  expect(takeUpdate()).toMatchObject([{ summary: { cash }, wallets: undefined, pies: [pie] }]);

  const value = { value: 5, filledValue: 0, currencyCode: 'EUR' };
  emitMockWebSocketEvent('crp', {
    request: [],
    acc: { cash, open: none, orders: none, valueOrders: { items: [{ ...assetOrder, ...value }] } },
  });
  expect(takeUpdate()).toMatchObject([
    { summary: { category: 'crypto', valueOrders: { items: [{ category: 'crypto-by-value' }] } }, tickers: [] },
  ]);

  const limitStop = [
    { ...cfdOrder, value: 250, quantity: 3 },
    { ...cfdOrder, value: null, quantity: 3 },
  ];
  emitMockWebSocketEvent('pos', { request: ['A'], data: { cash, open: none, limitStop: { items: limitStop }, ifThen: none } });
  expect(takeUpdate()).toMatchObject([
    {
      summary: {
        category: 'cfd',
        limitStop: {
          items: [
            { isValueOrder: true, value: 250, quantity: 3 },
            { isValueOrder: false, value: undefined, quantity: 3 },
          ],
        },
      },
      tickers: ['A'],
    },
  ]);

  // An answer without cash is dropped, so that the stores keep what they have.
  emitMockWebSocketEvent('pos', { request: ['A'], data: { open: none, limitStop: none, ifThen: none } });
  expect(takeUpdate()).toEqual([]);
  expect(logException).toHaveBeenCalledTimes(1);
});
