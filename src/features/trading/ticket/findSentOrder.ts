import { z } from 'zod';
import type { AssetOrderProgress } from '@/core/schemas/orders';
import { round } from '@/core/util/rounding';
import { getTradingDirectionFromNumber, getTradingDirectionalValue } from '@/core/util/tradingDirection';
import type { PendingOrder } from '@/store/account/pendingOrders';

/** An order as it left, and what the account held and waited for just before: by this it is found again. */
export const SentOrderSchema = z.object({
  ticker: z.string(),
  direction: z.enum(['buy', 'sell']),
  type: z.string(),
  /** One of the two, without sign. */
  quantity: z.number().optional(),
  value: z.number().optional(),
  /** On the service's clock. */
  sentAt: z.number(),
  pendingIds: z.array(z.string()),
  heldQuantity: z.number(),
});
export type SentOrder = z.infer<typeof SentOrderSchema>;

type Traces = {
  pendingOrders: readonly PendingOrder[];
  heldQuantity: number;
  /** Since it was sent. */
  events?: readonly AssetOrderProgress[];
  /** The service has it for certain, and didn't say under which id. */
  isAccepted?: boolean;
};

const getPendingType = ({ type }: PendingOrder) => type.replace('TRIGGER-', '');

const isSameOrder = (sent: SentOrder, pending: PendingOrder): boolean => {
  const amount = (pending.isValueOrder ? pending.value : pending.quantity) ?? 0;
  const wanted = pending.isValueOrder ? sent.value : sent.quantity;
  return (
    !sent.pendingIds.includes(pending.orderId) &&
    pending.code === sent.ticker &&
    getPendingType(pending) === sent.type &&
    getTradingDirectionFromNumber(amount) === sent.direction &&
    Math.abs(amount) === wanted
  );
};

/** Of a pending order, what the room would have told. */
export function getProgressOfPending(order: PendingOrder): AssetOrderProgress {
  const [amount, filled] =
    'filledValue' in order ? [order.value, order.filledValue] : 'filledQuantity' in order ? [order.quantity, order.filledQuantity] : [0, 0];
  const orderStatus = filled ? 'PARTIALLY_FILLED' : 'PLACED';
  const filledQuantity = 'filledQuantity' in order ? Math.abs(filled) : undefined;
  return { orderId: order.orderId, orderStatus, filledQuantity, progress: filled && amount ? filled / amount : undefined };
}

/** By how much the holding has moved as the order wanted it to. */
export const getBoughtOrSold = (sent: SentOrder, heldQuantity: number): number =>
  Math.max(0, round(getTradingDirectionalValue(heldQuantity - sent.heldQuantity, sent.direction), 8));

/** What is known of an order whose id isn't; nothing while there is no trace of it. Without an id, its holding alone tells of it. */
export function findSentOrder(sent: SentOrder, traces: Traces): AssetOrderProgress | undefined {
  const { pendingOrders, heldQuantity, events = [], isAccepted = false } = traces;
  const pending = pendingOrders.find((order) => isSameOrder(sent, order));
  if (pending) return getProgressOfPending(pending);

  const filledQuantity = getBoughtOrSold(sent, heldQuantity);
  // An event names no instrument: alone it tells only of an order that is known to be there.
  const event = events.findLast(
    ({ orderId }) => !sent.pendingIds.includes(orderId) && !pendingOrders.some((other) => other.orderId === orderId),
  );
  if (event && (isAccepted || filledQuantity > 0)) return event;
  if (filledQuantity > 0) return { orderId: '', orderStatus: 'FILLED', filledQuantity };
  return isAccepted ? { orderId: '', orderStatus: 'PLACED' } : undefined;
}
