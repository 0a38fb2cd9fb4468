import type { SubSystem } from '@/core/schemas/accountKinds';
import { EquityMarketOrderTimeValidity, type InstrumentSettings } from '@/core/schemas/orders';
import type { EquityOrderTimeValidity } from '@/core/schemas/pendingOrders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getMaxQuantity } from '@/core/util/quantities';
import { floor } from '@/core/util/rounding';
import { getTradingDirectionalValue } from '@/core/util/tradingDirection';
import type { EquityQuantityOrderPayload, EquityValueOrderPayload } from '../equityOrderEndpoints';
import type { OrderCosts } from '../place-order/orderMachine';
import type { EquityValueOrderLimits } from './equityOrderCosts';

// The arithmetic of the ticket for shares and funds: nothing here reads a store. "Max funds" and "the whole holding" are known by equal
// numbers, so derived amounts stay unrounded and no amount passes through its text.

export const equityOrderTypes = ['MARKET', 'LIMIT', 'STOP', 'STOP_LIMIT'] as const;
export type EquityOrderType = (typeof equityOrderTypes)[number];

/** What all free funds buy at the market. */
export type MaxFundsStep = { quantity: number; value: number };

type AmountData = {
  /** Without sign; 0 while nothing is entered. */
  quantity: number;
  /** In the order's currency, without sign; absent while nobody knows what the quantity comes to. */
  value?: number;
  dropdownSelectedType: { isValueOrder: boolean; maxFundsStepByCurrency: Record<string, MaxFundsStep> };
  orderCostsByCurrency: Record<string, OrderCosts>;
  /** The last ones that came, for whatever price. */
  quantityLimitsByCurrency: Record<string, InstrumentSettings>;
};

export type EquityTicket = {
  open: true;
  /** Numbers the openings: an answer that an earlier one asked for changes nothing. */
  opening: number;
  ticker: string;
  direction: TradingDirection;
  /** Where it was opened. */
  sourceUI: string;
  orderType: EquityOrderType;
  /** In which the order is paid or credited. */
  orderCurrency: string;
  currencySelectionType: 'enabled' | 'disabled' | 'forbidden';
  /** The customer has chosen another one, whose figures are on their way. */
  isCurrencyChanging?: boolean;
  limitPrice?: number;
  stopPrice?: number;
  timeValidity: EquityOrderTimeValidity;
  focusedInputOrderType?: EquityOrderType;
  slidingForOrderType?: EquityOrderType;
  dataByOrderType: Record<EquityOrderType, AmountData>;
  accountType: SubSystem;
  /** Decimals of a quantity. */
  quantityPrecision: number;
  // Copied from where they live, so that whatever shows them follows the ticket alone.
  freeFundsByCurrency: Record<string, number>;
  valueOrderLimitsByCurrency: Record<string, EquityValueOrderLimits>;
  /** Those that the amounts of a sale follow. */
  appliedValueOrderLimits?: EquityValueOrderLimits;
};

export const EmptyEquityValueOrderLimits: EquityValueOrderLimits = {
  maxBuy: 0,
  maxSell: 0,
  maxSellQuantity: 0,
  minBuy: 0,
  minSell: 0,
  sellThreshold: 0,
};

const MONEY_DECIMALS = 2;

export const getCurrentData = (ticket: EquityTicket): AmountData => ticket.dataByOrderType[ticket.orderType];
export const getFreeFunds = (ticket: EquityTicket, currency = ticket.orderCurrency): number | undefined =>
  ticket.freeFundsByCurrency[currency];
export const getValueOrderLimits = (ticket: EquityTicket): EquityValueOrderLimits | undefined =>
  ticket.valueOrderLimitsByCurrency[ticket.orderCurrency];
/** While the limits for a new price are on their way, the last ones hold. */
export const getQuantityOrderLimits = (ticket: EquityTicket): InstrumentSettings | undefined =>
  getCurrentData(ticket).quantityLimitsByCurrency[ticket.orderCurrency] ??
  ticket.dataByOrderType.MARKET.quantityLimitsByCurrency[ticket.orderCurrency];

// All that there is

/** A sale by value of everything goes by quantity, so that no crumb is left. */
export function isSellingWholeHolding(ticket: EquityTicket, orderType = ticket.orderType): boolean {
  const { value, dropdownSelectedType } = ticket.dataByOrderType[orderType];
  const { maxSell = 0, maxSellQuantity = 0 } = ticket.appliedValueOrderLimits ?? {};
  return ticket.direction === 'sell' && dropdownSelectedType.isValueOrder && maxSell > 0 && maxSellQuantity > 0 && value === maxSell;
}

/** All of it is worth less than a penny: no amount of money sells it, but its number does. */
function isHoldingCrumb(ticket: EquityTicket): boolean {
  const { maxSell = 0, maxSellQuantity = 0 } = getValueOrderLimits(ticket) ?? {};
  return ticket.direction === 'sell' && maxSellQuantity > 0 && floor(maxSell, MONEY_DECIMALS) === 0;
}

type MaxFundsChoice = { direction: TradingDirection; orderType: string; isValueOrderSelectedFromDropdown: boolean };

/** Whole shares go by number: money would buy another one when the price falls. */
export const isEligibleForMaxFunds = (
  ticket: EquityTicket,
  { direction, orderType, isValueOrderSelectedFromDropdown }: MaxFundsChoice = {
    direction: ticket.direction,
    orderType: ticket.orderType,
    isValueOrderSelectedFromDropdown: getCurrentData(ticket).dropdownSelectedType.isValueOrder,
  },
): boolean =>
  direction === 'buy' &&
  orderType === 'MARKET' &&
  !isValueOrderSelectedFromDropdown &&
  ticket.quantityPrecision > 0 &&
  (getFreeFunds(ticket) ?? 0) > 0;

export function getMaxFundsStep(ticket: EquityTicket, orderType = ticket.orderType): MaxFundsStep | undefined {
  const { isValueOrder, maxFundsStepByCurrency } = ticket.dataByOrderType[orderType].dropdownSelectedType;
  return isValueOrder ? undefined : maxFundsStepByCurrency[ticket.orderCurrency];
}

export function isMaxFundsSelected(ticket: EquityTicket): boolean {
  const { quantity } = getCurrentData(ticket);
  return isEligibleForMaxFunds(ticket) && quantity > 0 && quantity === getMaxFundsStep(ticket)?.quantity;
}

/** How it is sent, which isn't always how it was entered. */
export function isSentByValue(ticket: EquityTicket, orderType = ticket.orderType): boolean {
  return ticket.dataByOrderType[orderType].dropdownSelectedType.isValueOrder
    ? !isSellingWholeHolding(ticket, orderType)
    : isMaxFundsSelected(ticket);
}

// Amounts. These change the ticket that they are given.

/** An amount in the other measure; nothing without costs to go by. */
const getRate = (part: number, whole: number): number => (whole > 0 ? part / whole : 0);

/** Every order type by quantity gets it, or keeps its own; the value follows. */
export function applyQuantity(ticket: EquityTicket, quantity?: number): void {
  const maxFundsStep = getMaxFundsStep(ticket, 'MARKET');
  for (const orderType of equityOrderTypes) {
    const data = ticket.dataByOrderType[orderType];
    if (data.dropdownSelectedType.isValueOrder) continue;
    data.quantity = quantity ?? data.quantity;
    const costs = data.orderCostsByCurrency[ticket.orderCurrency];
    if (!data.quantity) data.value = 0;
    else if (data.quantity === maxFundsStep?.quantity) data.value = maxFundsStep.value;
    else data.value = costs && data.quantity * getRate(costs.value, costs.quantity);
  }
}

/** The same the other way round. */
export function applyValue(ticket: EquityTicket, value?: number): void {
  const limits = getValueOrderLimits(ticket);
  // "All" is pressed as it is on display, though a field with the caret in it hasn't followed it there.
  if (value && value === limits?.maxSell) ticket.appliedValueOrderLimits = limits;
  for (const orderType of equityOrderTypes) {
    const data = ticket.dataByOrderType[orderType];
    if (!data.dropdownSelectedType.isValueOrder) continue;
    data.value = value ?? data.value ?? 0;
    const costs = data.orderCostsByCurrency[ticket.orderCurrency];
    if (isSellingWholeHolding(ticket, orderType)) data.quantity = ticket.appliedValueOrderLimits!.maxSellQuantity;
    else data.quantity = data.value * getRate(costs?.quantity ?? 0, costs?.value ?? 0);
  }
}

/** From value to quantity and back: never more than there was, nor than funds or holding allow. "Everything" stays everything. */
export function changeMeasure(ticket: EquityTicket, isValueOrder: boolean): void {
  const data = getCurrentData(ticket);
  if (data.dropdownSelectedType.isValueOrder === isValueOrder) return;
  const isSale = ticket.direction === 'sell';
  const limits = ticket.appliedValueOrderLimits;
  const wholeHolding = isSale && limits?.maxSellQuantity ? limits : undefined;
  const freeFunds = getFreeFunds(ticket);

  if (isValueOrder) {
    const isWhole = wholeHolding && data.quantity === wholeHolding.maxSellQuantity;
    const isMaxFunds = isMaxFundsSelected(ticket);
    data.dropdownSelectedType.isValueOrder = true;
    const most = isSale ? wholeHolding?.maxSell : freeFunds && Math.max(0, freeFunds);
    const value = Math.min(floor(data.value ?? 0, MONEY_DECIMALS), most ?? Infinity);
    applyValue(ticket, isWhole ? wholeHolding.maxSell : isMaxFunds ? freeFunds : value);
  } else {
    const isWhole = isSellingWholeHolding(ticket) || isHoldingCrumb(ticket);
    data.dropdownSelectedType.isValueOrder = false;
    const step = getMaxFundsStep(ticket);
    const quantity = Math.min(floor(data.quantity, ticket.quantityPrecision), wholeHolding?.maxSellQuantity ?? Infinity);
    const isMaxFunds = isEligibleForMaxFunds(ticket) && !!freeFunds && quantity > 0 && data.value === freeFunds;
    // The service may not have been asked yet what all of it buys.
    if (isMaxFunds && !step) data.dropdownSelectedType.maxFundsStepByCurrency[ticket.orderCurrency] = { quantity, value: freeFunds };
    applyQuantity(ticket, isWhole ? wholeHolding?.maxSellQuantity : isMaxFunds && step ? step.quantity : quantity);
  }
}

/** What was entered keeps its number, but everything stays everything, whatever that is worth in the other currency. */
export function changeCurrency(ticket: EquityTicket, currency: string): void {
  ticket.orderCurrency = currency;
  const applied = ticket.appliedValueOrderLimits;
  if (applied) applyValueOrderLimits(ticket, ticket.valueOrderLimitsByCurrency[currency] ?? { ...applied, maxSell: 0 });
  applyQuantity(ticket);
  applyValue(ticket);
}

/** What it costs is known better now. */
export function applyCosts(ticket: EquityTicket, currency: string, costs: OrderCosts): void {
  const data = getCurrentData(ticket);
  data.orderCostsByCurrency[currency] = costs;
  if (!data.dropdownSelectedType.isValueOrder) {
    if (data.quantity !== data.dropdownSelectedType.maxFundsStepByCurrency[currency]?.quantity) data.value = costs.value;
  } else if (!isSellingWholeHolding(ticket)) data.quantity = costs.quantity;
}

/**
 * A sale begins with the whole holding, unless something was entered before that was known. As long as it is for everything it
 * follows what there is and what it is worth.
 */
export function applyValueOrderLimits(ticket: EquityTicket, limits: EquityValueOrderLimits): void {
  const { direction, appliedValueOrderLimits: applied, focusedInputOrderType } = ticket;
  const { maxSell, maxSellQuantity } = limits;
  if (direction === 'sell') {
    const isWhole = (orderType: EquityOrderType) => {
      const { quantity, value, dropdownSelectedType } = ticket.dataByOrderType[orderType];
      if (!applied) return !quantity && !value && !focusedInputOrderType;
      return dropdownSelectedType.isValueOrder ? isSellingWholeHolding(ticket, orderType) : quantity === applied.maxSellQuantity;
    };
    const following = equityOrderTypes.filter(isWhole);
    // Who types keeps what they typed, and it still means everything.
    if (applied && focusedInputOrderType && following.includes(focusedInputOrderType)) return;
    const isCrumb = isHoldingCrumb(ticket);
    for (const orderType of following) {
      const data = ticket.dataByOrderType[orderType];
      Object.assign(data, { value: maxSell, quantity: maxSellQuantity });
      if (isCrumb) data.dropdownSelectedType.isValueOrder = false;
    }
  }
  ticket.appliedValueOrderLimits = limits;
}

/** Before the service has said what all funds buy, the limits tell where they end, unless less than that may be held. */
export function isBuyingAllByLimits(ticket: EquityTicket): boolean {
  const { maxBuy = 0, maxOpenBuy = 0 } = getQuantityOrderLimits(ticket) ?? {};
  const isAll = maxBuy > 0 && maxBuy < maxOpenBuy && getCurrentData(ticket).quantity === maxBuy;
  return isAll && isEligibleForMaxFunds(ticket) && !getMaxFundsStep(ticket);
}

/** More than one may be asked for at a time: who has chosen all funds by what was known then still means all of them. */
export function applyMaxFundsStep(ticket: EquityTicket, currency: string, step: MaxFundsStep): void {
  const isSelected = currency === ticket.orderCurrency && (isMaxFundsSelected(ticket) || isBuyingAllByLimits(ticket));
  getCurrentData(ticket).dropdownSelectedType.maxFundsStepByCurrency[currency] = step;
  if (isSelected) applyQuantity(ticket, step.quantity);
}

export function applyQuantityOrderLimits(
  ticket: EquityTicket,
  { currency, orderType, limits }: { currency: string; orderType: EquityOrderType; limits: InstrumentSettings },
): void {
  const isSelected = currency === ticket.orderCurrency && isBuyingAllByLimits(ticket);
  const { maxBuy, maxMarketOrderBuy = maxBuy } = limits;
  // By number, the service keeps some of the funds back at the market.
  const most = ticket.quantityPrecision === 0 && orderType === 'MARKET' ? Math.min(maxBuy, maxMarketOrderBuy) : maxBuy;
  ticket.dataByOrderType[orderType].quantityLimitsByCurrency[currency] = { ...limits, maxBuy: most };
  if (isSelected) applyQuantity(ticket, getQuantityOrderLimits(ticket)?.maxBuy);
}

export function applyMaxFundsValue(ticket: EquityTicket, freeFunds: number): void {
  const step = getMaxFundsStep(ticket);
  if (!step) return;
  step.value = freeFunds;
  if (getCurrentData(ticket).quantity !== step.quantity) return;
  for (const orderType of equityOrderTypes) ticket.dataByOrderType[orderType].value = freeFunds;
}

// Limits

export type OrderLimits = { minAmount: number; maxAmount: number; maxOpenAmount: number };

export const getMinAmountForEquityValueOrder = (limits: EquityValueOrderLimits, direction: TradingDirection): number =>
  direction === 'buy' ? limits.minBuy : limits.minSell;
export const getMaxAmountForEquityValueOrder = (limits: EquityValueOrderLimits, direction: TradingDirection): number =>
  direction === 'buy' ? limits.maxBuy : limits.maxSell;

/** Where the scale ends. */
export function getMaxDisplayedAmountForEquityValueOrder(
  { maxBuy, maxSell, sellThreshold }: EquityValueOrderLimits,
  direction: TradingDirection,
  isDoubled = false,
  isThresholdIgnored = false,
): number {
  if (direction === 'buy') return isDoubled ? 2 * maxBuy : maxBuy;
  return sellThreshold > 0 && !isThresholdIgnored ? sellThreshold : maxSell;
}

/** In shares, or in the order's currency. Nothing while they aren't known. */
export function getOrderLimits(ticket: EquityTicket, kind: 'quantity' | 'value'): OrderLimits | undefined {
  const { direction, accountType } = ticket;
  const isBuy = direction === 'buy';
  if (kind === 'value') {
    const limits = getValueOrderLimits(ticket);
    return (
      limits && {
        minAmount: getMinAmountForEquityValueOrder(limits, direction),
        maxAmount: getMaxAmountForEquityValueOrder(limits, direction),
        maxOpenAmount: getMaxDisplayedAmountForEquityValueOrder(limits, direction),
      }
    );
  }
  const limits = getQuantityOrderLimits(ticket);
  if (!limits) return undefined;
  const step = isEligibleForMaxFunds(ticket) ? getMaxFundsStep(ticket) : undefined;
  const maxAmount = step?.quantity ?? getMaxQuantity(limits, direction);
  return { minAmount: limits.minTrade, maxAmount, maxOpenAmount: isBuy && accountType === 'LIVE' ? limits.maxOpenBuy : maxAmount };
}

// The order

const hasLimitPrice = (orderType: EquityOrderType) => orderType === 'LIMIT' || orderType === 'STOP_LIMIT';
const hasStopPrice = (orderType: EquityOrderType) => orderType === 'STOP' || orderType === 'STOP_LIMIT';

/** A price entered in another tab isn't in force in this one. */
export const getLimitPrice = ({ orderType, limitPrice }: EquityTicket, fallback?: number): number | undefined =>
  hasLimitPrice(orderType) ? limitPrice || fallback : undefined;
export const getStopPrice = ({ orderType, stopPrice }: EquityTicket, fallback?: number): number | undefined =>
  hasStopPrice(orderType) ? stopPrice || fallback : undefined;
/** That prices the order; nothing at the market. */
export const getTargetPrice = (ticket: EquityTicket): number | undefined =>
  hasLimitPrice(ticket.orderType) ? getLimitPrice(ticket) : getStopPrice(ticket);

/** The body of the requests that price, check and create it. */
export type EquityOrderPayloadInfo =
  | { type: 'quantity'; payload: EquityQuantityOrderPayload }
  | { type: 'value'; payload: EquityValueOrderPayload };

export function getOrderPayload(ticket: EquityTicket, enabledExtendedMarketHours: boolean): EquityOrderPayloadInfo {
  const { ticker: instrumentCode, orderCurrency, orderType, direction } = ticket;
  const { value = 0, ...data } = getCurrentData(ticket);
  const quantity = (isSellingWholeHolding(ticket) && ticket.appliedValueOrderLimits?.maxSellQuantity) || data.quantity;
  if (isSentByValue(ticket)) {
    const amount = isMaxFundsSelected(ticket) ? (getFreeFunds(ticket) ?? value) : value;
    return {
      type: 'value',
      payload: {
        instrumentCode,
        currency: orderCurrency,
        orderType: 'MARKET',
        value: getTradingDirectionalValue(amount, direction),
        timeValidity: EquityMarketOrderTimeValidity,
        enabledExtendedMarketHours,
      },
    };
  }
  return {
    type: 'quantity',
    payload: {
      instrumentCode,
      currencyCode: orderCurrency,
      orderType,
      quantity: getTradingDirectionalValue(quantity, direction),
      limitPrice: getLimitPrice(ticket),
      stopPrice: getStopPrice(ticket),
      timeValidity: orderType === 'MARKET' ? EquityMarketOrderTimeValidity : ticket.timeValidity,
      enabledExtendedMarketHours,
    },
  };
}
