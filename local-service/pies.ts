import type { z } from 'zod';
import type { PieAction, PieAutoInvestRecurringPayment, PieDistributionType, PieSchema } from '@/core/schemas/pies';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { uniq } from '@/core/util/collections';
import { ceil, round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { divide } from '@/features/pie-creation/targetShares';
import { bucketActionsWsClient, pieActionOrdersWsClient } from '@/features/pies/pieActionEndpoints';
import type { PieActionOrder, PieOrderRequest } from '@/features/pies/pieSchemas';
import { getInstrumentCurrency, getShownPrice } from './accountSummaries';
import { convert } from './currencies';
import type { Account } from './customers';
import { type Fate, takeFate } from './fates';
import { getListing } from './listings';
import { priceOrder } from './orderCosts';
import { fillOrder, getCourse, getOrderAnswer, isRestricted, isTraded } from './orders';
import { Refusal, type Service } from './service';

type PieRecord = z.input<typeof PieSchema>;

type Targets = Record<string, number>;

export type StoredPie = {
  id: number;
  accountId: number;
  settings: Omit<PieRecord['settings'], 'recurringPayment'>;
  /** Targets in ten-thousandths, in the customer's order. Who isn't among them was removed, though its shares may still be held. */
  targets: Targets;
  /** What the customer has made of them, the oldest first. */
  edits?: { at: number; before: Targets; after: Targets; isUpdate: boolean }[];
  /** What the pie that it follows is made of now. */
  readOriginal?: () => Record<string, number> | undefined;
  plan?: PiePlan;
  institutionalPieId?: number;
  action?: RunningAction;
};

/** See piePlans.ts. */
type PiePlan = {
  show: () => PieAutoInvestRecurringPayment;
  change: (terms: { amount: number } & RecurringInterval) => void;
  pause: () => void;
  resume: () => void;
  begin: (methodId: string) => void;
  stop: () => void;
};

type RunningAction = {
  record: PieAction;
  orders: PieActionOrder[];
  /** What leaves the pie in the end: so much and what sales bring, or all of its cash. */
  paysOut?: number | 'everything';
  timer?: NodeJS.Timeout;
};

export const MIN_INSTRUMENT_BUY = 1;
export const MAX_INSTRUMENTS = 50;
/** Who takes out more than that share of what is held takes all of it. */
export const SELL_ALL_THRESHOLD = 0.95;
/** An action takes about so long, however many orders it has. */
const ACTION_LENGTH = 3 * Time.SECOND;

export const sum = (amounts: readonly number[]): number =>
  round(
    amounts.reduce((total, amount) => total + amount, 0),
    2,
  );

export const refuse = (type: string, context: object = {}, status = 400) =>
  new Refusal(status, { code: 'BusinessException', context: { ...context, type } });

/** The account's currency is its pies'. */
export function findPie({ pies }: Pick<Service, 'pies'>, account: Account, id: string | number): StoredPie {
  const pie = pies.find((candidate) => candidate.id === Number(id) && candidate.accountId === account.id);
  if (!pie) throw new Refusal(404, { code: 'PieNotFound' });
  return pie;
}

/** In percent. What moves more has brought more: up to 14 % a year. */
export const getAnnualReturn = (ticker: string): number => round(2 + Math.min(12, (getListing(ticker)?.volatility ?? 0) * 400), 2);

type Slice = PieRecord['instruments'][number];

function getSlices({ ledger, market }: Service, account: Account, { id, targets }: StoredPie): Slice[] {
  const parts = ledger.holdings(account.id).flatMap((holding) => holding.parts.filter(({ pieId }) => pieId === id));
  const held = new Map(parts.map((part) => [part.ticker, part]));
  const slices = uniq([...Object.keys(targets), ...held.keys()]).map((ticker) => {
    const { quantity = 0, cost = 0 } = held.get(ticker) ?? {};
    const worth = convert(
      quantity * (getShownPrice(market, account, ticker)?.bid ?? 0),
      getInstrumentCurrency(ticker),
      account.currencyCode,
    );
    const [priceAvgValue, priceAvgInvestedValue] = [round(worth, 2), round(cost, 2)];
    return { ticker, quantity, priceAvgValue, priceAvgInvestedValue, priceAvgResult: round(priceAvgValue - priceAvgInvestedValue, 2) };
  });
  const value = sum(slices.map(({ priceAvgValue }) => priceAvgValue));
  return slices.map(({ ticker, quantity, ...result }) => ({
    ticker,
    expectedShare: (targets[ticker] ?? 0) / 10_000,
    currentShare: value > 0 ? round(result.priceAvgValue / value, 4) : 0,
    ownedQuantity: quantity,
    result,
    issues: getPieIssues(ticker),
  }));
}

export function getPieIssues(ticker: string): Slice['issues'] {
  const listing = getListing(ticker);
  if (!listing || (!listing.tradable && !listing.ipoTime)) return [{ name: 'NOT_TRADABLE', severity: 'IRREVERSIBLE' }];
  if (listing.suspension === 'suspended') return [{ name: 'SUSPENDED', severity: 'REVERSIBLE' }];
  if (listing.suspension === 'closeOnly') return [{ name: 'VIEW_ONLY', severity: 'REVERSIBLE' }];
  return [];
}

export const isRunning = ({ action }: StoredPie): boolean => !!action && action.record.progress < 1;

function getBalanceState(pie: StoredPie, slices: readonly Slice[]): PieRecord['balanceState'] {
  if (slices.every(({ ownedQuantity }) => ownedQuantity === 0)) return { status: 'NO_INVESTMENT', canRebalance: false };
  if (isRunning(pie)) return { status: 'ONGOING_ACTION', canRebalance: false };
  // Only what a rebalance could change: beside a slice that can't be traded the others are weighed among themselves.
  const tradable = slices.filter(({ ticker, expectedShare }) => expectedShare === 0 || isBuyable(ticker));
  const add = (name: 'currentShare' | 'expectedShare') => tradable.reduce((total, slice) => total + slice[name], 0) || 1;
  const [current, expected] = [add('currentShare'), add('expectedShare')];
  const drift = tradable.reduce((total, slice) => total + Math.abs(slice.currentShare / current - slice.expectedShare / expected), 0) / 2;
  const status = drift < 0.005 ? 'PERFECTLY_BALANCED' : drift < 0.03 ? 'BALANCED' : drift < 0.1 ? 'SLIGHTLY_UNBALANCED' : 'VERY_UNBALANCED';
  return { status, canRebalance: status !== 'PERFECTLY_BALANCED' };
}

/** Its figures are the sums of its slices'. */
export function showPie(service: Service, account: Account, pie: StoredPie): PieRecord {
  const { id, settings, institutionalPieId, action, plan } = pie;
  const slices = getSlices(service, account, pie);
  const total = (name: keyof Slice['result']) => sum(slices.map(({ result }) => result[name]));
  const [priceAvgValue, priceAvgInvestedValue] = [total('priceAvgValue'), total('priceAvgInvestedValue')];
  const priceAvgResult = round(priceAvgValue - priceAvgInvestedValue, 2);
  const cash = service.ledger.pieCash(account.id, id);
  const dividends = service.ledger.entries(account.id).filter((entry) => entry.kind === 'dividend' && entry.pieId === id);
  const gained = sum(dividends.map(({ cents }) => Math.max(0, cents / 100)));
  const inCash = sum(dividends.map(({ cents }) => Math.max(0, -cents / 100)));
  return {
    id,
    institutionalPieId,
    settings: { ...settings, recurringPayment: plan?.show() },
    instruments: slices,
    result: {
      priceAvgInvestedValue,
      priceAvgValue,
      priceAvgResult,
      priceAvgResultCoef: priceAvgInvestedValue > 0 ? round(priceAvgResult / priceAvgInvestedValue, 4) : 0,
      cash,
    },
    progress: settings.goal ? round((cash + priceAvgValue) / settings.goal, 4) : null,
    action: action?.record ?? null,
    balanceState: getBalanceState(pie, slices),
    dividendDetails: { gained, inCash, reinvested: round(gained - inCash, 2) },
  };
}

// Previews

type Weighed = { ticker: string; weight: number };

/** To the penny, and to nobody less than an order is worth: what is too little goes to the others. */
function spread(amount: number, weighed: readonly Weighed[]): { ticker: string; change: number }[] {
  const slices = weighed.filter(({ weight }) => weight > 0);
  if (slices.length === 0 || amount < MIN_INSTRUMENT_BUY) return [];
  const cents = divide(
    round(amount * 100),
    slices.map(({ weight }) => weight),
  );
  const least = Math.min(...cents);
  if (least < MIN_INSTRUMENT_BUY * 100) return spread(amount, slices.toSpliced(cents.indexOf(least), 1));
  return slices.map(({ ticker }, index) => ({ ticker, change: cents[index]! / 100 }));
}

const isBuyable = (ticker: string): boolean => getPieIssues(ticker).length === 0;

export function previewBuys(slices: readonly { ticker: string; expectedShare: number }[], amount: number) {
  return spread(
    amount,
    slices.filter(({ ticker }) => isBuyable(ticker)).map(({ ticker, expectedShare }) => ({ ticker, weight: expectedShare })),
  );
}

export function previewInvest(service: Service, account: Account, pie: StoredPie, amount: number, distribution: PieDistributionType) {
  const slices = getSlices(service, account, pie);
  const usedBucketCash = Math.min(service.ledger.pieCash(account.id, pie.id), amount);
  if (distribution !== 'SELF_BALANCING') return { usedBucketCash, buys: previewBuys(slices, amount) };
  const value = sum(slices.map(({ result }) => result.priceAvgValue)) + amount;
  const lacking = slices.map(({ ticker, expectedShare, result }) => ({
    ticker,
    weight: isBuyable(ticker) ? Math.max(0, expectedShare * value - result.priceAvgValue) : 0,
  }));
  return { usedBucketCash, buys: spread(amount, lacking) };
}

export function previewWithdraw(service: Service, account: Account, pie: StoredPie, amount: number, distribution: PieDistributionType) {
  const slices = getSlices(service, account, pie).filter(({ ownedQuantity }) => ownedQuantity > 0);
  const value = sum(slices.map(({ result }) => result.priceAvgValue));
  const cash = service.ledger.pieCash(account.id, pie.id);
  if (amount < 1) throw refuse('MinDrawValueExceeded', { amount: 1 });
  // Prices have moved since the amount was chosen.
  if (amount > (value + cash) * 1.02 + 0.01) throw refuse('MaxDrawValueExceeded', { amount: round(value + cash, 2) });
  const usedBucketCash = Math.min(cash, amount);
  const needed = round(amount - usedBucketCash, 2);
  if (needed > 0 && needed >= SELL_ALL_THRESHOLD * value) {
    return { usedBucketCash, sells: slices.map(({ ticker, result }) => ({ ticker, change: result.priceAvgValue, allShares: true })) };
  }
  const left = value - needed;
  const weigh = ({ expectedShare, result }: Slice) =>
    distribution === 'SELF_BALANCING' ? Math.max(0, result.priceAvgValue - expectedShare * left) : result.priceAvgValue;
  const weighed = slices.map((slice) => ({ ticker: slice.ticker, weight: weigh(slice) }));
  const largest = weighed.toSorted((a, b) => b.weight - a.weight)[0];
  // Too little for any order is shown as such, and not left out.
  const isTooLittle = needed > 0 && needed < MIN_INSTRUMENT_BUY && largest;
  const sells = isTooLittle ? [{ ticker: largest.ticker, change: needed }] : spread(needed, weighed);
  return { usedBucketCash, sells: sells.map((order) => ({ ...order, allShares: false })) };
}

/**
 * Brings each slice back to its target, or as near as it gets beside those that can't be bought now: they keep what they hold. What the
 * sales cost is bought the less for.
 */
export function previewRebalance(service: Service, account: Account, pie: StoredPie) {
  const slices = getSlices(service, account, pie).filter(({ ticker, expectedShare }) => expectedShare === 0 || isBuyable(ticker));
  const targets = slices.reduce((total, { expectedShare }) => total + expectedShare, 0);
  const value = targets > 0 ? sum(slices.map(({ result }) => result.priceAvgValue)) / targets : 0;
  const moves = slices.map(({ ticker, expectedShare, result }) => ({
    ticker,
    change: round(expectedShare * value - result.priceAvgValue, 2),
    allShares: expectedShare === 0,
  }));
  const sells = moves
    .filter(({ change, allShares }) => change <= -MIN_INSTRUMENT_BUY || (allShares && change < 0))
    .map((order) => ({ ...order, change: -order.change }));
  const proceeds = sum(sells.map(({ ticker, change }) => price(service, account, ticker, { value: -change }).total));
  const lacking = moves.map(({ ticker, change }) => ({ ticker, weight: Math.max(0, change) }));
  return { sells, buys: spread(proceeds, lacking).map((order) => ({ ...order, allShares: false })) };
}

/** What such an order costs or brings now: the formula by which it is booked. */
export function price({ market }: Service, account: Account, ticker: string, amount: { value?: number; quantity?: number }) {
  const isSale = (amount.value ?? amount.quantity ?? 0) < 0;
  const quote = market.getPrice(ticker);
  return priceOrder({ ticker, currency: account.currencyCode, price: quote?.[isSale ? 'bid' : 'ask'] ?? 0 }, amount);
}

/** Above those of all accounts: histories find a pie by its id alone. Pies that an account starts with stay far below. */
export const createPieId = ({ pies, deletedPies }: Service): number =>
  Math.max(1_000_000, ...[...pies, ...deletedPies].map(({ id }) => id)) + 1;

// Actions

/** Between the account's own cash and that of the pie. */
export function movePieCash({ ledger, now }: Service, account: Account, pieId: number, amount: number, isPlanned?: boolean): void {
  const cents = round(amount * 100);
  if (cents === 0) return;
  const entry = { accountId: account.id, at: now(), kind: 'pie', currency: account.currencyCode } as const;
  ledger.write({ ...entry, cents: -cents });
  ledger.write({ ...entry, cents, pieId, isPlanned });
}

let lastId = 0;
const createId = () => ++lastId;

type Wanted = { type: PieAction['type']; orders: readonly (PieOrderRequest & { isSale: boolean })[]; paysOut?: RunningAction['paysOut'] };

export function ensureIsFree(pie: StoredPie): void {
  if (isRunning(pie)) throw refuse('PendingActionAlreadyPresent', {}, 409);
}

/** Sends the orders one after another, sales first. Its pie takes nothing else until they are done. */
export function startAction(service: Service, account: Account, pie: StoredPie, { type, orders, paysOut }: Wanted): PieAction {
  ensureIsFree(pie);
  const record: PieAction = { id: createId(), type, status: 'PENDING', progress: 0 };
  const toOrder = ({ ticker, change, allShares, isSale }: Wanted['orders'][number]): PieActionOrder => ({
    id: createId(),
    ticker,
    status: 'WAITING',
    isCancellable: true,
    isCancelling: false,
    value: isSale ? -change : change,
    allShares,
  });
  const sorted = orders.toSorted((a, b) => Number(b.isSale) - Number(a.isSale));
  pie.action = { record, orders: sorted.map(toOrder), paysOut };
  continueAction(service, account, pie, pie.action);
  return pie.action.record;
}

function continueAction(service: Service, account: Account, pie: StoredPie, action: RunningAction): void {
  const { orders } = action;
  const isOver = orders.every(isFinished);
  if (isOver) {
    payOut(service, account, pie, action);
    action.record = { ...action.record, status: 'DONE', progress: 1 };
  } else {
    const done = orders.filter(isFinished).length;
    action.record = { ...action.record, status: done > 0 ? 'EXECUTING' : 'PENDING', progress: round(done / orders.length, 4) };
    const pace = Math.min(700, Math.max(50, ACTION_LENGTH / orders.length));
    const next = findNext(service, orders);
    action.timer = setTimeout(
      () => {
        if (next) execute(service, account, pie, action, next);
        continueAction(service, account, pie, action);
      },
      next ? pace : Time.MINUTE,
    );
  }
  tellAction(service, account, pie);
}

/** Whose market is open. Sales come first: what they bring pays for the rest. */
function findNext(service: Service, orders: readonly PieActionOrder[]): PieActionOrder | undefined {
  const left = orders.filter((order) => !isFinished(order));
  const sales = left.filter(({ value }) => value < 0);
  return (sales.length > 0 ? sales : left).find(({ ticker }) => isTraded(service, { ticker }));
}

function payOut(service: Service, account: Account, pie: StoredPie, action: RunningAction): void {
  const { paysOut = 0 } = action;
  movePieCash(service, account, pie.id, -(paysOut === 'everything' ? service.ledger.pieCash(account.id, pie.id) : paysOut));
  action.paysOut = undefined;
}

export const isFinished = ({ status }: PieActionOrder): boolean =>
  status !== 'WAITING' && status !== 'PENDING' && status !== 'PARTIALLY_FILLED';

/** How an order that has begun ends, and when. */
const courses = new WeakMap<PieActionOrder, Pick<Fate, 'status' | 'part'> & { endsAt: number }>();

function beginCourse(service: Service, order: PieActionOrder) {
  const fate = takeFate(service, 'pie-order');
  const { status, part } = fate ?? (getOrderAnswer(order.ticker) === 'refused' ? { status: 'REJECTED' } : getCourse(order.ticker));
  const course = { status, part: order.allShares ? undefined : part, endsAt: service.now() + (fate?.afterMs ?? 0) };
  courses.set(order, course);
  return course;
}

/** Fills it, a part of it or the rest, as far as it can be. */
function fill(service: Service, account: Account, pie: StoredPie, action: RunningAction, order: PieActionOrder, wanted: number): boolean {
  const { ticker, allShares } = order;
  const { ledger, pendingOrders, now } = service;
  const before = ledger.pieCash(account.id, pie.id);
  const held = ledger
    .holdings(account.id)
    .flatMap(({ parts }) => parts)
    .find((part) => part.pieId === pie.id && part.ticker === ticker);
  // A sale brings what prices allow by then.
  const value = wanted > 0 ? Math.min(wanted, before) : wanted;
  // What a plan has collected meanwhile waits in the pie.
  if (wanted > 0 ? value <= 0 || !isBuyable(ticker) || isRestricted(service, account) : !held) return false;
  // A price that has fallen since makes more shares of the same value than there are.
  const isWhole = allShares || (value < 0 && price(service, account, ticker, { value }).quantity >= held!.quantity);
  const amount = isWhole ? { quantity: -held!.quantity } : { value };
  const own = { id: `P${order.id}`, accountId: account.id, createdAt: now(), pieId: pie.id };
  const pending = { ...amount, ...own, ticker, type: 'MARKET' } as const;
  pendingOrders.push(pending);
  fillOrder(service, account, pending);
  if (typeof action.paysOut === 'number') action.paysOut = round(action.paysOut + ledger.pieCash(account.id, pie.id) - before, 2);
  return true;
}

/** As orders by hand, by what becomes of them with each ticker. */
function execute(service: Service, account: Account, pie: StoredPie, action: RunningAction, order: PieActionOrder): void {
  const { id, ticker, value } = order;
  const isNew = !courses.has(order);
  const { status, part = 0, endsAt } = courses.get(order) ?? beginCourse(service, order);
  const filledValue = round(value * part, 2);
  if (isNew && part) {
    order.status = fill(service, account, pie, action, order, filledValue) ? 'PARTIALLY_FILLED' : 'REJECTED';
  } else if (service.now() < endsAt) {
    if (isNew) order.status = 'PENDING';
  } else {
    const isDone = status !== 'FILLED' || fill(service, account, pie, action, order, round(value - filledValue, 2));
    order.status = isDone ? (status as PieActionOrder['status']) : 'REJECTED';
  }
  order.isCancellable = order.status === 'PENDING';
  if (isFinished(order) && order.status !== 'FILLED') {
    const times = { createdAt: service.now(), endedAt: service.now() };
    service.endedOrders.push({
      ...{ id: `P${id}`, accountId: account.id, ticker, value, filledValue, type: 'MARKET', pieId: pie.id, ...times },
      status: order.status === 'CANCELLED' ? 'CANCELLED' : 'REJECTED',
    });
  }
  tellOrders(service, account, pie, [order]);
}

function tellOrders({ socket }: Service, account: Account, { action }: StoredPie, orders: PieActionOrder[]): void {
  for (const connection of socket.connections) {
    if (connection.session.account.id !== account.id || !connection.getJoined(pieActionOrdersWsClient)?.has(String(action?.record.id)))
      continue;
    connection.emit(pieActionOrdersWsClient, 'pies-action-orders', orders);
  }
}

function tellAction(service: Service, account: Account, pie: StoredPie): void {
  const { action = null, balanceState } = showPie(service, account, pie);
  for (const connection of service.socket.connections) {
    if (connection.session.account.id !== account.id) continue;
    connection.emit(bucketActionsWsClient, 'bucket-actions', { pieId: pie.id, action, balanceState });
  }
}

/** What has been bought or sold stays so; what was meant for the rest waits in the pie. */
export function cancelAction(service: Service, account: Account, pie: StoredPie): void {
  const { action } = pie;
  if (!action) return;
  clearTimeout(action.timer);
  const waiting = action.orders.filter((order) => !isFinished(order));
  for (const order of waiting) Object.assign(order, { status: 'CANCELLED', isCancellable: false });
  tellOrders(service, account, pie, waiting);
  if (action.paysOut !== 'everything') payOut(service, account, pie, action);
  pie.action = undefined;
  tellAction(service, account, pie);
}

export function cancelActionOrder(service: Service, account: Account, pie: StoredPie, orderId: number) {
  const { action } = pie;
  const order = action?.orders.find(({ id }) => id === orderId);
  if (!action || !order) throw new Refusal(404, { code: 'OrderNotFound' });
  if (!order.isCancellable) throw refuse('OrderAlreadyFinished', { order }, 409);
  Object.assign(order, { status: 'CANCELLED', isCancellable: false });
  tellOrders(service, account, pie, [order]);
  // It may have been the last that waited.
  clearTimeout(action.timer);
  continueAction(service, account, pie, action);
  return { action: action.record, order };
}

/** The least that a pie takes, so that its smallest slice still gets an order. */
export const getMinInvestment = (smallestShare: number): number => ceil(MIN_INSTRUMENT_BUY / smallestShare, 2);
