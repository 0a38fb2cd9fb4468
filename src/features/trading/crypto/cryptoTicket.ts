import {
  type CryptoCreateQuantityOrderPayloadSchema,
  type CryptoCreateValueOrderPayloadSchema,
  type CryptoInstrumentSettings,
  type CryptoOrderSuggestedAmount,
  EquityMarketOrderTimeValidity,
} from '@/core/schemas/orders';
import type { EquityOrderTimeValidity } from '@/core/schemas/pendingOrders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { floor } from '@/core/util/rounding';
import { getTradingDirectionFromNumber, getTradingDirectionalValue } from '@/core/util/tradingDirection';
import type { CryptoOrderLimitsRequest, CryptoValueOrderLimits } from '../cryptoOrderEndpoints';

// The arithmetic of the ticket for coins: nothing here reads a store. Derived amounts stay unrounded until the customer takes them over.

export type CryptoOrderType = 'MARKET' | 'LIMIT';

export type CryptoTicket = {
  ticker: string;
  direction: TradingDirection;
  /** Where it was opened. */
  sourceUI: string;
  orderType: CryptoOrderType;
  /** In which the order is paid or credited: the account's. */
  orderCurrency: string;
  /** Whether money is entered, or a number of coins. The other amount follows it. */
  isValueOrder: boolean;
  // Without sign; absent while nothing is entered, or nobody knows what it comes to.
  value?: number;
  quantity?: number;
  /** A sale of the whole holding goes by quantity, however it is shown: its worth moves, and no crumb may be left. */
  isEverything: boolean;
  /** Absent until the customer has set it. */
  limitPrice?: number;
  timeValidity: EquityOrderTimeValidity;
  /** Decimals of a quantity. */
  quantityPrecision: number;
  /** What one coin comes to in the order's currency, with all that is charged. */
  unitValues: Partial<Record<CryptoOrderType, number>>;
};

export type CryptoLimits = { quantity?: CryptoInstrumentSettings | null; value?: CryptoValueOrderLimits | null };

const MONEY_DECIMALS = 2;

/** Nothing stays nothing, and what can't be converted is unknown. */
const convert = (amount: number | undefined, rate: number | undefined) => (amount ? (rate ? amount * rate : undefined) : amount);

const isByValue = ({ isValueOrder, isEverything }: CryptoTicket) => isValueOrder && !isEverything;

/** The amount that wasn't entered follows the other one. */
function follow(ticket: CryptoTicket): CryptoTicket {
  const unitValue = ticket.unitValues[ticket.orderType];
  return isByValue(ticket)
    ? { ...ticket, quantity: convert(ticket.value, unitValue && 1 / unitValue) }
    : { ...ticket, value: convert(ticket.quantity, unitValue) };
}

export const enterValue = (ticket: CryptoTicket, value: number | undefined): CryptoTicket =>
  follow({ ...ticket, isValueOrder: true, isEverything: false, value });

export const enterQuantity = (ticket: CryptoTicket, quantity: number | undefined): CryptoTicket =>
  follow({ ...ticket, isValueOrder: false, isEverything: false, quantity });

/** Shown as money only where it is known to be worth a penny at least. */
export const enterEverything = (ticket: CryptoTicket, quantity: number): CryptoTicket =>
  follow({
    ...ticket,
    isValueOrder: ticket.isValueOrder && floor(quantity * (ticket.unitValues[ticket.orderType] ?? 0), MONEY_DECIMALS) > 0,
    isEverything: quantity > 0,
    quantity,
  });

/** A limit is for so many coins. */
export const canBeValueOrder = ({ orderType }: Pick<CryptoTicket, 'orderType'>): boolean => orderType !== 'LIMIT';

const getMost = ({ direction }: CryptoTicket, limits: CryptoLimits, isValue: boolean) =>
  isValue ? limits.value?.[direction === 'buy' ? 'maxBuy' : 'maxSell'] : limits.quantity?.[direction === 'buy' ? 'maxBuy' : 'maxSell'];

/** From money to coins and back: cut down, never above what there was, nor above funds or holding. */
export function changeMeasure(ticket: CryptoTicket, isValueOrder: boolean, limits: CryptoLimits): CryptoTicket {
  if (ticket.isValueOrder === isValueOrder || (isValueOrder && !canBeValueOrder(ticket))) return ticket;
  const entered = ticket.isValueOrder ? ticket.value : ticket.quantity;
  const isWhole = ticket.direction === 'sell' && !!entered && entered === getMost(ticket, limits, ticket.isValueOrder);
  if (ticket.isEverything) return { ...ticket, isValueOrder };
  const wholeQuantity = limits.value?.maxSellQuantity ?? limits.quantity?.maxSell;
  if (isWhole && wholeQuantity) return enterEverything({ ...ticket, isValueOrder }, wholeQuantity);
  // Who has nothing yet pays in for what they entered.
  const most = getMost(ticket, limits, isValueOrder) || Infinity;
  const other = isValueOrder ? ticket.value : ticket.quantity;
  const amount = other && Math.min(floor(other, isValueOrder ? MONEY_DECIMALS : ticket.quantityPrecision), most);
  return isValueOrder ? enterValue(ticket, amount) : enterQuantity(ticket, amount);
}

/** At the market again. */
export const dropTargetPrice = (ticket: CryptoTicket): CryptoTicket => follow({ ...ticket, orderType: 'MARKET' });

export type CryptoTarget = {
  price: number;
  /** How far that is from the current price, as a fraction. */
  percent: number;
  timeValidity: EquityOrderTimeValidity;
};

/** Whether a limit needs to know how many coins the entered money comes to at its price. */
export const isEnteredByValue = (ticket: CryptoTicket): boolean => isByValue(ticket) && !!ticket.value;

/** A limit for what was entered: the same number of coins, or as many as the same money buys or brings at that price. */
export function applyTargetPrice(ticket: CryptoTicket, { price, percent, timeValidity }: CryptoTarget, reviewed?: number): CryptoTicket {
  const unitValue = ticket.unitValues.MARKET;
  const unitValues = { MARKET: unitValue, LIMIT: unitValue && unitValue * (1 + percent) };
  const next: CryptoTicket = { ...ticket, orderType: 'LIMIT', isValueOrder: false, limitPrice: price, timeValidity, unitValues };
  if (!isEnteredByValue(ticket)) return follow(next);
  const quantity = reviewed ?? convert(ticket.value, unitValues.LIMIT && 1 / unitValues.LIMIT);
  return enterQuantity(next, quantity && floor(quantity, ticket.quantityPrecision));
}

/** One of the ticket's suggestions. Money stays money, unless the order is for so many coins. */
export function applySuggestion(ticket: CryptoTicket, suggestion: CryptoOrderSuggestedAmount, limits: CryptoLimits): CryptoTicket {
  const { direction, quantityPrecision } = ticket;
  const isValue = canBeValueOrder(ticket) && (ticket.isValueOrder || direction === 'buy');
  if (suggestion.type === 'VALUE') {
    if (canBeValueOrder(ticket)) return enterValue(ticket, suggestion.amount);
    const unitValue = ticket.unitValues[ticket.orderType];
    return unitValue ? enterQuantity(ticket, floor(suggestion.amount / unitValue, quantityPrecision)) : ticket;
  }
  const most = getMost(ticket, limits, isValue);
  if (suggestion.type === 'MAX' && direction === 'sell') {
    const quantity = limits.quantity?.maxSell ?? limits.value?.maxSellQuantity;
    return quantity === undefined ? ticket : enterEverything(ticket, quantity);
  }
  if (most === undefined) return ticket;
  const share = suggestion.type === 'MAX' ? 1 : suggestion.amount;
  return isValue ? enterValue(ticket, floor(most * share, MONEY_DECIMALS)) : enterQuantity(ticket, floor(most * share, quantityPrecision));
}

// What the service tells

type ReviewRequest = { ticker: string; currencyCode: string; orderType: CryptoOrderType; limitPrice?: number };
/** Signed as the order is. */
type ReviewAnswer = { total: number; quantity: number };

/** A total in whole pence says too little of what a coin comes to. */
const LEAST_TELLING_TOTAL = 1;

/** Any review of just this coin, direction and price tells what one comes to. */
export function applyReview(ticket: CryptoTicket, request: ReviewRequest, { total, quantity }: ReviewAnswer): CryptoTicket {
  const { orderType } = request;
  const isMeant =
    request.ticker === ticket.ticker &&
    request.currencyCode === ticket.orderCurrency &&
    getTradingDirectionFromNumber(quantity) === ticket.direction &&
    (orderType === 'MARKET' || request.limitPrice === ticket.limitPrice);
  const isTelling = Math.abs(total) >= LEAST_TELLING_TOTAL || ticket.unitValues[orderType] === undefined;
  if (!isMeant || !isTelling || !total || !quantity) return ticket;
  return follow({ ...ticket, unitValues: { ...ticket.unitValues, [orderType]: total / quantity } });
}

// The order

/** In force only for a limit. */
export const getTargetPrice = ({ orderType, limitPrice }: CryptoTicket): number | undefined =>
  orderType === 'LIMIT' ? limitPrice : undefined;

/** The bodies of the requests that price, check and create it. */
export type CryptoOrderPayloadInfo =
  | { type: 'quantity'; payload: (typeof CryptoCreateQuantityOrderPayloadSchema)['_output'] }
  | { type: 'value'; payload: (typeof CryptoCreateValueOrderPayloadSchema)['_output'] };

/** Nothing without an amount, or while a limit lacks its price. */
export function getOrderPayload(ticket: CryptoTicket, limits: CryptoLimits = {}): CryptoOrderPayloadInfo | undefined {
  const { ticker, direction, orderType, orderCurrency: currencyCode, timeValidity, value, quantity } = ticket;
  const limitPrice = getTargetPrice(ticket);
  if (orderType === 'LIMIT' && !limitPrice) return undefined;
  const payload = {
    ticker,
    currencyCode,
    orderType,
    timeValidity: orderType === 'MARKET' ? EquityMarketOrderTimeValidity : timeValidity,
    ...(limitPrice && { limitPrice }),
  };
  const byQuantity = (amount: number) =>
    ({ type: 'quantity', payload: { ...payload, quantity: getTradingDirectionalValue(amount, direction) } }) as const;
  if (!isByValue(ticket)) return quantity ? byQuantity(quantity) : undefined;
  if (!value) return undefined;
  const { maxSell, maxSellQuantity } = limits.value ?? {};
  // All that it is worth is all that there is.
  if (direction === 'sell' && value === maxSell && maxSellQuantity) return byQuantity(maxSellQuantity);
  return { type: 'value', payload: { ...payload, value: getTradingDirectionalValue(value, direction) } };
}

export function getLimitsRequest(ticket: CryptoTicket): CryptoOrderLimitsRequest {
  const { ticker, direction, orderCurrency: currencyCode } = ticket;
  const limitPrice = getTargetPrice(ticket);
  return { ticker, currencyCode, direction, orderType: limitPrice ? 'LIMIT' : 'MARKET', ...(limitPrice && { limitPrice }) };
}
