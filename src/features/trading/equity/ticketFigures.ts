import { call, put, select } from '@/core/centralStore/effects';
import { EquityMarketOrderTimeValidity } from '@/core/schemas/orders';
import { getQuote } from '@/core/socket/quotes';
import { getTradingDirectionalValue } from '@/core/util/tradingDirection';
import {
  getEquityQuantityOrderCosts,
  getEquityValueOrderCosts,
  useGetEquityQuantityOrderLimits,
  useGetEquityValueOrderLimits,
} from '../equityOrderEndpoints';
import { selectEquityTicket } from '../equityTradeSelectors';
import { equityTradeSlice } from '../equityTradeSlice';
import { getIsInstrumentExtendedHoursTradingEnabled } from '../extendedHoursTrading';
import type { OrderCosts } from '../place-order/orderMachine';
import {
  type EquityOrderPayloadInfo,
  type EquityTicket,
  type MaxFundsStep,
  getCurrentData,
  getFreeFunds,
  getMaxFundsStep,
  getOrderPayload,
  getTargetPrice,
  isEligibleForMaxFunds,
  isMaxFundsSelected,
} from './equityTicket';

// The figures that an open ticket gets from the service. They run within the ticket's own workflow, and end with it: no answer
// reaches the next ticket. What fails leaves the ticket as it was.

const {
  quantityOrderLimitsDidUpdate,
  setMaxFundsQuantityStep,
  setOrderCosts,
  setOrderCostsForAllOrderTypesIfMissing,
  setOrderCostsWithOrderAltValueUpdate,
  updateValueForMaxFundsQuantityStep,
  valueOrderLimitsDidUpdate,
} = equityTradeSlice.actions;

/** Prices an order that has no amount yet. */
const NOMINAL_QUANTITY = 1;

export const getPayloadOfTicket = (ticket: EquityTicket): EquityOrderPayloadInfo =>
  getOrderPayload(ticket, getIsInstrumentExtendedHoursTradingEnabled(ticket.ticker));

/** What just this order costs; an endpoint error when nobody knows. */
export async function fetchCostsOf({ type, payload }: EquityOrderPayloadInfo): Promise<OrderCosts> {
  if (type === 'value') {
    const result = await getEquityValueOrderCosts.execute({ body: payload });
    if (!result.ok) throw result.error;
    const { orderQuantity, sharesValue, costs, total, exchangeRate } = result.data;
    return { quantity: Math.abs(orderQuantity), value: Math.abs(sharesValue), costs, total, exchangeRate };
  }
  const result = await getEquityQuantityOrderCosts.execute({ body: payload });
  if (!result.ok) throw result.error;
  const { orderValue, costs, total, exchangeRate } = result.data;
  return { quantity: Math.abs(payload.quantity), value: Math.abs(orderValue), costs, total, exchangeRate };
}

const orNothing = <Value>(promise: Promise<Value>): Promise<Value | undefined> => promise.catch(() => undefined);

const getAmount = ({ type, payload }: EquityOrderPayloadInfo) => (type === 'value' ? payload.value : payload.quantity);

/** Until the customer has chosen one, an order that waits for a price is priced at the one now. */
function withPrices(order: EquityOrderPayloadInfo): EquityOrderPayloadInfo {
  if (order.type === 'value') return order;
  const { orderType, instrumentCode, limitPrice, stopPrice } = order.payload;
  const price = getQuote(instrumentCode)?.buy;
  const hasLimit = orderType === 'LIMIT' || orderType === 'STOP_LIMIT';
  const hasStop = orderType === 'STOP' || orderType === 'STOP_LIMIT';
  const prices = { limitPrice: limitPrice || (hasLimit ? price : undefined), stopPrice: stopPrice || (hasStop ? price : undefined) };
  return { type: 'quantity', payload: { ...order.payload, ...prices } };
}

/** Of what is entered now. */
export function* fetchOrderCosts() {
  const ticket = yield* select(selectEquityTicket);
  if (!ticket) return;
  const order = withPrices(getPayloadOfTicket(ticket));
  const currency = ticket.orderCurrency;
  if (!getAmount(order)) {
    if (order.type === 'value' || getTargetPrice(ticket) === undefined) return;
    const quantity = getTradingDirectionalValue(NOMINAL_QUANTITY, ticket.direction);
    const estimate = yield* call(() => orNothing(fetchCostsOf({ type: 'quantity', payload: { ...order.payload, quantity } })));
    if (estimate) yield* put(setOrderCosts({ currency, costs: estimate }));
    return;
  }
  const costs = yield* call(() => orNothing(fetchCostsOf(order)));
  const now = yield* select(selectEquityTicket);
  if (!costs || !now || now.orderCurrency !== currency || now.orderType !== ticket.orderType) return;
  if (order.type === 'value' && isMaxFundsSelected(now)) {
    yield* put(setMaxFundsQuantityStep({ currency, stepData: { quantity: costs.quantity, value: getFreeFunds(now) ?? 0 } }));
  } else if (getAmount(getPayloadOfTicket(now)) !== getAmount(order)) return;
  yield* put(setOrderCostsWithOrderAltValueUpdate({ currency, costs }));
}

function fetchEstimate({ ticker, direction, dataByOrderType }: EquityTicket, currencyCode: string) {
  const payload = {
    instrumentCode: ticker,
    currencyCode,
    orderType: 'MARKET',
    quantity: getTradingDirectionalValue(dataByOrderType.MARKET.quantity || NOMINAL_QUANTITY, direction),
    timeValidity: EquityMarketOrderTimeValidity,
    enabledExtendedMarketHours: getIsInstrumentExtendedHoursTradingEnabled(ticker),
  } as const;
  return orNothing(fetchCostsOf({ type: 'quantity', payload }));
}

/** So that amounts have another measure from the first digit on. */
export function* maybeFetchAndSetOrderCostsForEstimationPurposes(currency: string) {
  const ticket = yield* select(selectEquityTicket);
  if (!ticket || ticket.dataByOrderType.MARKET.orderCostsByCurrency[currency]) return;
  const costs = yield* call(fetchEstimate, ticket, currency);
  if (costs) yield* put(setOrderCostsForAllOrderTypesIfMissing({ currency, costs }));
}

/** What one share costs stands in the ticket before there is an amount, and moves with the market. */
export function* refreshEstimate() {
  const ticket = yield* select(selectEquityTicket);
  if (!ticket || getAmount(getPayloadOfTicket(ticket)) || getTargetPrice(ticket) !== undefined) return;
  const currency = ticket.orderCurrency;
  const costs = yield* call(fetchEstimate, ticket, currency);
  if (costs) yield* put(setOrderCosts({ currency, costs }));
}

/** How many shares all free money buys; nothing without any. */
export function* fetchMaxFundsQuantityStep(currency: string) {
  const ticket = yield* select(selectEquityTicket);
  const value = ticket && getFreeFunds(ticket, currency);
  if (!ticket || !value || value < 0) return undefined;
  const payload = {
    instrumentCode: ticket.ticker,
    currency,
    orderType: 'MARKET' as const,
    value,
    timeValidity: EquityMarketOrderTimeValidity,
    enabledExtendedMarketHours: getIsInstrumentExtendedHoursTradingEnabled(ticket.ticker),
  } as const;
  const costs = yield* call(() => orNothing(fetchCostsOf({ type: 'value', payload })));
  return costs?.quantity ? ({ quantity: costs.quantity, value } satisfies MaxFundsStep) : undefined;
}

export function* fetchAndSetMaxFundsQuantityStep(currency: string) {
  const stepData = yield* fetchMaxFundsQuantityStep(currency);
  if (stepData) yield* put(setMaxFundsQuantityStep({ stepData, currency }));
}

// Limits. What the cache holds serves at once, and is fetched again.

type Freshness = { isCachedEnough: boolean };

export function* fetchQuantityOrderLimits(currencyCode: string, { isCachedEnough }: Freshness = { isCachedEnough: false }) {
  const ticket = yield* select(selectEquityTicket);
  if (!ticket) return;
  const { ticker, orderType } = ticket;
  const body = { ticker, currencyCode, orderType, targetPrice: getTargetPrice(ticket) };
  const result = yield* call(useGetEquityQuantityOrderLimits.execute, { body }, isCachedEnough ? {} : { staleAfterMs: 0 });
  const targetPrice = getTargetPrice((yield* select(selectEquityTicket)) ?? ticket);
  // The limits of the price before would stay on display.
  if (result.ok && result.data && targetPrice === body.targetPrice) {
    yield* put(quantityOrderLimitsDidUpdate({ currency: currencyCode, orderType, limits: result.data }));
  }
}

export function* fetchValueOrderLimits(currencyCode: string, { isCachedEnough }: Freshness = { isCachedEnough: false }) {
  const ticket = yield* select(selectEquityTicket);
  if (!ticket) return;
  const query = { instrumentCode: ticket.ticker, currencyCode };
  const result = yield* call(useGetEquityValueOrderLimits.execute, { query }, isCachedEnough ? {} : { staleAfterMs: 0 });
  if (result.ok && result.data) yield* put(valueOrderLimitsDidUpdate({ currency: currencyCode, limits: result.data }));
}

/** Those that the order on display is checked by. */
export function* fetchOrderLimits(freshness?: Freshness) {
  const ticket = yield* select(selectEquityTicket);
  if (!ticket) return;
  const { isValueOrder } = getCurrentData(ticket).dropdownSelectedType;
  // The sale of a whole holding, and a purchase for all funds, go the other way than they were entered.
  if (isValueOrder || isMaxFundsSelected(ticket) || ticket.direction === 'sell')
    yield* fetchValueOrderLimits(ticket.orderCurrency, freshness);
  if (!isValueOrder || ticket.direction === 'sell') yield* fetchQuantityOrderLimits(ticket.orderCurrency, freshness);
}

/** All that there is follows the free money: its value at once, its quantity when a unit has moved. */
export function* maybeUpdateMaxFundsStepOnFreeFundsChange() {
  const ticket = yield* select(selectEquityTicket);
  const step = ticket && isEligibleForMaxFunds(ticket) ? getMaxFundsStep(ticket) : undefined;
  const freeFunds = ticket && getFreeFunds(ticket);
  if (!ticket || !step || !freeFunds || step.value === freeFunds) return;
  yield* put(updateValueForMaxFundsQuantityStep(freeFunds));
  if (Math.abs(freeFunds - step.value) >= 1) yield* refreshMaxFundsQuantityStep();
}

/** What all free money buys moves with the price, too. */
export function* refreshMaxFundsQuantityStep() {
  const ticket = yield* select(selectEquityTicket);
  if (ticket && isEligibleForMaxFunds(ticket)) yield* fetchAndSetMaxFundsQuantityStep(ticket.orderCurrency);
}
