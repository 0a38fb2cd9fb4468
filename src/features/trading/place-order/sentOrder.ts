import { formatMoney } from '@/core/l10n/formatMoney';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import type { AssetOrderProgress } from '@/core/schemas/orders';
import { readMoment } from '@/core/util/calendarDate';
import { round } from '@/core/util/rounding';
import type { Instrument } from '@/features/instruments/instrument';
import { extractInstrumentQuantityType, getInstrumentUnitLocalizationKey } from '@/features/instruments/instrumentFacts';
import { formatQuantity } from '@/features/instruments/instrumentFormatters';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getEndpointFromTradingType } from '@/store/account/accountTradingData';
import { type Booking, findBookings, findCoinBookings } from '@/store/account/bookings';
import { type PendingOrder, extractPendingOrderAmounts, getManualPendingOrders } from '@/store/account/pendingOrders';
import { getEquityPositionManualQuantityForInstrument } from '@/store/account/positions';
import { getAccountTradingType } from '@/store/customer/customer';
import { createIntent } from '@/store/intents/createIntent';
import type { Trace } from '@/store/intents/evidence';
import type { Answered } from '@/store/intents/intentKinds';
import type { ReviewedOrder } from './orderMachine';

type SentOrder = Pick<ReviewedOrder, 'ticker' | 'direction' | 'quantity' | 'value' | 'currency' | 'targetPrice'> & {
  /** That its review showed. */
  total?: number;
  /** How much there was outside of pies. */
  held?: number;
};
/** Of an order that waits, or of a trade that was booked. Amounts are without sign. */
export type OrderTrace = { id: string } & (
  | { waiting: PendingOrder }
  | { waiting?: undefined; amount: number; quantity?: number; currency?: string }
);

/** `told`: what has become of it, for who has left. */
export type PlacedOrder = { orderId?: string; told: Answered };

/** How far the price may have moved since the review. */
export const TOLERANCE = 0.05;

const getHeld = (ticker: string) => getEquityPositionManualQuantityForInstrument(ticker) ?? 0;

export const describeOrder = ({ ticker, direction, quantity, value, currency, targetPrice, costs }: ReviewedOrder): SentOrder => ({
  ...{ ticker, direction, quantity, value, currency, targetPrice },
  total: costs?.total ?? value,
  held: getHeld(ticker),
});

type Trade = Extract<OrderTrace, { amount: number }> & { at?: number };

const readBookings = ({ ticker }: SentOrder, since: number) =>
  getAccountTradingType() === 'CRYPTO' ? findCoinBookings(ticker, since) : findBookings('orders', since, ticker);

function getTrades({ direction }: SentOrder, bookings: readonly Booking[]): Trade[] {
  const sign = direction === 'buy' ? -1 : 1;
  return bookings.flatMap(({ id, at, amount = 0, quantity, currency, status }) =>
    status === 'COMPLETED' && sign * amount > 0 ? [{ id, at, amount: Math.abs(amount), quantity, currency }] : [],
  );
}

function addUp(trades: readonly Trade[]): Pick<Trade, 'amount' | 'quantity'> {
  const add = (numbers: readonly number[], precision: number) =>
    round(
      numbers.reduce((sum, number) => sum + number, 0),
      precision,
    );
  const quantities = trades.flatMap((trade) => trade.quantity ?? []);
  return {
    amount: add(
      trades.map((trade) => trade.amount),
      2,
    ),
    quantity: quantities.length === trades.length ? add(quantities, 8) : undefined,
  };
}

const isNear = (amount: number, total: number): boolean => Math.abs(amount - total) <= TOLERANCE * total;

/** The history rounds quantities. */
const QUANTITY_STEP = 0.0001;
/** Of a value, what may be too little for the least part of a share. */
const REST = 0.001;

/** At any price an order by value costs that value, unless it buys whole shares only. */
const costsItsValue = ({ quantity, value = 0, total = 0 }: SentOrder): boolean =>
  quantity === undefined && Math.abs(value - total) <= getRest(total);
const getRest = (total: number) => Math.max(0.015, REST * total);

/** Whether it is just what was ordered: what a pie buys of the same instrument may come near it. */
function isAllOf(order: SentOrder, trade: Omit<Trade, 'id'>): boolean {
  const { quantity, total = 0, targetPrice } = order;
  if (quantity !== undefined && trade.quantity !== undefined) {
    if (Math.abs(trade.quantity - quantity) > QUANTITY_STEP) return false;
    // It may run at a far better price than it names.
    if (targetPrice !== undefined) return true;
  }
  return costsItsValue(order) ? Math.abs(trade.amount - total) <= getRest(total) : isNear(trade.amount, total);
}

/** Whether these may be what was ordered, at whatever price. */
function mayBeAllOf(order: SentOrder, trades: readonly Trade[]): boolean {
  const { quantity, total = 0, currency } = order;
  const sum = addUp(trades);
  if (quantity !== undefined && sum.quantity !== undefined) return Math.abs(sum.quantity - quantity) <= QUANTITY_STEP * trades.length;
  return !costsItsValue(order) || trades.some((trade) => trade.currency !== currency) || isNear(sum.amount, total);
}

/** An order may be filled in parts, and nobody looks through thousands of ways to put these together. */
const MOST_PARTS = 8;

/** Of all that was traded meanwhile: the rest is another order's. */
function findPossibleParts(order: SentOrder, trades: readonly Trade[]): readonly Trade[] {
  if (trades.length > MOST_PARTS) return trades;
  const sets = Array.from({ length: 2 ** trades.length }, (_, set) => trades.filter((_trade, index) => set & (2 ** index)));
  return [...new Set(sets.filter((set) => set.length > 0 && mayBeAllOf(order, set)).flat())];
}

const findWaiting = ({ ticker, direction }: SentOrder): OrderTrace[] =>
  getManualPendingOrders({ sorted: false, direction }).flatMap((waiting) =>
    waiting.code === ticker ? [{ id: waiting.orderId, waiting }] : [],
  );

/** Another device may wait with as many for another price. */
function isWaiting(order: PendingOrder, { quantity, value, targetPrice }: SentOrder): boolean {
  const price = ('limitPrice' in order ? order.limitPrice : undefined) ?? ('stopPrice' in order ? order.stopPrice : undefined);
  const { amount } = extractPendingOrderAmounts(order);
  return amount === (order.isValueOrder ? value : quantity) && (price == null || price === targetPrice);
}

/** An order may be filled in parts, and others may have traded the same meanwhile. */
function findOrder(sent: SentOrder, traces: readonly OrderTrace[]): OrderTrace | undefined {
  const { total } = sent;
  const waiting = traces.find(({ waiting: order }) => order && isWaiting(order, sent));
  if (waiting || !total) return waiting;
  const trades = traces.flatMap((trace) => (trace.waiting ? [] : [trace]));
  const sum = addUp(trades);
  return trades.find((trade) => isAllOf(sent, trade)) ?? (trades[0] && isAllOf(sent, sum) ? { ...trades[0], ...sum } : undefined);
}

function formatShares(quantity: number, instrument?: Instrument): string {
  const isCounted = instrument && extractInstrumentQuantityType(instrument);
  const unit = isCounted ? translate(getInstrumentUnitLocalizationKey(instrument, quantity)) : instrument?.shortName;
  return `${formatQuantity(getCurrentTranslationLanguageCode(), quantity)} ${unit ?? ''}`;
}

/** In the customer's words. */
function nameOrder({ ticker, direction, quantity, value = 0, currency }: SentOrder): string {
  const instrument = getInstrument(ticker);
  const amount = quantity === undefined ? formatMoney(value, currency) : formatShares(quantity, instrument);
  return translate(`sent-order.what.${direction}`, { name: instrument?.fullName ?? ticker, amount });
}

/** In which an order that waits is found again, with what is left of it. */
const WAITING = 'waiting';
const getLeft = (order: PendingOrder): number => {
  const { amount, filled } = extractPendingOrderAmounts(order);
  return round(amount - filled, 8);
};
const getWaitingId = (order: PendingOrder) => [WAITING, order.orderId, getLeft(order)].join('/');
/** Perhaps with more left of it. */
const wasWaiting = ({ orderId }: PendingOrder, earlierIds: readonly string[]) =>
  earlierIds.some((id) => id.startsWith(`${WAITING}/${orderId}/`));

/** How much earlier orders have traded since: nobody else's trade is just as much. One that was cancelled meanwhile may have traded less. */
function getTradedEarlier(earlierIds: readonly string[], waiting: readonly PendingOrder[]): number[] {
  const left = new Map(waiting.map((order) => [order.orderId, getLeft(order)]));
  return earlierIds.flatMap((id) => {
    const [kind, orderId = '', before] = id.split('/');
    const traded = kind === WAITING ? round(Number(before) - (left.get(orderId) ?? 0), 8) : 0;
    return traded > 0 ? traded : [];
  });
}

export const orders = createIntent<SentOrder, OrderTrace>({
  name: 'order',
  getSubject: ({ ticker, direction }) => `${ticker}/${direction}`,
  describe: nameOrder,
  async findTraces(order, { since, earlierIds }) {
    // What is filled between the two readings is found by the second.
    const summary = await getEndpointFromTradingType()?.execute({ body: [] }, { staleAfterMs: 0 });
    if (!summary?.ok || !summary.data || !('valueOrders' in summary.data)) return undefined;
    const { orders: byQuantity, valueOrders } = summary.data;
    if ([byQuantity, valueOrders].some(({ unreadable }) => unreadable?.includes(order.ticker))) return undefined;
    const waiting = findWaiting(order).flatMap((trace) => trace.waiting ?? []);
    const heldNow = getHeld(order.ticker);
    const bookings = await readBookings(order, since);
    if (!bookings) return undefined;

    const isNew = ({ id }: { id: string }) => !earlierIds.includes(id);
    const trades = getTrades(order, bookings).filter(isNew);
    const earlier = getTradedEarlier(earlierIds, waiting);
    const isOfEarlier = ({ amount, quantity }: Trade) => earlier.some((traded) => traded === amount || traded === quantity);
    // Each of them has traded all that it had left, in one go: then the others' trades are none of theirs.
    const hasEndedInPart = bookings.some((booking) => isNew(booking) && ends[booking.status]);
    const areTold = trades.filter(isOfEarlier).length === earlier.length && !hasEndedInPart;
    const others = trades.filter((trade) => !isOfEarlier(trade));
    const sum = addUp(others);
    const possible = hasEndedInPart ? others : findPossibleParts(order, others);
    const read = (trade: Trade): Trace<OrderTrace>['says'] => {
      if (earlier.length > 0 && !areTold) return 'perhaps';
      if (isOfEarlier(trade) || !possible.includes(trade)) return 'nothing';
      // A pie may buy or sell just as much.
      if (order.held === heldNow) return 'perhaps';
      return isAllOf(order, trade) || isAllOf(order, sum) ? 'done' : 'perhaps';
    };
    return [
      ...waiting.map((each): Trace<OrderTrace> => ({
        id: getWaitingId(each),
        says: isWaiting(each, order) && !wasWaiting(each, earlierIds) ? 'done' : 'nothing',
        found: { id: each.orderId, waiting: each },
        reason: translate('sent-order.waits'),
        at: each.created ? Number(readMoment(each.created)) : undefined,
      })),
      ...trades.map((trade): Trace<OrderTrace> => ({
        id: trade.id,
        says: read(trade),
        found: isAllOf(order, trade) ? trade : { ...trade, ...sum },
        at: trade.at,
      })),
    ];
  },
  readAnswer: ({ told }: PlacedOrder) => told,
  hasWaitingPage: true,
});

/** What the account shows of an order. */
export function getProgressOfTrace(trace: OrderTrace): AssetOrderProgress {
  const { waiting: order } = trace;
  if (!order) return { orderId: '', orderStatus: 'FILLED', filledQuantity: trace.quantity, filledValue: trace.amount };
  const { amount, filled } = extractPendingOrderAmounts(order);
  return {
    orderId: order.orderId,
    orderStatus: filled ? 'PARTIALLY_FILLED' : 'PLACED',
    filledQuantity: order.isValueOrder ? undefined : filled,
    progress: filled && amount ? filled / amount : undefined,
  };
}

/** One that has come since, by its id. */
export function findNewWaitingOrder(order: SentOrder, earlierIds: readonly string[]): string | undefined {
  const waiting = findWaiting(order).filter(({ id }) => !earlierIds.includes(id));
  return findOrder({ ...order, total: undefined }, waiting)?.id;
}

/** As an order's own messages call what its history says. */
const ends: Record<string, AssetOrderProgress['orderStatus'] | undefined> = {
  CANCELLED: 'CANCELLED',
  EXPIRED: 'CANCELLED',
  REJECTED: 'REJECTED',
};

/** What became of an order that no longer waits, and of which the service tells nothing more. */
export async function findEnd(order: SentOrder, since: number): Promise<AssetOrderProgress | undefined> {
  const bookings = await readBookings(order, since);
  if (!bookings) return undefined;
  const trades = getTrades(order, bookings);
  const fill = findOrder(order, trades);
  if (fill) return getProgressOfTrace(fill);
  const { total = 0 } = order;
  const { amount: filledValue, quantity: filledQuantity } = addUp(trades);
  // What was filled of it and what wasn't come to all of it: another order may have ended meanwhile.
  const isIt = ({ amount }: Booking) => amount === undefined || isNear(filledValue + Math.abs(amount), total);
  const end = bookings.find((booking) => ends[booking.status] && isIt(booking));
  const orderStatus = end && ends[end.status];
  return orderStatus && { orderId: '', orderStatus, filledQuantity, filledValue, progress: total ? filledValue / total : undefined };
}

/** Of an order that was accepted: it may have ended since, even before its answer came. */
export function describeOutcome({ currency }: SentOrder, end: AssetOrderProgress | undefined, isWaiting: boolean): Answered {
  if (end?.orderStatus === 'FILLED') return { state: 'done' };
  if (!end) return { state: 'done', reason: translate(isWaiting ? 'sent-order.waits' : 'payments.sent.begun') };
  // The account couldn't be read since: that may be the end of another one like it, and who tried again would have ordered twice.
  if (!end.filledValue) return isWaiting ? { state: 'done', reason: translate('payments.sent.begun') } : { state: 'not-done' };
  return { state: 'done', reason: translate('sent-order.in-part', { amount: formatMoney(end.filledValue, currency) }) };
}
