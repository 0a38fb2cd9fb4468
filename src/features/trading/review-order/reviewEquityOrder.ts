import { getExceptionName } from '@/core/api/endpointErrors';
import { all, call, pause, put, race, select, take, underLoader } from '@/core/centralStore/effects';
import { createEquityOrderLoader, getValidateEquityOrderLoader } from '@/core/centralStore/loaders';
import { selectPref } from '@/core/flags/prefsSlice';
import { Time } from '@/core/util/time';
import { extendedMarketHoursSlice } from '@/features/instruments/extendedMarketHoursSlice';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getHasAccountTradingData } from '@/store/account/accountTradingData';
import { getHasPositionsForInstrument } from '@/store/account/positions';
import { checkEquityOrder } from '../equity/checkEquityOrder';
import { type EquityOrderPayloadInfo, type EquityTicket, getTargetPrice, isBuyingAllByLimits } from '../equity/equityTicket';
import { selectInvalidInput } from '../equity/invalidInput';
import { fetchCostsOf, fetchOrderLimits, getPayloadOfTicket, refreshMaxFundsQuantityStep } from '../equity/ticketFigures';
import {
  createEquityQuantityOrder,
  createEquityValueOrder,
  validateEquityQuantityOrder,
  validateEquityValueOrder,
} from '../equityOrderEndpoints';
import { equityTradeScreen } from '../equityTradeScreen';
import { selectEquityTicket, getEquityTradeOrderLimits, getEquityTradeSliderBaseLoggingProperties } from '../equityTradeSelectors';
import { equityTradeSlice } from '../equityTradeSlice';
import { maybeShowExtendedMarketHoursTradingPrompt } from '../extendedHoursConsent';
import { checkNonAppropriatenessTestAwareness } from '../nonAppropriatenessTestAwareness';
import { handleEquityTradingError, handleValidateError } from '../place-order/orderAlerts';
import {
  type OrderCosts,
  type ReviewedOrder,
  orderSlice,
  selectCanSendOrder,
  selectOrderPhase,
  selectReviewedOrder,
  selectWasOrderSent,
} from '../place-order/orderMachine';
import { reviewOrder, sendOrder } from '../place-order/sendOrder';
import { acknowledgeCryptoFundRisk, requestOrReuseVolatileInstrumentConsent } from '../riskConfirmations';
import { reviewEquityOrderScreen } from './reviewEquityOrderScreen';

export type ReviewedEquityOrder = ReviewedOrder<EquityOrderPayloadInfo>;

const { costsUpdated, editingResumed, validationStarted } = orderSlice.actions;
const { setIsExtendedMarketHoursTradingSuspended } = extendedMarketHoursSlice.actions;

const EXTENDED_HOURS_REFUSAL = 'ExtendedHoursTradingNotAllowed';

const COSTS_INTERVAL = 5 * Time.SECOND;
const LIMITS_PATIENCE = 3 * Time.SECOND;

/** Checks the order on display, and freezes it for its review: what the service has agreed to is what is shown and sent. */
export function* onReviewOrder() {
  const ticket = yield* select(selectEquityTicket);
  if (!ticket || (yield* select(selectOrderPhase)) !== 'editing') return;
  const { ticker, direction, orderType } = ticket;
  let hasGone: Promise<unknown> | undefined;
  let isOver = false;
  yield* put(validationStarted());
  try {
    yield* underLoader(getValidateEquityOrderLoader(orderType), function* () {
      yield* waitForCurrency();
      if (isBuyingAllByLimits((yield* select(selectEquityTicket)) ?? ticket)) yield* refreshMaxFundsQuantityStep();
      if (!(yield* areFundsAndAmountsValidForEquityOrder(ticket))) return;
      if (direction === 'buy' && !(yield* call(areRisksAccepted, ticker, () => !isOver))) return;
      if ((yield* maybeShowExtendedMarketHoursTradingPrompt(ticker)) === 'positive') return;

      // The answers to these questions may have changed it.
      let answered = (yield* select(selectEquityTicket)) ?? ticket;
      let info = getPayloadOfTicket(answered);
      let costs: OrderCosts;
      for (;;) {
        // Who has gone on to another tab may not have entered its price yet.
        if (yield* select(selectInvalidInput(answered.orderType))) return;
        [costs] = yield* all([call(fetchCostsOf, info), call(assertOrderIsValid, info)]);
        yield* waitForCurrency();
        answered = (yield* select(selectEquityTicket)) ?? answered;
        const current = getPayloadOfTicket(answered);
        if (JSON.stringify(current) === JSON.stringify(info)) break;
        // Who has typed on meanwhile wants what they see now.
        if (!(yield* areFundsAndAmountsValidForEquityOrder(answered))) return;
        info = current;
      }
      const { payload } = info;
      const order: ReviewedEquityOrder = {
        ticker,
        direction,
        type: answered.orderType,
        ...(info.type === 'value' ? { value: Math.abs(info.payload.value) } : { quantity: Math.abs(info.payload.quantity) }),
        currency: 'currency' in payload ? payload.currency : payload.currencyCode,
        targetPrice: getTargetPrice(answered),
        costs,
        request: info,
      };
      if (!(yield* call(reviewOrder, order))) return;
      const equityTradeBaseLoggingProperties = yield* select(getEquityTradeSliderBaseLoggingProperties);
      const opened = yield* call(() => reviewEquityOrderScreen.open({ equityTradeBaseLoggingProperties }, { strategy: 'modal' }));
      hasGone = opened.ok ? opened.data.route.hasGone : Promise.resolve();
    });
    // However the customer leaves it.
    yield* call(() => hasGone);
    if (yield* select(selectWasOrderSent)) equityTradeScreen.closeAllModals();
  } catch (error) {
    const refusal = getExceptionName((error as { info?: unknown }).info);
    if (refusal === EXTENDED_HOURS_REFUSAL) yield* put(setIsExtendedMarketHoursTradingSuspended(true));
    // What the service refuses, older limits still allowed: the ticket would offer it again.
    if (refusal) yield* underLoader(getValidateEquityOrderLoader(orderType), refreshLimits);
    handleValidateError(error, ticker);
  } finally {
    isOver = true;
    yield* put(editingResumed());
    // Who pressed before the ticket had asked for them comes back to those of an earlier amount or price.
    yield* put(equityTradeSlice.actions.refreshOrderCosts());
  }
}

/** Who has just chosen another one orders in that, however soon they go on. */
function* waitForCurrency() {
  while ((yield* select(selectEquityTicket))?.isCurrencyChanging) yield* take(equityTradeSlice.actions.setIsCurrencyChanging);
}

/** Who closes the ticket while the service is asked isn't asked themselves. */
async function areRisksAccepted(ticker: string, isWanted: () => boolean): Promise<boolean> {
  return (
    (await acknowledgeCryptoFundRisk(getInstrument(ticker), isWanted)) &&
    (await requestOrReuseVolatileInstrumentConsent(ticker, isWanted)) &&
    (await checkNonAppropriatenessTestAwareness([ticker], undefined, isWanted))
  );
}

/** Says whether they came in time. */
function* refreshLimits() {
  const { limits } = yield* race({
    limits: all([fetchOrderLimits(), refreshMaxFundsQuantityStep()]),
    isTooLate: pause(LIMITS_PATIENCE),
  });
  return limits !== undefined;
}

/** Otherwise says what is wrong. Only the limits of now refuse an order: since the last ones money may have come, or prices moved. */
function* areFundsAndAmountsValidForEquityOrder(ticket: EquityTicket) {
  const kind = getPayloadOfTicket(ticket).type;
  const hasLimits = (yield* select((state: never) => getEquityTradeOrderLimits(state, kind))) !== undefined;
  if (hasLimits && !(yield* findOrderError(ticket))) return true;
  // On a slow network the service decides.
  if (!(yield* refreshLimits())) return true;
  const error = yield* findOrderError(ticket);
  if (error) handleEquityTradingError(error, ticket.ticker);
  return !error;
}

function* findOrderError(ticket: EquityTicket) {
  const current = (yield* select(selectEquityTicket)) ?? ticket;
  return checkEquityOrder(current, getPayloadOfTicket(current), {
    // What isn't known, the service decides.
    hasQuantityToSell: getHasPositionsForInstrument(ticket.ticker) || !getHasAccountTradingData(),
    maxBuyPercent: yield* select(selectPref('firebase', 'max_equity_buy_percentage')),
  });
}

async function assertOrderIsValid({ type, payload }: EquityOrderPayloadInfo): Promise<void> {
  const result = await (type === 'value'
    ? validateEquityValueOrder.execute({ body: payload })
    : validateEquityQuantityOrder.execute({ body: payload }));
  if (!result.ok) throw result.error;
}

/** Prices move while the customer reads; the order stays. */
export function* keepReviewedCostsFresh() {
  for (;;) {
    yield* pause(COSTS_INTERVAL);
    const order = (yield* select(selectReviewedOrder)) as ReviewedEquityOrder | undefined;
    if (!order) return;
    if (!(yield* select(selectCanSendOrder))) continue;
    try {
      const costs = yield* call(fetchCostsOf, order.request);
      // Another order may be on display by now.
      if ((yield* select(selectReviewedOrder))?.request === order.request) yield* put(costsUpdated(costs));
    } catch {
      // The costs on display stay.
    }
  }
}

const create = (order: ReviewedOrder) => {
  const { type, payload } = (order as ReviewedEquityOrder).request;
  return type === 'value' ? createEquityValueOrder.execute({ body: payload }) : createEquityQuantityOrder.execute({ body: payload });
};

export function* onCreateOrder() {
  yield* underLoader(createEquityOrderLoader, function* () {
    const result = yield* call(sendOrder, create, handleValidateError);
    if (result.ok) return;
    if (getExceptionName(result.error.info) === EXTENDED_HOURS_REFUSAL) {
      yield* put(setIsExtendedMarketHoursTradingSuspended(true));
      // What is reviewed stays as it is: sent again, it would be refused again.
      reviewEquityOrderScreen.closeAllModals();
    }
    result.error.handle();
  });
}
