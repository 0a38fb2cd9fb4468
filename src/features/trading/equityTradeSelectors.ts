import { createSelector } from '@reduxjs/toolkit';
import { selectIsLoading, updateTradingCurrencyLoader } from '@/core/centralStore/loaders';
import type { SubSystem } from '@/core/schemas/accountKinds';
import type { InstrumentSettings } from '@/core/schemas/orders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { EmptyArray } from '@/core/util/empty';
import { getEquityQuantityTradeQuantities, getEquityValueTradeQuantities } from '@/core/util/quantities';
import { ceil, floor, round } from '@/core/util/rounding';
import type { EquityValueOrderLimits } from './equity/equityOrderCosts';
import {
  type EquityOrderPayloadInfo,
  type EquityOrderType,
  type EquityTicket,
  EmptyEquityValueOrderLimits,
  getCurrentData,
  getFreeFunds,
  getLimitPrice,
  getMaxDisplayedAmountForEquityValueOrder,
  getMaxFundsStep,
  getOrderLimits,
  getOrderPayload,
  getQuantityOrderLimits,
  getStopPrice,
  getTargetPrice,
  getValueOrderLimits,
  isEligibleForMaxFunds,
  isMaxFundsSelected,
  isSentByValue,
} from './equity/equityTicket';
import type { EquityTradeRoot } from './equityTradeSlice';
import { getPurseStops } from './quantity-slider/purseStops';
import { EquityPredefinedQuantityFreeFundRatio } from './tradingConstants';

type Root = EquityTradeRoot;

/** A selector of the open ticket; nothing while it is closed. */
const ofTicket =
  <Args extends unknown[], Value>(select: (ticket: EquityTicket, ...args: Args) => Value) =>
  ({ equityTrade }: Root, ...args: Args): Value | undefined =>
    equityTrade.open ? select(equityTrade, ...args) : undefined;

export const selectEquityTicket = ofTicket((ticket) => ticket);
export const getIsEquityTradeScreenOpened = ({ equityTrade }: Root): boolean => equityTrade.open;
export const getEquityTradeOrderTicker = ofTicket(({ ticker }) => ticker);
export const getEquityTradeOrderDirection = ofTicket(({ direction }) => direction);
export const getEquityTradeSourceUI = ofTicket(({ sourceUI }) => sourceUI);
export const getEquityTradeOrderType = ofTicket(({ orderType }) => orderType);
export const getEquityTradeOrderCurrency = ofTicket(({ orderCurrency }) => orderCurrency);
export const selectEquityTradeCurrencySelectionType = ofTicket(({ currencySelectionType }) => currencySelectionType);
export const getEquityTradeTimeValidity = ofTicket(({ timeValidity }) => timeValidity);
export const getEquityTradeFocusedInputOrderType = ofTicket(({ focusedInputOrderType }) => focusedInputOrderType);
export const getEquityTradeSlidingForOrderType = ofTicket(({ slidingForOrderType }) => slidingForOrderType);

// Prices. In force are only those of the order type on display.
export const getEquityTradeOrderLimitPrice = ofTicket(({ limitPrice }) => limitPrice);
export const getEquityTradeOrderStopPrice = ofTicket(({ stopPrice }) => stopPrice);
/** @public */
export const getEquityTradeLimitPrice = ofTicket((ticket, fallback?: number) => getLimitPrice(ticket, fallback));
/** @public */
export const getEquityTradeStopPrice = ofTicket((ticket, fallback?: number) => getStopPrice(ticket, fallback));
/** @public */
export const getEquityTradeTargetPrice = ofTicket(getTargetPrice);

// Amounts, of the order type on display where none is given
export const getEquityTradeOrderQuantity = ofTicket(
  (ticket, type: EquityOrderType = ticket.orderType) => ticket.dataByOrderType[type].quantity,
);
export const getEquityTradeOrderValue = ofTicket((ticket, type: EquityOrderType = ticket.orderType) => ticket.dataByOrderType[type].value);
/** In the measure in which it is entered. */
export const getEquityTradeEnteredAmount = ofTicket((ticket, type: EquityOrderType = ticket.orderType) => {
  const { value, quantity, dropdownSelectedType } = ticket.dataByOrderType[type];
  return dropdownSelectedType.isValueOrder ? value : quantity;
});
/** @public */
export const getEquityTradeOrderCosts = ofTicket(
  (ticket, type: EquityOrderType = ticket.orderType, currency: string = ticket.orderCurrency) =>
    ticket.dataByOrderType[type].orderCostsByCurrency[currency],
);
export const getIsEquityTradingValueOrderSelectedFromDropdown = (state: Root, orderType?: EquityOrderType): boolean =>
  ofTicket((ticket) => ticket.dataByOrderType[orderType ?? ticket.orderType].dropdownSelectedType.isValueOrder)(state) ?? false;
/** Whether it is sent by value, which isn't always how it is entered. */
export const getIsEquityValueOrder = (state: Root, orderType?: EquityOrderType): boolean =>
  ofTicket((ticket) => isSentByValue(ticket, orderType))(state) ?? false;

type MaxFundsChoice = { direction: TradingDirection; orderType: string; isValueOrderSelectedFromDropdown: boolean };
export const getIsEligibleForEquityMaxFundsQuantity = (state: Root, choice?: MaxFundsChoice): boolean =>
  ofTicket((ticket) => isEligibleForMaxFunds(ticket, choice))(state) ?? false;
/** @public */
export const getIsEquityMaxFundsQuantityStepSelected = (state: Root): boolean => ofTicket(isMaxFundsSelected)(state) ?? false;
export const getEquityMaxFundsQuantityStep = ofTicket((ticket, isOnlyWhenEligible = false, orderType?: EquityOrderType) =>
  isOnlyWhenEligible && !isEligibleForMaxFunds(ticket) ? undefined : getMaxFundsStep(ticket, orderType),
);
export const selectEquityTicketFreeFunds = ofTicket(getFreeFunds);

/** What the order costs with all that is charged: what a deposit must make up for. */
export const getCurrentEquityTradeOrderCost = ofTicket((ticket) => {
  const { value = 0, orderCostsByCurrency } = getCurrentData(ticket);
  const costs = orderCostsByCurrency[ticket.orderCurrency];
  return isSentByValue(ticket) || !costs?.value ? value : (value * Math.abs(costs.total)) / costs.value;
});

/** By how much the order costs more than there is to pay it with; nothing where it doesn't. */
export const selectEquityTradeMissingFunds = (state: Root): number | undefined => {
  const [cost = 0, freeFunds] = [getCurrentEquityTradeOrderCost(state), selectEquityTicketFreeFunds(state)];
  const missing = freeFunds === undefined ? 0 : round(cost - freeFunds, 2);
  return cost > 0 && missing > 0 && getEquityTradeOrderDirection(state) === 'buy' ? missing : undefined;
};

/** What one share comes to in the order's currency; nothing before the first costs. */
export const selectEquityTradeUnitValue = ofTicket((ticket) => {
  const costs = getCurrentData(ticket).orderCostsByCurrency[ticket.orderCurrency];
  return costs?.quantity ? Math.abs(costs.value / costs.quantity) : undefined;
});

/** What a deposit for the order should bring: whole units, so that a small move of the price doesn't make it too little. */
export const getTradeSuggestedDepositAmount = (
  _state: unknown,
  { orderCost, freeFunds = 0 }: { orderCost: number; freeFunds?: number },
): number => Math.max(0, ceil(round(orderCost - freeFunds, 2)));

// Limits
/** @public */
export const getEquityTradeQuantityOrderLimits = ofTicket(getQuantityOrderLimits);
/** @public */
export const getEquityTradeValueOrderLimits = ofTicket(getValueOrderLimits);
const selectQuantityOrderLimits = createSelector([selectEquityTicket], (ticket) => ticket && getOrderLimits(ticket, 'quantity'));
const selectValueOrderLimits = createSelector([selectEquityTicket], (ticket) => ticket && getOrderLimits(ticket, 'value'));
export const getEquityTradeOrderLimits = (state: Root, kind: 'quantity' | 'value') =>
  (kind === 'quantity' ? selectQuantityOrderLimits : selectValueOrderLimits)(state);

export const getIsUpdatingTradingCurrency = selectIsLoading(updateTradingCurrencyLoader);

/** The bodies of the requests for this order. `enabledExtendedMarketHours`: whether it may run outside the regular hours. @public */
export const getCreateEquityOrderPayloadInfo = ofTicket((ticket, enabledExtendedMarketHours: boolean): EquityOrderPayloadInfo =>
  getOrderPayload(ticket, enabledExtendedMarketHours),
);

// The stops of the slider. Made anew only when limits or funds change: it asks at every movement.

/** Of "range", for who has no money yet: a stop past the funds leads to a deposit. */
const stretchRatio = EquityPredefinedQuantityFreeFundRatio;

export const selectEquityTradingQuantitiesByQuantity = createSelector(
  [
    ofTicket(getQuantityOrderLimits),
    ofTicket(({ direction }) => direction),
    ofTicket(({ accountType }) => accountType),
    ofTicket(({ quantityPrecision }) => quantityPrecision),
    ofTicket(({ orderType }) => orderType),
    ofTicket((ticket) => (isEligibleForMaxFunds(ticket) ? getMaxFundsStep(ticket)?.quantity : undefined)),
  ],
  (
    limits?: InstrumentSettings,
    direction?: TradingDirection,
    accountType?: SubSystem,
    precision = 0,
    orderType?: EquityOrderType,
    maxFundsQuantity?: number,
  ) => {
    if (!limits || !direction || !accountType || !orderType) return EmptyArray;
    const most = Math.min(maxFundsQuantity ?? limits.maxBuy, limits.maxOpenBuy);
    const purseStops = direction === 'buy' && getPurseStops(limits.minTrade, most, precision);
    if (purseStops) return purseStops;
    const stops = getEquityQuantityTradeQuantities({
      limits,
      direction,
      accountType,
      precision,
      orderType,
      maxFundsQuantity,
      stretchRatio,
    });
    // A holding may have more decimals than an order: its end stands for all of it, to the last crumb.
    const last = stops.at(-1);
    return direction === 'sell' && last?.value === floor(limits.maxSell, precision)
      ? stops.with(-1, { ...last, value: limits.maxSell })
      : stops;
  },
);

export const selectEquityTradingQuantitiesByValue = createSelector(
  [ofTicket(getValueOrderLimits), ofTicket(({ direction }) => direction), ofTicket(({ accountType }) => accountType)],
  (limits?: EquityValueOrderLimits, direction?: TradingDirection, accountType?: SubSystem) =>
    limits && direction && accountType
      ? (direction === 'buy' && getPurseStops(limits.minBuy, limits.maxBuy, 0)) ||
        getEquityValueTradeQuantities({ limits, direction, accountType, precision: 2, stretchRatio })
      : EmptyArray,
);

/** The stop of the slider that stands for all free funds. */
export const getMaxQuantityStep = <Step extends { value: number }>(maxFundsQuantity: number | undefined, steps: readonly Step[]) =>
  maxFundsQuantity === undefined ? undefined : steps.findLast(({ value }) => value <= maxFundsQuantity);

/** How the amount was found, for analytics. */
export const getEquityTradeSliderBaseLoggingProperties = (state: Root): object =>
  ofTicket((ticket) => {
    const isByValue = isSentByValue(ticket);
    const steps = isByValue ? selectEquityTradingQuantitiesByValue(state) : selectEquityTradingQuantitiesByQuantity(state);
    const data = getCurrentData(ticket);
    const amount = isByValue ? data.value : data.quantity;
    const last = steps.at(-1)?.value;
    if (last === undefined || !amount) return {};

    const maxOpen = getQuantityOrderLimits(ticket)?.maxOpenBuy;
    const maxStepRestrictionType = ticket.direction === 'buy' && last === maxOpen ? 'instrument' : 'funds';
    const isRestrictedByFunds = maxStepRestrictionType === 'funds';
    const maxFundsQuantity = isRestrictedByFunds && isEligibleForMaxFunds(ticket) ? getMaxFundsStep(ticket)?.quantity : undefined;
    const maxStep = getMaxQuantityStep(maxFundsQuantity, steps)?.value;
    const maxBuyValue = getMaxDisplayedAmountForEquityValueOrder(getValueOrderLimits(ticket) ?? EmptyEquityValueOrderLimits, 'buy');
    const maximum = maxFundsQuantity ?? (isByValue && ticket.direction === 'buy' ? maxBuyValue : last);
    if (!maximum) return {};
    return {
      inputPortionInSlider: round(amount / maximum, 8),
      isSliderInput: steps.some(({ value }) => value === amount),
      isMaxQuantitySelected: maxStep === undefined ? undefined : amount === maxStep,
      maxStepRestrictionType,
    };
  })(state) ?? {};
