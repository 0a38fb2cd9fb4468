import type { AssetOrderProgress } from '@/core/schemas/orders';
import type { PendingOrder } from '@/store/account/pendingOrders';
import { type SentOrder, findSentOrder } from './findSentOrder';

// Ten were held when two more were ordered, and one order was waiting.
const sent: SentOrder = {
  ticker: 'ALDR_EQ',
  direction: 'buy',
  type: 'MARKET',
  quantity: 2,
  sentAt: 0,
  pendingIds: ['old'],
  heldQuantity: 10,
};
const pending = (order: object) =>
  ({ orderId: 'new', code: 'ALDR_EQ', type: 'MARKET', quantity: 2, filledQuantity: 0, isValueOrder: false, ...order }) as PendingOrder;
const event = (orderId: string): AssetOrderProgress => ({ orderId, orderStatus: 'FILLED', filledQuantity: 2, price: 8 });

type Traces = Partial<Parameters<typeof findSentOrder>[1]>;
test.each<[string, Traces, object | undefined, Partial<SentOrder>?]>([
  ['no trace', {}, undefined, {}],
  ['it waits', { pendingOrders: [pending({})] }, { orderId: 'new', orderStatus: 'PLACED' }, {}],
  ['a part is filled', { pendingOrders: [pending({ filledQuantity: 1 })] }, { orderStatus: 'PARTIALLY_FILLED', progress: 0.5 }, {}],
  ['one like it waited before', { pendingOrders: [pending({ orderId: 'old' })] }, undefined, {}],
  ['one for more waits', { pendingOrders: [pending({ quantity: 3 })] }, undefined, {}],
  ['one that sells waits', { pendingOrders: [pending({ quantity: -2 })] }, undefined, {}],
  ['there are more shares', { heldQuantity: 12 }, { orderId: '', orderStatus: 'FILLED', filledQuantity: 2 }, {}],
  ['there are fewer shares', { heldQuantity: 9 }, undefined, {}],
  ['fewer, after a sale', { heldQuantity: 9 }, { filledQuantity: 1 }, { direction: 'sell' }],
  ['some order was filled', { events: [event('new')] }, undefined, {}],
  ['some order was filled, and there are more shares', { events: [event('new')], heldQuantity: 12 }, event('new'), {}],
  ['the service has it, and tells of one', { events: [event('old'), event('new')], isAccepted: true }, event('new'), {}],
  ['the service has it, and tells nothing', { isAccepted: true }, { orderId: '', orderStatus: 'PLACED' }, {}],
])('a sent order is known by what the account shows: %s', (_name, traces, found, changes) => {
  const progress = findSentOrder({ ...sent, ...changes }, { pendingOrders: [], heldQuantity: 10, ...traces });
  const told = progress && Object.fromEntries(Object.keys(found ?? {}).map((key) => [key, progress[key as keyof typeof progress]]));
  expect(told).toEqual(found);
});
