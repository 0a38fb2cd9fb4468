/*
 * Carries a crypto ticket from the request to open it until its screen is gone.
 * `onOpenCryptoTrade` fills the store under a loader, shows the screen and then runs two
 * workflows, for reviewing and for creating an order, until the route has gone. A review reads the
 * ticket from the store, checks it here and with the service, and hands a frozen order to the
 * order machine, whose request `create` later posts. The order phase is shared state: a review
 * starts only from 'editing' and always goes back to it.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { type Workflow, createWorkflow } from '@/core/centralStore/createWorkflow';
import { all, call, pause, put, race, select, underLoader } from '@/core/centralStore/effects';
import { getGlobalLoader } from '@/core/centralStore/loaders';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { appArch } from '@/core/util/appArch';
import { Time, delay } from '@/core/util/time';
import { ensureMayBuyAtOnce } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { createExchangeBaseLoggingPropsForInstrument } from '@/features/instruments/exchangeLoggingProps';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { useGetInstrumentTradingStatuses } from '@/features/instruments/instrumentEndpoints';
import { instrumentsSlice } from '@/features/instruments/instrumentsSlice';
import { getInstrument, getInstrumentBaseLoggingPropsForTicker } from '@/features/instruments/instrumentsStore';
import { getMayInstrumentBeBought } from '@/features/instruments/viewOnly';
import { getHasAccountTradingData } from '@/store/account/accountTradingData';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { getCanSellEquityPositionForInstrument, getEquityPositionSellableQuantityForInstrument } from '@/store/account/positions';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import {
  useCreateCryptoQuantityOrder,
  useCreateCryptoValueOrder,
  useGetCryptoQuantityOrderLimits,
  useGetCryptoQuantityOrderReview,
  useGetCryptoValueOrderLimits,
  useGetCryptoValueOrderReview,
  useValidateCryptoQuantityOrder,
  useValidateCryptoValueOrder,
} from '../cryptoOrderEndpoints';
import { type OpenCryptoTrade, cryptoTradeScreen } from '../cryptoTradeScreen';
import { maybeShowLockedQuantitiesFlyoutOnAssetTradeOpen } from '../locked-quantities/lockedQuantities';
import {
  type ReviewedOrder,
  orderSlice,
  selectCanSendOrder,
  selectOrderPhase,
  selectReviewedOrder,
  selectWasOrderSent,
} from '../place-order/orderMachine';
import { runReporting } from '../place-order/runReporting';
import { endOrder, reviewOrder, sendOrder } from '../place-order/sendOrder';
import { getCheckedLimits, validateAmountLimitsForCryptoOrder, validateFundsForCryptoOrder } from './checkCryptoOrder';
import { type CryptoOrderPayloadInfo, type CryptoTicket, enterEverything, getOrderPayload, getTargetPrice } from './cryptoTicket';
import { createCryptoOrder, reviewCryptoOrder } from './cryptoTradeActions';
import { fetchCryptoTradeOrderReview, fetchLimits, fetchOrderReviewForEstimationPurposes, followReviews } from './cryptoTradeFigures';
import { cryptoTradeSetLimitPriceScreen } from './cryptoTradeSetLimitPriceScreen';
import { getCryptoTradeLimits, getCryptoTradeScreenState, initCryptoTradeStore, resetCryptoTradeState } from './cryptoTradeStore';
import { handleCryptoCreateOrderError, handleCryptoOrderError } from './handleCryptoOrderError';
import { reviewCryptoOrderScreen } from './reviewCryptoOrderScreen';

/** A ticket without its limits can already be read. */
const PREPARATION_PATIENCE = 1.5 * Time.SECOND;
const COSTS_INTERVAL = 5 * Time.SECOND;

const { costsUpdated, editingResumed, validationStarted } = orderSlice.actions;

/** The whole life of a ticket: whatever it starts ends with it. */
export function* onOpenCryptoTrade({ payload }: PayloadAction<OpenCryptoTrade>) {
  const { ticker, direction, loaderName } = payload;
  // Begun before `prepare` fetches anything, and stopped in `finally`, so it also ends when the
  // ticket is refused or fails to open.
  const stopFollowing = followReviews();
  void import('./CryptoTradeScreenContent').catch(() => {});
  try {
    const ticket = yield* underLoader(loaderName ?? getGlobalLoader('with-mask'), function* () {
      const isPrepared = yield* call(prepare, payload);
      return isPrepared ? yield* call(() => cryptoTradeScreen.show({ ticker, direction }, { strategy: 'modal' })) : undefined;
    });
    // Nothing when `prepare` refused, not ok when the screen didn't open. Both still pass through
    // `finally`, so the clean-up must also work for a ticket that was never shown.
    if (!ticket?.ok) return;
    // Once the route has gone, the race cancels the workflows, and with them a check or a refresh
    // of costs that is still under way.
    yield* race({
      isClosed: call(() => ticket.data.route.hasGone),
      work: all(workflows.map((workflow) => runReporting(workflow))),
    });
  } finally {
    stopFollowing();
    onCryptoTradeScreenClosed();
  }
}

function onCryptoTradeScreenClosed(): void {
  // The ticket's own screen goes last, after the two that belong to it.
  for (const screen of [reviewCryptoOrderScreen, cryptoTradeSetLimitPriceScreen, cryptoTradeScreen]) screen.closeAllModals();
  endOrder();
  resetCryptoTradeState();
  // There is one answer for each price that was tried, and reviews are of their moment.
  for (const limits of [useGetCryptoQuantityOrderLimits, useGetCryptoValueOrderLimits]) {
    // Picks the answers that were asked for with a limit price. The limits endpoints never collect
    // garbage themselves, so without this each price tried would stay cached; limits for market
    // orders are kept for the next ticket.
    limits.reset(({ body }) => body.limitPrice !== undefined);
  }
  useGetCryptoQuantityOrderReview.reset();
  useGetCryptoValueOrderReview.reset();
  appArch.emit('onTradeResult', { success: false });
}

/** Says whether there is a ticket to show. */
function* prepare(request: OpenCryptoTrade) {
  const { ticker, direction, sourceUI, initialOrderType = 'MARKET', initialLimitPrice, shouldPrefillMaxSellQuantity } = request;
  // Asks only for an instrument that the store lacks, then reads the store again; if it still
  // isn't there, no ticket can be made.
  if (!getInstrument(ticker)) yield* call(fetchInstrumentsByTickers, [ticker]);
  const instrument = getInstrument(ticker);
  const orderCurrency = getAccountCurrencyCode();
  if (!instrument || !orderCurrency) {
    showSomethingWentWrongAlert();
    return false;
  }
  // This check and the next concern buying only, so a holding in a view-only instrument can still
  // be sold.
  if (direction === 'buy' && !getMayInstrumentBeBought(instrument)) {
    yield* put(instrumentsSlice.actions.global.openViewOnlyInstrumentFlyout(ticker));
    return false;
  }
  if (direction === 'buy' && !(yield* call(ensureMayBuyAtOnce))) return false;
  if (yield* call(maybeShowLockedQuantitiesFlyoutOnAssetTradeOpen, ticker, direction)) return false;

  // A market order starts out in money, a limit order in coins: opened with 'LIMIT',
  // `isValueOrder` is false.
  const ticket: CryptoTicket = {
    ticker,
    direction,
    sourceUI,
    orderType: initialOrderType,
    orderCurrency,
    isValueOrder: initialOrderType === 'MARKET',
    isEverything: false,
    limitPrice: initialLimitPrice,
    timeValidity: 'GOOD_TILL_CANCEL',
    quantityPrecision: instrument.quantityPrecision,
    unitValues: {},
  };
  // With 0.5 sellable, the ticket opens by quantity with all of it entered, even as a market
  // order. With 0, or without the wish to prefill, it opens empty as built above.
  const held = (shouldPrefillMaxSellQuantity && getEquityPositionSellableQuantityForInstrument(ticker)) || 0;
  initCryptoTradeStore(held ? enterEverything({ ...ticket, isValueOrder: false }, held) : ticket);
  // Waits for all three answers, but at most 1.5 seconds. Which side won isn't looked at: the
  // ticket is shown either way.
  yield* race({
    isReady: call(() =>
      Promise.all([
        useGetInstrumentTradingStatuses.execute({ query: { ticker } }),
        fetchLimits(ticket),
        fetchOrderReviewForEstimationPurposes(ticket),
      ]),
    ),
    isTooLate: pause(PREPARATION_PATIENCE),
  });
  return true;
}

/** Checks the order on display; gives it as the service has agreed to it. */
function* prepareOrder() {
  // Each round reads the ticket afresh. Another one follows only if the order changed during its
  // checks; otherwise the loop ends with the order, or with nothing once a problem has been told.
  for (;;) {
    const ticket = getCryptoTradeScreenState();
    const info = ticket && getOrderPayload(ticket, getCryptoTradeLimits());
    if (!info) return undefined;
    // Told in here: who has closed the ticket meanwhile hears nothing of it.
    const error = yield* call(findErrorOfNow, ticket, info);
    if (error) {
      handleCryptoOrderError(error, ticket.ticker);
      return undefined;
    }
    // Asked at the same time to save waiting. Only a refused validation stops the order; missing
    // costs don't, as `keepReviewedCostsFresh` asks for them again.
    const [costs, validated] = yield* all([call(fetchCryptoTradeOrderReview, info), call(validate, info)]);
    // Compared before the validation's error is told, so a refusal of an outdated amount isn't
    // shown: if 100 becomes 120 meanwhile, the answer for 100 is dropped and 120 is checked. Both
    // payloads are made without limits, so that new limits alone don't cause another round.
    const current = getCryptoTradeScreenState();
    // Who has typed on meanwhile wants what they see now.
    if (current && JSON.stringify(getOrderPayload(current)) !== JSON.stringify(getOrderPayload(ticket))) continue;
    if (!validated.ok) {
      handleCryptoCreateOrderError(validated.error, ticket.ticker);
      return undefined;
    }
    // Amounts are shown without a sign, while `request` keeps the one that the service reads: a
    // sale of 0.5 has the quantity 0.5 here and -0.5 in its payload.
    return {
      ticker: ticket.ticker,
      direction: ticket.direction,
      type: ticket.orderType,
      ...(info.type === 'value' ? { value: Math.abs(info.payload.value) } : { quantity: Math.abs(info.payload.quantity) }),
      currency: ticket.orderCurrency,
      targetPrice: getTargetPrice(ticket),
      costs,
      request: info,
    };
  }
}

/** What was checked is frozen for its review: it is what is shown and sent. */
function* onReviewOrder() {
  // Must return before the `try`: its `finally` would put an order that is already under way back
  // to editing.
  if ((yield* select(selectOrderPhase)) !== 'editing') return;
  yield* put(validationStarted());
  try {
    const order = yield* prepareOrder();
    if (!order || !(yield* call(reviewOrder, order))) return;
    const opened = yield* call(() => reviewCryptoOrderScreen.open({}, { strategy: 'modal' }));
    if (!opened.ok) return;
    logCryptoTradeReviewOrderEvent('order-review-opened');
    // However the customer leaves it.
    yield* race({ hasGone: call(() => opened.data.route.hasGone), work: keepReviewedCostsFresh() });
    // Read before `finally` resets the phase. A sent order takes the ticket with it, which ends
    // the race in `onOpenCryptoTrade`; an unsent one leaves it open for changes.
    if (yield* select(selectWasOrderSent)) cryptoTradeScreen.closeAllModals();
  } finally {
    // Runs on every way out, cancellation included. Otherwise the phase would stay where it was
    // and the check at the top would turn down the next review.
    yield* put(editingResumed());
  }
}

/**
 * Where limits can't be had, the service decides; and only those of now refuse an order: since the last ones money may have come, or
 * prices moved.
 */
async function findErrorOfNow(ticket: CryptoTicket, info: CryptoOrderPayloadInfo) {
  // Reads the store on each call, so the second look can see what `fetchLimits` brought.
  const getLimits = () => getCheckedLimits(getCryptoTradeLimits(), ticket.direction, info.type === 'value');
  const findError = () => {
    const limits = getLimits();
    return limits && findOrderError(ticket, info, limits);
  };
  // Known limits that allow the order save a request. Missing ones, or a refusal by old ones, lead
  // to asking again.
  if (getLimits() && !findError()) return undefined;
  // Anything but `true`, such as running out of time, means that there are no fresh limits. Then
  // no error is given and `validate` decides.
  const areOfNow = (await Promise.race([fetchLimits(ticket), delay(PREPARATION_PATIENCE)])) === true;
  return areOfNow ? findError() : undefined;
}

function findOrderError(ticket: CryptoTicket, info: CryptoOrderPayloadInfo, limits: NonNullable<ReturnType<typeof getCheckedLimits>>) {
  const { ticker, direction, orderType } = ticket;
  const instrument = getInstrument(ticker);
  // Until the account's trading data is there, a missing position proves nothing, so `canSell`
  // then rests on the limits alone.
  const order = {
    limits,
    direction,
    isValueOrder: info.type === 'value',
    fixedAmount: Math.abs(info.type === 'value' ? info.payload.value : info.payload.quantity),
    freeFunds: getEquityInvestPotFreeFunds(),
    canSell: limits.maxAmount > 0 && (getCanSellEquityPositionForInstrument(ticker) || !getHasAccountTradingData()),
    orderType,
    limitPrice: getTargetPrice(ticket),
    instrumentCurrency: instrument?.currency,
    pricePrecision: instrument?.digitsPrecision,
  };
  // The first error wins: a lack of funds is told before an amount outside its limits.
  return validateFundsForCryptoOrder(order) ?? validateAmountLimitsForCryptoOrder(order);
}

const validate = ({ type, payload }: CryptoOrderPayloadInfo) =>
  type === 'value' ? useValidateCryptoValueOrder.execute({ body: payload }) : useValidateCryptoQuantityOrder.execute({ body: payload });

type ReviewedCryptoOrder = ReviewedOrder<CryptoOrderPayloadInfo>;

/** Prices move while the customer reads; the order stays. */
function* keepReviewedCostsFresh() {
  // Never ends by itself; the race in `onReviewOrder` stops it when the review screen has gone.
  for (;;) {
    const order = (yield* select(selectReviewedOrder)) as ReviewedCryptoOrder | undefined;
    // An order that came without costs is asked about after one second, one with costs every five.
    yield* pause(order?.costs ? COSTS_INTERVAL : Time.SECOND);
    // Asked after the pause, because the order may have been sent during it; from then on its
    // costs stay as they were.
    if (!order || !(yield* select(selectCanSendOrder))) continue;
    const costs = yield* call(fetchCryptoTradeOrderReview, order.request);
    // A failed refresh leaves the last known costs on display.
    if (costs) yield* put(costsUpdated(costs));
  }
}

const create = (order: ReviewedOrder) => {
  // The order machine knows orders only in general; the cast holds because `prepareOrder` put the
  // crypto payload into `request`.
  const { type, payload } = (order as ReviewedCryptoOrder).request;
  return type === 'value' ? useCreateCryptoValueOrder.execute({ body: payload }) : useCreateCryptoQuantityOrder.execute({ body: payload });
};

function* onCreateOrder() {
  const result = yield* call(sendOrder, create, handleCryptoCreateOrderError);
  if (!result.ok) result.error.handle();
}

/**
 * Logs nothing when no ticket is open. Properties of the ticket are spread last and win over those
 * of the instrument.
 */
export function logCryptoTradeReviewOrderEvent(name: string): void {
  const ticket = getCryptoTradeScreenState();
  if (!ticket) return;
  const { ticker, sourceUI, orderCurrency } = ticket;
  AmplitudeLogger.logEvent(name, {
    ...createExchangeBaseLoggingPropsForInstrument(ticker),
    ...getInstrumentBaseLoggingPropsForTicker(ticker),
    ...{ sourceUI, orderCurrency, costs: [] },
  });
}

const workflows: readonly Workflow[] = [
  createWorkflow({ on: reviewCryptoOrder, policy: 'first-only', load: async () => onReviewOrder }),
  createWorkflow({ on: createCryptoOrder, policy: 'first-only', load: async () => onCreateOrder }),
];
