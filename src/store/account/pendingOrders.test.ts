import { EmptyArray } from '@/core/util/empty';
import { changeSession } from '@/core/util/session';
import {
  type PendingOrder,
  extractAssetPendingOrderOrigin,
  extractAssetPendingOrderQuantity,
  extractIsAssetPendingOrderBeingProcessed,
  extractPendingOrderDirection,
  extractPendingOrderTradingSessionType,
  getCfdPendingOrder,
  getManualPendingOrders,
  getPendingOrders,
  getPendingOrdersForInstrument,
  setPendingOrders,
  setPendingOrdersFromAccountResponse,
  usePendingOrdersStore,
} from './pendingOrders';

const asset = {
  type: 'LIMIT',
  free: false,
  filledQuantity: 0,
  filledValue: 0,
  currencyCode: 'GBP',
  enabledExtendedMarketHours: false,
} as const;
const byQuantity = (orderId: string, code: string, quantity: number, rest = {}) =>
  ({ ...asset, category: 'equity-by-quantity', isValueOrder: false, orderId, code, quantity, ...rest }) as const;
const byValue = (orderId: string, code: string, value: number) =>
  ({ ...asset, category: 'equity-by-value', isValueOrder: true, orderId, code, value }) as const;
const ifThen = (orderId: string, code: string, targetPrice: number): PendingOrder => ({
  category: 'if-then',
  isValueOrder: true,
  type: 'TRIGGER-LIMIT',
  orderId,
  humanId: orderId,
  code,
  value: -250,
  quantity: 3,
  targetPrice: 10,
  limit: { humanId: 'l', targetPrice },
});
const getIds = (orders: readonly PendingOrder[]) => orders.map(({ orderId }) => orderId);

test('lists of orders stay the same object until an order in them changes', () => {
  setPendingOrders([
    byQuantity('1', 'A', 1, { created: '2026-01-01' }),
    byQuantity('2', 'A', -1, { created: '2026-01-02' }),
    byValue('3', 'B', 5),
  ]);
  expect(getIds(getPendingOrdersForInstrument('A', { sorted: true }))).toEqual(['2', '1']);
  expect(getIds(getPendingOrders({ sorted: false, direction: 'buy' }))).toEqual(['1', '3']);

  const ofA = getPendingOrdersForInstrument('A', { sorted: true });
  setPendingOrders([], ['B']);
  expect(getPendingOrdersForInstrument('A', { sorted: true })).toBe(ofA);
  expect(getPendingOrdersForInstrument('B', { sorted: true })).toBe(EmptyArray);
  changeSession({ customerId: 1, accountId: 1 });
  expect(getPendingOrdersForInstrument('A', { sorted: true })).toBe(EmptyArray);
});

test('a change within a protective order counts, and the same message again does not', () => {
  setPendingOrders([ifThen('1', 'OIL', 12)]);
  setPendingOrders([ifThen('1', 'OIL', 13)], ['OIL']);
  expect(getCfdPendingOrder('1')).toEqual(ifThen('1', 'OIL', 13));
  const state = usePendingOrdersStore.getState();
  setPendingOrders([ifThen('1', 'OIL', 13)], ['OIL']);
  expect(usePendingOrdersStore.getState()).toBe(state);

  // The account isn't ready to trade any more.
  setPendingOrdersFromAccountResponse({});
  expect(getPendingOrders({ sorted: false })).toBe(EmptyArray);
});

test('an order says whose it is, which way it goes and whether it is busy', () => {
  const own = byQuantity('1', 'A', -2.5, { frontend: 'ANDROID', status: 'UNCONFIRMED' });
  const pie = byQuantity('2', 'A', 1, { frontend: 'AUTOINVEST', enabledExtendedMarketHours: true });
  const promo = { ...byValue('3', 'A', 4), free: true };
  setPendingOrders([own, pie, promo]);
  expect(getIds(getManualPendingOrders({ sorted: false }))).toEqual(['1', '3']);
  expect([own, pie, promo].map(extractAssetPendingOrderOrigin)).toEqual(['user-created', 'pie', 'promo']);
  expect([own, pie, promo, ifThen('4', 'OIL', 1)].map(extractPendingOrderDirection)).toEqual(['sell', 'buy', 'buy', 'sell']);
  expect([own, promo].map(extractAssetPendingOrderQuantity)).toEqual([2.5, undefined]);
  expect([own, pie].map((order) => extractIsAssetPendingOrderBeingProcessed(order, false))).toEqual([true, false]);
  expect(extractIsAssetPendingOrderBeingProcessed(pie, true)).toBe(true);
  const instrument = { enabledTradingSessions: 'REGULAR_EXTENDED_OVERNIGHT' as const };
  expect([own, pie].map((order) => extractPendingOrderTradingSessionType(order, instrument))).toEqual([
    'REGULAR',
    'REGULAR_EXTENDED_OVERNIGHT',
  ]);
});
