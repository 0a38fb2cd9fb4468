import type { AssetOrderProgress } from '@/core/schemas/orders';
import { positionsOpenCloseWsClient, pendingOrdersCreatedWsClient } from '@/core/socket/tradeEvents';
import { round } from '@/core/util/rounding';
import { Time, delay } from '@/core/util/time';
import { assetOrdersProgressWsClient } from '@/features/trading/orderProgressRoom';
import { getHeldBack, getInvestSummary, getPromised, getWallets } from './accountSummaries';
import { convert } from './currencies';
import { type Account, getCloseOnlyReason } from './customers';
import { type Fate, takeFate } from './fates';
import { tellOfInstrument, tellOfTrade } from './features/messages';
import { getListing } from './listings';
import { chargeForWorth, priceOrder } from './orderCosts';
import type { EndedOrder, PendingOrder } from './pendingOrders';
import { Refusal, type Service } from './service';

type Wanted = Pick<Service, 'customers' | 'ledger' | 'market' | 'pendingOrders' | 'endedOrders' | 'socket' | 'now' | 'fates'>;

/** What is answered to an order: a refusal, nothing though it was filled, or nothing since it never arrives. */
const answers: Record<string, 'refused' | 'silent' | 'lost'> = { ESKR_EQ: 'refused', FLNT_EQ: 'silent', IVRY_EQ: 'lost' };

/** The CFD of a company goes as its shares do. */
export const getOrderAnswer = (ticker: string) => answers[ticker] ?? answers[`${ticker}_EQ`];

const LATER = 3 * Time.SECOND;

/** What becomes of an order that was accepted: a part of it is filled at once, the rest ends later, or as soon as it runs. */
type Course = Pick<Fate, 'status' | 'part' | 'afterMs'>;

/** At the market. Any other instrument is filled at once. The README lists them. */
const courses: Record<string, Course> = {
  AMOP_EQ: { status: 'CANCELLED', afterMs: LATER },
  CDNC_EQ: { status: 'FILLED', part: 0.5, afterMs: LATER },
  DUNE_EQ: { status: 'FILLED', afterMs: LATER },
  GRNB_EQ: { status: 'REJECTED', part: 0.5, afterMs: LATER },
};
export const getCourse = (ticker: string): Course => courses[ticker] ?? { status: 'FILLED' };

let lastOrderId = 0;
/** Those whose course has begun. */
const underWay = new WeakSet<PendingOrder>();
/** Of those that wait for their price or their market. */
const laterCourses = new WeakMap<PendingOrder, Course>();

export type NewOrder = Omit<PendingOrder, 'id' | 'accountId' | 'createdAt'> & ({ quantity: number } | { value: number });

const getAmount = ({ quantity, value }: { quantity?: number; value?: number }) => quantity ?? value ?? 0;

/** By which an order is paid for: its own price, but a stop that is reached already runs at the market. */
export function getOrderPrice({ market }: Pick<Wanted, 'market'>, { ticker, limitPrice, stopPrice, ...amount }: NewOrder): number {
  const isSale = getAmount(amount) < 0;
  const current = market.getPrice(ticker)?.[isSale ? 'bid' : 'ask'] ?? 0;
  if (limitPrice || !stopPrice || !current) return limitPrice ?? stopPrice ?? current;
  return isSale ? Math.min(stopPrice, current) : Math.max(stopPrice, current);
}

/** Refuses what can't be ordered, and says why. */
export function checkOrder(service: Wanted, account: Account, order: NewOrder): void {
  const { ticker, quantity = 0, currency = account.currencyCode } = order;
  const listing = getListing(ticker);
  const refuse = (type: string, context: object = {}) => {
    throw new Refusal(400, { code: 'BusinessException', context: { ...context, type } });
  };
  if (!listing?.tradable || listing.suspension === 'suspended') return refuse('InstrumentDisabled');
  const precision = listing.quantityPrecision;
  if (round(quantity, precision) !== quantity && !isWholeHolding(service, account, ticker, -quantity)) {
    return refuse('QuantityPrecisionMismatch', { significantQuantityPrecision: precision });
  }
  const price = getOrderPrice(service, order);
  if (getAmount(order) <= 0) {
    const worth = priceOrder({ ticker, currency, price }, order).quantity;
    if (!getAmount(order) || worth > getSellable(service, account, ticker)) refuse('SellingEquityNotOwned');
    return;
  }
  if (listing.suspension === 'closeOnly') return refuse('CloseOnlyMode');
  const needed = priceOrder({ ticker, currency, price }, order).total;
  const free = getWallets(service, account)[currency]?.investPot ?? 0;
  if (needed > free) refuse('InsufficientFreeForStocksBuy', { depositAmount: round(needed - free, 2) });
}

/** Who may only close positions opens none with real money, whatever the account is for. */
export function isRestricted(service: Pick<Service, 'customers' | 'now'>, account: Account): boolean {
  const customer = service.customers.find(({ id }) => id === account.customerId);
  if (account.type !== 'LIVE' || !customer) return false;
  const isRetestLate = account.tradingType === 'CFD' && (customer.retestDeadline ?? Infinity) <= service.now();
  return isRetestLate || !!getCloseOnlyReason(service, customer);
}
export function refuseRestricted(service: Service, account: Account): void {
  if (isRestricted(service, account)) throw new Refusal(403, { code: 'CustomerCloseOnly' });
}

/** What no order to sell has been promised. */
export function getSellable(service: Wanted, account: Account, ticker: string): number {
  return getInvestSummary(service, account, [ticker]).open.items[0]?.sellableQuantity ?? 0;
}

/** What can't be sold of a holding: orders have been promised it, or it was given away a while ago. */
export function getLockedQuantities(service: Wanted, account: Account, ticker: string | null) {
  const orders = service.pendingOrders.filter((order) => order.accountId === account.id && order.ticker === ticker);
  const quantity = round(
    orders.reduce((sum, order) => sum + getPromised(service, account, order), 0),
    8,
  );
  const given = getHeldBack(service, account, ticker).map((entry) => ({
    reason: 'BONUS_SHARES' as const,
    quantity: entry.quantity ?? 0,
    lockedUntil: new Date(entry.sellableFrom ?? 0).toISOString(),
  }));
  return [...given, ...(quantity > 0 ? [{ reason: 'PENDING_ORDERS' as const, quantity }] : [])];
}

const isWholeHolding = (service: Wanted, account: Account, ticker: string, quantity: number) =>
  quantity > 0 && quantity === getSellable(service, account, ticker);

/** Takes an order as its ticker says, and gives what is still pending of it. */
export async function placeOrder(service: Wanted, account: Account, order: NewOrder): Promise<PendingOrder> {
  const pending = { ...order, id: `${account.id}-N${++lastOrderId}`, accountId: account.id, createdAt: service.now() } as PendingOrder;
  const answer = getOrderAnswer(order.ticker);
  if (answer === 'refused') throw new Refusal(409, { code: 'OrderRejected' });
  if (answer === 'lost') await delay(Time.DAY);
  checkOrder(service, account, order);
  service.pendingOrders.push(pending);
  tellOfWaiting(service, account, pending);
  if (order.timeValidity === 'DAY') {
    const left = getEndOfDay(service, order) - service.now();
    setTimeout(() => endUnasked(service, account, pending, 'EXPIRED'), left).unref?.();
  }
  const fate = takeFate(service, 'order');
  // Until its price comes, or its market opens.
  const isWaiting = order.type !== 'MARKET' || !isTraded(service, pending);
  if (isWaiting && !fate?.afterMs) {
    if (fate) laterCourses.set(pending, fate);
    tellProgress(service, account, pending, { orderStatus: 'PLACED' });
    return pending;
  }
  run(service, account, pending, fate ?? getCourse(order.ticker));
  if (answer === 'silent') await delay(Time.DAY);
  return pending;
}

function run(service: Wanted, account: Account, order: PendingOrder, { status, part, afterMs }: Course): void {
  underWay.add(order);
  if (part) fillOrder(service, account, order, part);
  else if (afterMs) tellProgress(service, account, order, { orderStatus: 'PLACED' });
  const end = () =>
    status === 'FILLED' ? fillOrder(service, account, order) : endUnasked(service, account, order, status as EndedOrder['status']);
  if (afterMs) setTimeout(end, afterMs);
  else end();
}

function endUnasked(service: Wanted, account: Account, order: PendingOrder, status: EndedOrder['status']): void {
  if (!endOrder(service, account, order, status)) return;
  const isInPart = status === 'REJECTED' && order.filledQuantity;
  const key = status === 'EXPIRED' ? 'pending-order-expired' : isInPart ? 'order-rejected-in-part' : 'pending-order-cancelled';
  tellOfInstrument(service, account, key, order.ticker);
}

/** Whether its market is open to it now. */
export function isTraded(
  { market, now }: Pick<Service, 'market' | 'now'>,
  { ticker, enabledExtendedMarketHours = false }: Pick<PendingOrder, 'ticker' | 'enabledExtendedMarketHours'>,
): boolean {
  const listing = getListing(ticker);
  return !!listing && market.schedules.getPhase(listing.exchangeId, now(), enabledExtendedMarketHours).type !== 'CLOSED';
}

/** When its market closes; while that is closed, after it has been open again. */
function getEndOfDay({ market, now }: Wanted, { ticker }: NewOrder): number {
  const getPhase = (time: number) => market.schedules.getPhase(getListing(ticker)!.exchangeId, time, false);
  const { type, end } = getPhase(now());
  return type === 'CLOSED' ? getPhase(end).end : end;
}

type Progress = Omit<AssetOrderProgress, 'orderId'>;

/** To whoever of the account follows its orders. */
function tellProgress({ socket }: Wanted, account: Account, { id }: PendingOrder, progress: Progress): void {
  for (const connection of socket.connections) {
    if (connection.session.account.id !== account.id || !connection.getJoined(assetOrdersProgressWsClient)) continue;
    connection.emit(assetOrdersProgressWsClient, 'order-progress', { orderId: id, ...progress });
  }
}

/** To every device of the customer: what waits for this instrument is no longer the same. */
export const tellOfWaiting = (
  { socket }: Pick<Wanted, 'socket'>,
  { customerId }: Account,
  { ticker }: Pick<PendingOrder, 'ticker'>,
): void => socket.emitToCustomer(customerId, pendingOrdersCreatedWsClient, 'po', { ticker });

/** Ends what is left of an order; says whether there was anything. */
export function endOrder(service: Wanted, account: Account, order: PendingOrder, status: EndedOrder['status']): boolean {
  const index = service.pendingOrders.indexOf(order);
  if (index < 0) return false;
  service.pendingOrders.splice(index, 1);
  service.endedOrders.push({ ...order, status, endedAt: service.now() });
  tellOfWaiting(service, account, order);
  const { filledQuantity = 0, quantity, filledValue = 0, value } = order;
  tellProgress(service, account, order, {
    orderStatus: status === 'EXPIRED' ? 'CANCELLED' : status,
    progress: value ? filledValue / value : quantity ? filledQuantity / quantity : 0,
    // Of an order by value each message tells of a part of its own.
    ...(quantity !== undefined && { filledQuantity: Math.abs(filledQuantity) }),
    filledValue: Math.abs(order.booked ?? 0),
  });
  return true;
}

/** For who has placed it. */
export function cancelOrder(service: Wanted, account: Account, id: string): void {
  const order = service.pendingOrders.find((pending) => pending.id === id && pending.accountId === account.id);
  if (!order || !endOrder(service, account, order, 'CANCELLED')) throw new Refusal(404, { code: 'OrderNotFound' });
}

/** Books an order, or that share of it: the one place where trades reach the ledger. Who follows the account is told by it. */
export function fillOrder(service: Wanted, account: Account, order: PendingOrder, share = 1): void {
  const { ledger, market, pendingOrders, socket } = service;
  const { ticker, value, quantity, filledQuantity = 0, filledValue = 0, filledWorth = 0, booked = 0 } = order;
  const index = pendingOrders.indexOf(order);
  const quote = market.getPrice(ticker);
  // Cancelled meanwhile.
  if (index < 0 || !quote) return;
  const { currency: own = 'GBP', quantityPrecision = 6 } = getListing(ticker) ?? {};
  const { currency = account.currencyCode } = order;
  const isSale = getAmount(order) < 0;
  const price = isSale ? quote.bid : quote.ask;
  const terms = { ticker, currency, price };
  const isLast = share === 1;

  const partValue = value === undefined ? undefined : isLast ? round(value - filledValue, 2) : round(value * share, 2);
  const partQuantity = quantity === undefined ? 0 : isLast ? quantity - filledQuantity : round(quantity * share, quantityPrecision);
  const parts = ledger.holdings(account.id).flatMap((holding) => holding.parts);
  const held = parts.find((own) => own.ticker === ticker && own.pieId === order.pieId)?.quantity ?? 0;
  const wanted = priceOrder(terms, partValue === undefined ? { quantity: round(partQuantity, 8) } : { value: partValue });
  // A price that has fallen since makes more shares of the same value than there are.
  const part = isSale && wanted.quantity > held ? priceOrder(terms, { quantity: -held }) : wanted;
  const worth = filledWorth + (partValue === undefined ? convert(part.quantity * price, own, currency) : part.sharesValue);
  const total = partValue === undefined ? round(chargeForWorth(terms, worth, isSale).total - booked, 2) : part.total;
  const signed = isSale ? -part.quantity : part.quantity;
  const wasHeld = parts.some((own) => own.ticker === ticker);

  Object.assign(order, {
    filledQuantity: round(filledQuantity + signed, 8),
    filledValue: round(filledValue + (partValue ?? 0), 2),
    filledWorth: worth,
    booked: round(booked + total, 2),
  });
  if (isLast) pendingOrders.splice(index, 1);
  ledger.write({
    accountId: account.id,
    at: service.now(),
    kind: isSale ? 'sell' : 'buy',
    currency,
    cents: round((isSale ? total : -total) * 100),
    ...(currency !== account.currencyCode && { cost: round(convert(isSale ? -total : total, currency, account.currencyCode), 2) }),
    ticker,
    quantity: signed,
    price,
    pieId: order.pieId,
    sellableFrom: order.sellableFrom,
  });
  tellProgress(service, account, order, {
    orderStatus: isLast ? 'FILLED' : 'PARTIALLY_FILLED',
    progress: isLast ? 1 : share,
    filledQuantity: value === undefined ? Math.abs(order.filledQuantity ?? 0) : part.quantity,
    // Of all parts so far, as the quantity is.
    price: value === undefined ? round(convert(worth, currency, own) / Math.abs(order.filledQuantity ?? 1), 6) : price,
    filledValue: Math.abs(order.booked ?? 0),
  });
  const holds = ledger.holdings(account.id).some((holding) => holding.ticker === ticker);
  const { customerId } = account;
  if (!wasHeld && holds) socket.emitToCustomer(customerId, positionsOpenCloseWsClient, 'opened-position', { ticker });
  if (wasHeld && !holds) socket.emitToCustomer(customerId, positionsOpenCloseWsClient, 'closed-position', { data: { ticker } });
}

/** Fills what waits for a price that has come, or for a market that has opened. */
export function followPrices(service: Service): void {
  const isReached = (order: PendingOrder, bid: number, ask: number): boolean => {
    const { limitPrice, stopPrice } = order;
    const isSale = getAmount(order) < 0;
    if (order.type === 'STOP_LIMIT' && (isSale ? bid <= (stopPrice ?? 0) : ask >= (stopPrice ?? Infinity))) order.type = 'LIMIT';
    if (order.type === 'LIMIT') return isSale ? bid >= (limitPrice ?? Infinity) : ask <= (limitPrice ?? 0);
    if (order.type === 'STOP') return isSale ? bid <= (stopPrice ?? 0) : ask >= (stopPrice ?? Infinity);
    return order.type === 'MARKET';
  };
  service.market.onPrice(({ ticker, bid, ask }) => {
    const waiting = service.pendingOrders.filter((order) => order.ticker === ticker && !underWay.has(order) && isTraded(service, order));
    for (const order of waiting.filter((pending) => isReached(pending, bid, ask))) {
      const account = service.customers.flatMap(({ accounts }) => accounts).find(({ id }) => id === order.accountId);
      if (!account || account.tradingType === 'CFD') continue;
      if (getAmount(order) > 0 && isRestricted(service, account)) {
        endUnasked(service, account, order, 'REJECTED');
        continue;
      }
      run(service, account, order, laterCourses.get(order) ?? { status: 'FILLED' });
      if (order.filledQuantity) tellOfTrade(service, account);
    }
  });
}
