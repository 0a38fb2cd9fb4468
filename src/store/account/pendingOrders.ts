import type { AccountSummary } from '@/core/schemas/accountSummaries';
import type {
  CryptoQuantityPendingOrder,
  CryptoValuePendingOrder,
  EquityQuantityPendingOrder,
  EquityValuePendingOrder,
  IfThenPendingOrder,
  LimitStopPendingOrder,
} from '@/core/schemas/pendingOrders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { uniq } from '@/core/util/collections';
import { createAccountStore, createReader } from '@/core/util/stores';
import { type Records, createListSelector, getOfTicker, sortNewestFirst, updateRecords } from './tradingRecords';

export type CfdPendingOrder = LimitStopPendingOrder | IfThenPendingOrder;
export type EquityPendingOrder = EquityQuantityPendingOrder | EquityValuePendingOrder;
export type CryptoPendingOrder = CryptoQuantityPendingOrder | CryptoValuePendingOrder;
export type AssetPendingOrder = EquityPendingOrder | CryptoPendingOrder;
export type PendingOrder = CfdPendingOrder | AssetPendingOrder;

type Orders = Records<PendingOrder>;
/** Newest first, or as the service lists them; of one direction when it is given. */
type Selection = { sorted: boolean; direction?: TradingDirection };

/** The current account's pending orders. */
export const usePendingOrdersStore = createAccountStore<{ pendingOrdersById: Orders }>(() => ({ pendingOrdersById: new Map() }));

/** With tickers, only the orders of these instruments are brought in line. */
export function setPendingOrders(orders: readonly PendingOrder[], tickers?: readonly string[], unreadable?: readonly string[]): void {
  const { pendingOrdersById } = usePendingOrdersStore.getState();
  const next = updateRecords(pendingOrdersById, orders, ({ orderId }) => orderId, tickers, unreadable);
  if (next !== pendingOrdersById) usePendingOrdersStore.setState({ pendingOrdersById: next });
}

/** An account that isn't ready to trade has a summary of its cash alone, and no orders. */
export function setPendingOrdersFromAccountResponse(summary: AccountSummary | { category?: undefined }, tickers?: readonly string[]): void {
  const lists =
    summary.category === 'cfd' ? [summary.ifThen, summary.limitStop] : summary.category ? [summary.orders, summary.valueOrders] : [];
  setPendingOrders(
    lists.flatMap(({ items }): PendingOrder[] => items),
    tickers,
    lists.flatMap(({ unreadable = [] }) => unreadable),
  );
}

// What an order says

export const isEquityPendingOrder = (order: PendingOrder): order is EquityPendingOrder =>
  order.category === 'equity-by-quantity' || order.category === 'equity-by-value';
export const isCryptoPendingOrder = (order: PendingOrder): order is CryptoPendingOrder =>
  order.category === 'crypto-by-quantity' || order.category === 'crypto-by-value';
export const isAssetPendingOrder = (order: PendingOrder): order is AssetPendingOrder =>
  isEquityPendingOrder(order) || isCryptoPendingOrder(order);
export const isCfdPendingOrder = (order: PendingOrder): order is CfdPendingOrder => !isAssetPendingOrder(order);

/** The sign of its amount. */
export const extractPendingOrderDirection = (order: PendingOrder): TradingDirection =>
  ((order.isValueOrder ? order.value : order.quantity) ?? 0) < 0 ? 'sell' : 'buy';

/** How orders of pies are signed, where others name the customer's client. */
const PIES_FRONTEND = 'AUTOINVEST';
export const extractIsPieEquityPendingOrder = (order: PendingOrder): boolean =>
  isEquityPendingOrder(order) && order.frontend === PIES_FRONTEND;

export const extractIsFreeAssetPendingOrder = (order: AssetPendingOrder): boolean => order.free;

export function extractAssetPendingOrderOrigin(order: AssetPendingOrder): 'user-created' | 'pie' | 'promo' {
  if (extractIsPieEquityPendingOrder(order)) return 'pie';
  return extractIsFreeAssetPendingOrder(order) ? 'promo' : 'user-created';
}

/** How much was ordered and how much of that is done, in shares or money, without sign. */
export const extractPendingOrderAmounts = (order: PendingOrder): { amount: number; filled: number } => ({
  amount: Math.abs((order.isValueOrder ? order.value : order.quantity) ?? 0),
  filled: Math.abs('filledValue' in order ? order.filledValue : 'filledQuantity' in order ? order.filledQuantity : 0),
});

/** Without its sign, which is the direction. Nothing for an order by value. */
export const extractAssetPendingOrderQuantity = (order: AssetPendingOrder): number | undefined =>
  order.isValueOrder ? undefined : Math.abs(order.quantity);

/** It can't be cancelled at the moment. */
export const extractIsAssetPendingOrderBeingProcessed = (order: AssetPendingOrder, isCancelling: boolean): boolean =>
  isCancelling || order.status === 'UNCONFIRMED';

export type TradingSessionType = 'REGULAR' | 'REGULAR_EXTENDED' | 'REGULAR_EXTENDED_OVERNIGHT';
/** The sessions in which it may execute: all that its instrument has, or the regular one alone. */
export const extractPendingOrderTradingSessionType = (
  order: EquityPendingOrder | undefined,
  instrument: { enabledTradingSessions?: TradingSessionType } | undefined,
): TradingSessionType | undefined => (order?.enabledExtendedMarketHours ? instrument?.enabledTradingSessions : order && 'REGULAR');

// Lists

const selectPendingOrders = createListSelector((orders: Orders, sorted: boolean, direction?: TradingDirection) => {
  const all = [...orders.values()];
  const selected = direction ? all.filter((order) => extractPendingOrderDirection(order) === direction) : all;
  return sorted ? sortNewestFirst(selected) : selected;
});
const selectManualPendingOrders = createListSelector((orders: Orders, sorted: boolean, direction?: TradingDirection) =>
  selectPendingOrders(orders, sorted, direction).filter((order) => !extractIsPieEquityPendingOrder(order)),
);
const selectTickers = createListSelector((orders: Orders) => uniq([...orders.values()].map(({ code }) => code)));
const selectForInstrument = createListSelector((orders: Orders, sorted: boolean, direction: TradingDirection | undefined, ticker: string) =>
  getOfTicker(selectPendingOrders(orders, sorted, direction), ticker),
);

const readState = createReader(usePendingOrdersStore);
const read = <Args extends unknown[], Value>(select: (orders: Orders, ...args: Args) => Value) =>
  readState(({ pendingOrdersById }, ...args: Args) => select(pendingOrdersById, ...args));

export const [getPendingOrders, usePendingOrders] = read((orders, { sorted, direction }: Selection) =>
  selectPendingOrders(orders, sorted, direction),
);
export const [getPendingOrdersTickers] = read((orders) => selectTickers(orders));
export const [, useHasPendingOrders] = read((orders) => selectPendingOrders(orders, false).length > 0);

export const [getManualPendingOrders, useManualPendingOrders] = read((orders, { sorted, direction }: Selection) =>
  selectManualPendingOrders(orders, sorted, direction),
);
/** @public */
export const [, useManualPendingOrdersCount] = read((orders) => selectManualPendingOrders(orders, false).length);
export const [, useHasManualPendingOrders] = read((orders) => selectManualPendingOrders(orders, false).length > 0);

export const [getPendingOrdersForInstrument, usePendingOrdersForInstrument] = read(
  (orders, ticker: string, { sorted, direction }: Selection) => selectForInstrument(orders, sorted, direction, ticker),
);
export const [, usePendingOrdersCountForInstrument] = read(
  (orders, ticker: string) => selectForInstrument(orders, false, undefined, ticker).length,
);
export const [, useHasPendingOrdersForInstrument] = read(
  (orders, ticker: string) => selectForInstrument(orders, false, undefined, ticker).length > 0,
);

// One order, when it is of that kind

const readOrder = <Order extends PendingOrder>(isOfKind: (order: PendingOrder) => order is Order) =>
  read((orders, orderId: string | undefined): Order | undefined => {
    const order = orders.get(orderId ?? '');
    return order && isOfKind(order) ? order : undefined;
  });

export const [, usePendingOrder] = readOrder((order): order is PendingOrder => !!order);
/** @public */
export const [, useAssetPendingOrder] = readOrder(isAssetPendingOrder);
export const [getCfdPendingOrder, useCfdPendingOrder] = readOrder(isCfdPendingOrder);
/** @public */
export const [, useCryptoPendingOrder] = readOrder(isCryptoPendingOrder);
/** @public */
export const [, useEquityPendingOrder] = readOrder(isEquityPendingOrder);
