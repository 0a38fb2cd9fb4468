/*
 * Runs a ticket from the request to open it until its screen has gone. The request is resolved to
 * a ticker, direction and existing position or order; then limits and costs are fetched for a
 * limited time, the ticket is created and stored, and the screen opens. Meanwhile subscriptions
 * feed quotes, position changes, cash and edits of the order into the store. Leaving the flow, by
 * whichever way, stops them and clears the store, so code that answers late has to check that its
 * ticket is still there.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import { call, pause, race, underLoader } from '@/core/centralStore/effects';
import { getGlobalLoader } from '@/core/centralStore/loaders';
import { selectPref } from '@/core/flags/prefsSlice';
import { translate } from '@/core/l10n/translate';
import { runAfterInteractions } from '@/core/layout/interactions';
import type { OpenPosition } from '@/core/schemas/openPosition';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { cfdPositionsWsClient } from '@/core/socket/portfolioRooms';
import {
  getQuote,
  getUsesExtendedQuotesRoom,
  quotesExtendedWsClient,
  quotesRegularWsClient,
  subscribeForQuotes,
} from '@/core/socket/quotes';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { appArch } from '@/core/util/appArch';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { getTradingDirectionFromNumber } from '@/core/util/tradingDirection';
import { createExchangeBaseLoggingPropsForInstrument } from '@/features/instruments/exchangeLoggingProps';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import type { Instrument } from '@/features/instruments/instrument';
import { extractInstrumentPricePrecision } from '@/features/instruments/instrumentFacts';
import { getInstrument, getInstrumentBaseLoggingPropsForTicker } from '@/features/instruments/instrumentsStore';
import { maybeFetchAndSetCfdAccountInfo } from '@/features/trading/cfdAccountInfo';
import { getTradingCurrency } from '@/features/trading/tradingCurrency';
import { getCashPpl, getCashTotal, useCashStore } from '@/store/account/cash';
import {
  type CfdPendingOrder,
  extractPendingOrderDirection,
  getCfdPendingOrder,
  usePendingOrdersStore,
} from '@/store/account/pendingOrders';
import { getPosition, usePositionsStore } from '@/store/account/positions';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { getCfdInstrumentProfitLoss, useGetCfdInstrumentProfitLoss, useGetCfdInstrumentSettings } from '../cfdInstrumentEndpoints';
import { type OpenCfdTrade, openCfdTradeScreen } from '../openCfdTradeScreen';
import { cfdIndicativeClosingCostsFlyout } from '../order-details/cfdIndicativeClosingCostsFlyout';
import { cfdOrderDetailsFlyout } from '../order-details/cfdOrderDetailsFlyout';
import { getOrderAsShown } from '../pending-orders/orderTerms';
import { ensureCanTradeCfds, getOpenedCfdTradeSourceUI } from '../place-order/cfdTradeServices';
import {
  fetchAdditionalInfoSoon,
  fetchAndUpdateAdditionalInfo,
  fetchTradingAdditionalInfoForQuantity,
  getCfdInstrumentSettings,
  maybeUpdateCfdTradeCostsForEstimationPurposes,
  setCfdTradeLimitStopPrice,
  setCfdTradeQuantity,
  setCfdTradeValue,
} from '../quantity/cfdTradeAmounts';
import { getCfdTradePreselectedQuantity, getCfdTradePreselectedValue } from '../quantity/cfdTradeQuantities';
import {
  type CfdTicket,
  type CfdTradeCosts,
  type CfdTradeTab,
  applyQuote,
  followPosition,
  getCostsForDirection,
  getNoMarginRequiredQuantityThreshold,
} from './cfdTicket';
import { type CfdTradeScreenParams, cfdTradeScreen } from './cfdTradeScreen';
import {
  changeCfdTicket,
  getCfdTradeExistingPosition,
  getCfdTradeIsOpen,
  getCfdTradeScreenState,
  setCfdTradeDirection,
  setCfdTradeScreenState,
} from './cfdTradeStore';

/** A ticket without its limits and costs can already be read. */
const PREPARATION_PATIENCE = 1.5 * Time.SECOND;

/**
 * At most one of the two existing items is set, according to the mode. A new order has neither.
 */
export type CfdTradeOpenData = {
  ticker: string;
  direction: TradingDirection;
  tab: CfdTradeTab;
  existingPosition?: OpenPosition;
  existingPendingOrder?: CfdPendingOrder;
};

/** What the ticket is about. Nothing when the position or order has gone. */
export function getCfdTradeOpenData(request: OpenCfdTrade): CfdTradeOpenData | undefined {
  if (request.mode === 'create') return { ticker: request.ticker, direction: request.direction, tab: request.tab };
  if (request.mode === 'modify-open-position') {
    const existingPosition = getPosition(request.openPositionId);
    // A position has no direction field to read here: the sign of its quantity tells it. So the
    // ticket starts on the side that the position is on.
    return (
      existingPosition && {
        ticker: existingPosition.code,
        direction: getTradingDirectionFromNumber(existingPosition.quantity),
        tab: request.tab,
        existingPosition,
      }
    );
  }
  // The two modes above have returned already, which leaves the pending order and lets TypeScript
  // narrow the request to it.
  const existingPendingOrder = getOrderAsShown(request.existingPendingOrderId);
  return (
    existingPendingOrder && {
      ticker: existingPendingOrder.code,
      direction: extractPendingOrderDirection(existingPendingOrder),
      tab: 'ORDER',
      existingPendingOrder,
    }
  );
}

export function getCfdScreenOpenParams(request: OpenCfdTrade, { fullName: title }: Pick<Instrument, 'fullName'>): CfdTradeScreenParams {
  const { mode, takeProfitPrice, stopLossPrice } = request;
  // Protective prices are passed on for a new order and for the tab that edits them. Elsewhere the
  // keys are left out altogether, since an explicit null would mean removing an order.
  const hasPrices = mode === 'create' || (mode === 'modify-open-position' && request.tab === 'MODIFY-PROFIT-LOSS');
  return {
    title,
    mode,
    ...(hasPrices && { takeProfitPrice, stopLossPrice }),
    ...(mode === 'modify-open-position' &&
      request.tab === 'HISTORY' && { selectedHistoryItemUniqueId: request.selectedHistoryItemUniqueId }),
  };
}

export function getLimitStopPrice(
  request: OpenCfdTrade,
  { existingPendingOrder }: Pick<CfdTradeOpenData, 'existingPendingOrder'>,
  instrument: Instrument,
): number | undefined {
  // An existing order's own price wins. For a new pending order the suggested price is rounded to
  // what the instrument can be quoted in: 1.23456 at a precision of 4 becomes 1.2346. A missing
  // price or one of 0 gives undefined.
  if (existingPendingOrder) return existingPendingOrder.targetPrice;
  return request.mode === 'create' && request.isPendingOrder && request.initialPrice
    ? round(request.initialPrice, extractInstrumentPricePrecision(instrument))
    : undefined;
}

/**
 * One of the two numbers carries the amount, as `isValueOrder` says; the other starts at 0.
 */
type Amount = Pick<CfdTicket, 'isValueOrder' | 'quantity' | 'orderValue'>;

export function getPreselectedValues(request: OpenCfdTrade, data: CfdTradeOpenData, limitStopPrice: number | undefined): Amount {
  // A quantity given by the caller goes before the account's preference for money. The check is
  // against undefined, so a given 0 counts too.
  if (request.mode === 'create' && request.preselectedQuantity !== undefined) {
    return { isValueOrder: false, quantity: request.preselectedQuantity, orderValue: 0 };
  }
  const opening = { ...data, mode: request.mode, limitStopPrice };
  // An existing order keeps its own measure. The `??` lets a false from the order stand, and the
  // saved preference is asked when there is no order or it doesn't say.
  const isValueOrder = data.existingPendingOrder?.isValueOrder ?? getReduxState(selectPref('account', 'cfdTradeBy')) === 'value';
  return isValueOrder
    ? { isValueOrder, quantity: 0, orderValue: getCfdTradePreselectedValue(opening) }
    : { isValueOrder, quantity: getCfdTradePreselectedQuantity(opening), orderValue: 0 };
}

/** What a point is worth tells what a unit is, until the service has said it of an order. In another currency nobody can guess it. */
const withUnitValue = (costs: CfdTradeCosts, { ticker, currency }: Instrument): CfdTradeCosts => {
  // The `||` makes a profit of 0 count as unknown, too. Then the rate is 1 when the instrument is
  // in the account's currency, and 0 otherwise, which marks it as unknown.
  const fxRate = getCfdInstrumentProfitLoss(ticker)?.profit || (currency === getAccountCurrencyCode() ? 1 : 0);
  return { ...costs, marginSwapData: { ...costs.marginSwapData, fxRate } };
};

function createTicket(request: OpenCfdTrade, data: CfdTradeOpenData, instrument: Instrument): CfdTicket {
  const { ticker, direction, tab, existingPosition, existingPendingOrder } = data;
  // The price has to come first: the limits, and with them the preselected amount, depend on it.
  const limitStopPrice = getLimitStopPrice(request, data, instrument);
  const amount = getPreselectedValues(request, data, limitStopPrice);
  // Costs are prepared for both directions, so that switching sides in the ticket finds an entry
  // at once. The existing position counts in each, as it decides how much can be traded without
  // margin.
  const getCosts = (side: TradingDirection) =>
    withUnitValue(
      getCostsForDirection(side, getNoMarginRequiredQuantityThreshold(side, 0, existingPosition), existingPosition),
      instrument,
    );
  // The starting amount is stored twice: as the amount that the user will change, and as the
  // initial suggestion that stays for comparison.
  return {
    ...{ ticker, direction, tab, limitStopPrice },
    ...amount,
    instrumentType: instrument.type,
    mode: request.mode,
    existingOpenPositionId: existingPosition?.positionId,
    existingPendingOrderId: existingPendingOrder?.orderId,
    isPendingOrder: !!existingPendingOrder || (request.mode === 'create' && !!request.isPendingOrder),
    quantityPrecision: instrument.quantityPrecision,
    isSnappedToMaxValue: false,
    initialSuggestedQuantity: amount.quantity,
    initialSuggestedValue: amount.orderValue,
    associatedOrderLoggingValue: {},
    sourceUI: request.sourceUI,
    costsByTradingDirection: { buy: getCosts('buy'), sell: getCosts('sell') },
  };
}

/** Of a quantity that is large enough to need margin, so that estimates start from real figures. */
async function fetchAndSetAdditionalTradingInfoOnOpen(): Promise<void> {
  const ticket = getCfdTradeScreenState();
  if (!ticket) return;
  const { ticker, existingOpenPositionId, quantity, isPendingOrder, limitStopPrice, costsByTradingDirection } = ticket;
  const targetPrice = isPendingOrder ? limitStopPrice : undefined;
  const minimum = getCfdInstrumentSettings(ticker, targetPrice)?.minTrade ?? 0;
  const { buy, sell } = costsByTradingDirection;
  // The larger of the two free quantities is taken, so that the probe lies beyond it in either
  // direction.
  const free = Math.max(buy.noMarginRequiredQuantityThreshold, sell.noMarginRequiredQuantityThreshold);
  // With free quantities of 0 and 4 and a least trade of 3 this is 4 + max(1, 6) = 10. With no
  // limits known it is 4 + 1 = 5.
  const telling = free + Math.max(1, 2 * minimum);
  // A quantity this large needs no probe: the request for the ticket's own amount, which follows
  // in `prepare`, tells as much. An order for money has a quantity of 0 at first and so goes on to
  // the probe.
  if (quantity >= telling) return;
  const info = await fetchTradingAdditionalInfoForQuantity(ticker, existingOpenPositionId, telling, targetPrice);
  // The ticket of another instrument may be open by now.
  if (info && getCfdTradeScreenState()?.ticker === ticker) {
    // The figures belong to the probed quantity and not to the ticket's, so that quantity is
    // passed along with them. A closed ticket has no ticker and fails the check above.
    maybeUpdateCfdTradeCostsForEstimationPurposes(info, telling, getQuote(ticker));
  }
}

/** Says whether there is a ticket to show. */
function* prepare(request: OpenCfdTrade) {
  // What somebody holds already they may look at, protect and close.
  if (request.mode === 'create' && !ensureCanTradeCfds()) return undefined;
  const data = getCfdTradeOpenData(request);
  // The instrument may not be loaded yet, for example when a ticket is opened by its ticker. It is
  // looked up again afterwards, as the fetch may not have found it.
  if (data && !getInstrument(data.ticker)) yield* call(fetchInstrumentsByTickers, [data.ticker]);
  const instrument = data && getInstrument(data.ticker);
  if (!data || !instrument) {
    const gone = request.mode === 'modify-pending-order' ? 'BusinessException.orderNotFound' : 'BusinessException.positionNotFound';
    // With data but no instrument the general alert is shown; when the position or order itself is
    // missing, the alert's title says so.
    showSomethingWentWrongAlert(data ? undefined : { title: translate(gone) });
    return undefined;
  }
  const { ticker } = data;
  const targetPrice = getLimitStopPrice(request, data, instrument);
  const getSettings = (body: { ticker: string; targetPrice?: number }) => useGetCfdInstrumentSettings.execute({ body });
  // Whichever comes first lets the opening go on, so a slow service delays it by 1.5 seconds at
  // this step. If the limits are late, a new order starts from an amount of 0.
  yield* race({
    isReady: call(() =>
      Promise.all([
        getSettings({ ticker }),
        targetPrice && getSettings({ ticker, targetPrice }),
        useGetCfdInstrumentProfitLoss.execute({ body: [ticker] }),
        maybeFetchAndSetCfdAccountInfo({ errorHandling: 'none' }),
      ]),
    ),
    isTooLate: pause(PREPARATION_PATIENCE),
  });
  // Must come after the wait: the preselected amount and the unit value are read from the answers
  // that it brought.
  const ticket = createTicket(request, data, instrument);
  const quote = getQuote(ticker);
  // The quote is applied before the ticket is stored, so the first state that subscribers see has
  // its estimates already.
  setCfdTradeScreenState(quote ? applyQuote(ticket, quote) : ticket);
  // Needs the stored ticket, since both steps read it from there. The probe comes first and the
  // costs of the actual amount second, so that the latter have the last word. This wait is limited
  // too, so opening can take up to 3 seconds for the two together.
  yield* race({
    isReady: call(() => fetchAndSetAdditionalTradingInfoOnOpen().then(fetchAndUpdateAdditionalInfo)),
    isTooLate: pause(PREPARATION_PATIENCE),
  });
  return getCfdScreenOpenParams(request, instrument);
}

/** What may be ordered now. */
async function refreshLimits(): Promise<void> {
  const ticket = getCfdTradeScreenState();
  if (!ticket) return;
  const { ticker, isPendingOrder, limitStopPrice } = ticket;
  // A pending order at 120 refreshes two answers, the one without a price and the one for 120; a
  // market order refreshes the first alone.
  const prices = isPendingOrder && limitStopPrice ? [undefined, limitStopPrice] : [undefined];
  // An age of 0 lets no stored answer count as fresh, so the service is asked again.
  const refresh = (targetPrice?: number) => useGetCfdInstrumentSettings.execute({ body: { ticker, targetPrice } }, { staleAfterMs: 0 });
  await Promise.all(prices.map(refresh));
}

/** Without what prices do to it. */
const getMoney = () => round((getCashTotal() ?? 0) - (getCashPpl() ?? 0), 2);

/** Money may be paid in while the ticket is open, and mostly is for its order. */
function followMoney(): () => void {
  // The cash store also changes as positions gain and lose. Taking the result out leaves the money
  // itself: a total of 1000 that becomes 1005 by a gain of 5 stays at 1000, and no request goes
  // out. After a deposit of 200 it is 1200, and the limits are asked for again.
  let known = getMoney();
  return useCashStore.subscribe(() => {
    const money = getMoney();
    if (money !== known) void refreshLimits();
    known = money;
  });
}

/**
 * The size in the order's own measure, without its sign, so that it can be compared with what the
 * ticket holds.
 */
const getAmount = ({ isValueOrder, value, quantity }: CfdPendingOrder): number => Math.abs((isValueOrder ? value : quantity) ?? 0);

/** What is changed elsewhere meanwhile changes here too, unless it was entered anew: saving would bring it back. */
function followOrder(orderId: string): () => void {
  let known = getCfdPendingOrder(orderId);
  return usePendingOrdersStore.subscribe(() => {
    // The order from before this event is kept next to the new one, because the ticket is compared
    // with the old state to find out what the user has touched.
    const [before, order, ticket] = [known, getCfdPendingOrder(orderId), getCfdTradeScreenState()];
    known = order;
    // When the order has gone there is nothing to follow, and the ticket keeps what it shows. An
    // unchanged reference means that the event was about another order.
    if (!before || !order || !ticket || order === before) return;
    // These values are taken before the first setter runs, so an update of direction or price
    // can't sway the comparison of the amount.
    const { direction, limitStopPrice, isValueOrder, orderValue, quantity } = ticket;
    if (direction === extractPendingOrderDirection(before)) setCfdTradeDirection(extractPendingOrderDirection(order));
    if (limitStopPrice === before.targetPrice) setCfdTradeLimitStopPrice(order.targetPrice);
    // If the order goes from 5 to 8 elsewhere, a ticket still at 5 becomes 8, while one where 6
    // was entered stays at 6. The measure has to match as well, since 5 units and 5 in money are
    // different amounts. The setter is picked by the new order's measure, which may have changed
    // too.
    if (isValueOrder === before.isValueOrder && (isValueOrder ? orderValue : quantity) === getAmount(before))
      (order.isValueOrder ? setCfdTradeValue : setCfdTradeQuantity)(getAmount(order));
  });
}

/** Estimates follow the price, and the amount of a close its position. */
function startFollowing(ticker: string, request: OpenCfdTrade): () => void {
  // Read once, so that the room joined and the quotes subscribed to belong together even if the
  // setting changes later.
  const isExtended = getUsesExtendedQuotesRoom();
  // Each entry is the function that undoes it; whatever is added here must return one, or it would
  // outlive the ticket. The callbacks go through `changeCfdTicket`, so events that arrive before
  // the ticket is stored do nothing.
  const stops = [
    (isExtended ? quotesExtendedWsClient : quotesRegularWsClient).joinRoom([ticker]),
    cfdPositionsWsClient.joinRoom([ticker]),
    followMoney(),
    subscribeForQuotes(ticker, (quote) => changeCfdTicket((ticket) => applyQuote(ticket, quote)), isExtended),
    usePositionsStore.subscribe(() => changeCfdTicket((ticket) => followPosition(ticket, getCfdTradeExistingPosition()))),
    ...(request.mode === 'modify-pending-order' ? [followOrder(request.existingPendingOrderId)] : []),
  ];
  return () => stops.forEach((stop) => stop());
}

/** Estimates follow the price; what the service books and allows is asked for now and then. */
export const refreshCfdTicket = () => Promise.all([fetchAndUpdateAdditionalInfo(), refreshLimits()]);

/** The whole life of a ticket: whatever it starts ends with it. */
export function* onOpenCfdTrade({ payload: request }: PayloadAction<OpenCfdTrade>) {
  // Following starts before the ticket is prepared, so that a quote may be at hand when it is
  // created. Without a ticker there is nothing to follow, and `prepare` shows the alert.
  const ticker = getCfdTradeOpenData(request)?.ticker;
  const stopFollowing = ticker && startFollowing(ticker, request);
  // Loads the screen's code while the data is being fetched. A failure is ignored here, because
  // the screen imports the module itself when it is shown.
  void import('./CfdTradeScreenContent').catch(() => {});
  try {
    // The loader covers the preparation and the opening together. It ends once the screen is open,
    // not when the ticket closes.
    const ticket = yield* underLoader(request.loaderName ?? getGlobalLoader('with-mask'), function* () {
      const params = yield* call(prepare, request);
      return params && (yield* call(() => cfdTradeScreen.open(params, { strategy: 'modal' })));
    });
    if (!ticket?.ok) return;
    // Holds the flow here for as long as the screen exists. Without this wait the clean-up below
    // would run right after opening and empty the ticket under the user.
    yield* call(() => ticket.data.route.hasGone);
  } finally {
    // Reached after a refusal, an error or a normal close alike. Subscriptions stop before the
    // store is emptied, so they don't react to the clean-up.
    if (stopFollowing) stopFollowing();
    close();
  }
}

function close(): void {
  cfdTradeScreen.closeAllModals();
  // They tell of the ticket, and its position may have closed by itself.
  cfdOrderDetailsFlyout.closeAll();
  cfdIndicativeClosingCostsFlyout.closeAll();
  // A request that is still waiting to be sent would otherwise go out after the ticket has closed.
  fetchAdditionalInfoSoon.cancel();
  // This is what the rest of the code recognises as closed: promises from `watchCfdTicket` resolve
  // here, and later changes are ignored.
  setCfdTradeScreenState(undefined);
  // There is one answer for each price that was tried.
  useGetCfdInstrumentSettings.reset(({ body }) => body.targetPrice !== undefined);
  appArch.emit('onTradeResult', { success: false });
}

export function logCfdTradeScreenOpened(): void {
  const ticket = getCfdTradeScreenState();
  // The screen calls this through a lazy import, so the ticket may have closed before it runs.
  // Then nothing is logged.
  if (!ticket) return;
  const { ticker, direction, mode, tab, existingPendingOrderId, existingOpenPositionId } = ticket;
  AmplitudeLogger.logEvent('trade-screen-opened', {
    ...createExchangeBaseLoggingPropsForInstrument(ticker),
    ...getInstrumentBaseLoggingPropsForTicker(ticker),
    direction,
    sourceUI: getOpenedCfdTradeSourceUI(ticket),
    mode: `cfd-${mode}`,
    initialTab: tab,
    pendingOrderId: existingPendingOrderId,
    openPositionId: existingOpenPositionId,
    orderCurrency: getTradingCurrency(),
  });
}

/** From a position to a new order that waits for a price, in the same direction. */
export function closeEditOpenPositionAndOpenTrade(): void {
  // The ticket is read before the modals close, because closing empties the store. Ticker,
  // direction and source are taken from this copy later on.
  const ticket = getCfdTradeScreenState();
  if (!ticket?.existingOpenPositionId) return;
  const { ticker, direction } = ticket;
  cfdTradeScreen.closeAllModals();
  // Opening waits until the closing has settled. If a ticket is open by then it is left alone, as
  // the store has room for one.
  runAfterInteractions(() => {
    if (getCfdTradeIsOpen()) return;
    openCfdTradeScreen({
      mode: 'create',
      tab: 'ORDER',
      isPendingOrder: true,
      ...{ ticker, direction },
      sourceUI: getOpenedCfdTradeSourceUI(ticket),
    });
  });
}
