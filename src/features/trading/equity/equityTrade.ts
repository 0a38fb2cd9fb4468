/*
 * Carries a share ticket through its life: prepare decides whether there is one and puts it in the
 * store, onOpen shows the screen and runs the workflows beside it, and close clears up whatever
 * the reason for the end. The workflows don't call one another to pass figures on; they read the
 * ticket with select and put slice actions. The ticket has to be in the store, by actions.opened,
 * before its figures are fetched, and the wallets have to be asked for before that, since they
 * decide its currency.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { replaceEqualDeep } from '@tanstack/query-core';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { logException } from '@/core/analytics/crashReporter';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { type Workflow, createWorkflow } from '@/core/centralStore/createWorkflow';
import { all, call, cancel, fork, pause, put, race, select, take, underLoader } from '@/core/centralStore/effects';
import { getGlobalLoader, loadersSlice, updateTradingCurrencyLoader } from '@/core/centralStore/loaders';
import { type PrefsState, prefsSlice, selectPref } from '@/core/flags/prefsSlice';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { equityPortfolioWsClient, getEquityPortfolioWsTickerId } from '@/core/socket/portfolioRooms';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { appArch } from '@/core/util/appArch';
import { Time } from '@/core/util/time';
import { useGetComplexInstrumentSubclasses } from '@/features/account-setup/complexInstrumentSubclasses';
import { ensureMayBuyAtOnce } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { extendedMarketHoursSlice } from '@/features/instruments/extendedMarketHoursSlice';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import type { Instrument } from '@/features/instruments/instrument';
import { isInstrumentFractional } from '@/features/instruments/instrumentFacts';
import { instrumentsSlice } from '@/features/instruments/instrumentsSlice';
import { getInstrument, getInstrumentBaseLoggingPropsForTicker } from '@/features/instruments/instrumentsStore';
import { getMayInstrumentBeBought } from '@/features/instruments/viewOnly';
import { instrumentInPiesFlyout } from '@/features/pies/instrumentInPiesFlyout';
import { SearchCommonValidateInstrumentFn } from '@/features/search/instrumentValidations';
import { selectInstrumentFromSearch } from '@/features/search/selectInstrumentFromSearch';
import { seedWalletsOrThrow } from '@/features/wallets/seedWallets';
import { convertInstrumentCurrencyToWalletCurrency } from '@/features/wallets/wallets';
import { getHasSomeWalletWithPotBalance, getIsEligibleForWalletsStateless, getWallet, walletsSlice } from '@/features/wallets/walletsSlice';
import { extractIsPieOnlyPosition } from '@/store/account/accountFigures';
import { useCashStore } from '@/store/account/cash';
import {
  getEquityPositionForInstrument,
  getEquityPositionSellableQuantityForInstrument,
  usePositionsStore,
} from '@/store/account/positions';
import { getAccountCurrencyCode, getAccountType, getCustomerIsReadyToTradeWithActivationStatusCheck } from '@/store/customer/customer';
import { handleError } from '@/store/customer/handleError';
import { getEquityFreeFundsByCurrency } from '../equityFreeFunds';
import { useGetEquityQuantityOrderLimits, useGetEquityValueOrderLimits, useGetOrderFees } from '../equityOrderEndpoints';
import { equityTradeScreen } from '../equityTradeScreen';
import {
  getEquityMaxFundsQuantityStep,
  selectEquityTicket,
  selectEquityTicketFreeFunds,
  selectEquityTradeMissingFunds,
  getEquityTradeOrderCurrency,
  getEquityTradeOrderLimits,
  getIsEligibleForEquityMaxFundsQuantity,
  getIsEquityTradingValueOrderSelectedFromDropdown,
  selectEquityTradingQuantitiesByQuantity,
  selectEquityTradingQuantitiesByValue,
} from '../equityTradeSelectors';
import { type OpenEquityTrade, equityTradeSlice } from '../equityTradeSlice';
import { maybeFetchAndSetExtendedMarketHoursConsentOrThrow } from '../extendedHoursConsent';
import { getIsExtendedMarketHoursTradingConsentAccepted, getIsExtendedMarketHoursTradingEnabled } from '../extendedHoursTrading';
import { extendedMarketHoursInfoFlyout } from '../extendedMarketHoursInfoFlyout';
import { maybeShowLockedQuantitiesFlyoutOnAssetTradeOpen } from '../locked-quantities/lockedQuantities';
import { selectOrderPhase, selectWasOrderSent } from '../place-order/orderMachine';
import { runReporting } from '../place-order/runReporting';
import { endOrder } from '../place-order/sendOrder';
import { keepReviewedCostsFresh, onCreateOrder, onReviewOrder } from '../review-order/reviewEquityOrder';
import { reviewEquityOrderScreen } from '../review-order/reviewEquityOrderScreen';
import { useGetWalletsCurrencyOptions } from '../walletsCurrencyOptions';
import { getCurrentData, getOrderLimits, isSellingWholeHolding } from './equityTicket';
import {
  fetchAndSetMaxFundsQuantityStep,
  fetchMaxFundsQuantityStep,
  fetchOrderCosts,
  fetchOrderLimits,
  fetchQuantityOrderLimits,
  fetchValueOrderLimits,
  maybeFetchAndSetOrderCostsForEstimationPurposes,
  maybeUpdateMaxFundsStepOnFreeFundsChange,
  refreshEstimate,
} from './ticketFigures';

const { actions } = equityTradeSlice;

/** A ticket without its limits can already be read. */
const PREPARATION_PATIENCE = 1.5 * Time.SECOND;
/** They decide in which currency the ticket opens. */
const WALLETS_PATIENCE = 5 * Time.SECOND;
/** While somebody types. */
const COSTS_DELAY = 250;

export async function onOpenWithSearch({ payload: { sourceUI } }: PayloadAction<{ sourceUI: string }>): Promise<void> {
  // Asked before the search, so that nobody picks an instrument for nothing. Both early exits
  // report a failed trade, because no ticket opens that could report its end in close.
  if (!(await ensureMayBuyAtOnce())) return void appArch.emit('onTradeResult', { success: false });
  const picked = await selectInstrumentFromSearch(sourceUI, {
    instrumentValidations: [
      SearchCommonValidateInstrumentFn.isInstrumentViewOnly,
      SearchCommonValidateInstrumentFn.isInstrumentTradable('BusinessException.instrumentDisabled'),
    ],
  });
  if (!picked.ok) return void appArch.emit('onTradeResult', { success: false });
  const { ticker } = picked.data;
  // The prefix keeps a ticket found by search apart from one opened directly: a sourceUI of "home"
  // becomes "search-home".
  dispatch(actions.open({ ticker, direction: 'buy', sourceUI: `search-${sourceUI}` }));
}

/**
 * Only a head start, so a failed load is swallowed here; without the catch it would surface as an
 * unhandled rejection.
 */
const preloadScreen = () => void import('./EquityTradeScreenContent').catch(() => {});

/** Of what the customer holds the ticket to sell it is ready when they ask for it. */
export async function onMaybePrefetchRequiredData({ payload: ticker }: PayloadAction<string>): Promise<void> {
  if (!getCustomerIsReadyToTradeWithActivationStatusCheck()) return;
  preloadScreen();
  void useGetComplexInstrumentSubclasses.execute({});
  dispatch(walletsSlice.actions.seedWallets({}));
  // Awaited, unlike the calls around it: selectInitialOrderCurrency reads these options from the
  // cache at once, and without them it settles on the account's currency, so the limits below
  // would be fetched for the wrong one.
  await useGetWalletsCurrencyOptions.execute({});
  const instrument = getInstrument(ticker);
  const position = getEquityPositionForInstrument(ticker);
  // What is held in pies alone can't be sold from a ticket; prepare turns such a sale away too.
  if (!instrument || !position || extractIsPieOnlyPosition(position)) return;
  const currencyCode = getReduxState((state: WalletsRoot) => selectInitialOrderCurrency(state, instrument, 'sell'));
  if (!currencyCode) return;
  void useGetOrderFees.execute({});
  // The same test that prepare uses for isValueOrder, so the limits fetched ahead are of the
  // measure in which the ticket will open.
  if (getReduxState((state: PrefsRoot) => getIsValueOrderFromDropdownInitiallySelected(state, instrument, 'sell'))) {
    void useGetEquityValueOrderLimits.execute({ query: { instrumentCode: ticker, currencyCode } });
  } else void useGetEquityQuantityOrderLimits.execute({ body: { ticker, currencyCode, orderType: 'MARKET' } });
}

/** The whole life of a ticket: whatever it starts ends with it. */
export function* onOpen({ payload }: PayloadAction<OpenEquityTrade>) {
  const { ticker, loaderName } = payload;
  // Declared outside the try so that the finally block can reach it. It stays empty when the
  // screen never opened.
  const stops: (() => void)[] = [];
  preloadScreen();
  try {
    // One loader covers both the preparation and the opening of the screen, so there is no gap
    // between the two.
    const ticket = yield* underLoader(loaderName ?? getGlobalLoader('with-mask'), function* () {
      const isPrepared = yield* call(prepare, payload);
      const params = { initialTab: payload.initialTab };
      return isPrepared ? yield* call(() => equityTradeScreen.open(params, { strategy: 'modal' })) : undefined;
    });
    // Also the way out when prepare said no. The return still passes through finally, so closed is
    // dispatched and the failed trade is reported.
    if (!ticket?.ok) return;
    // Each of these calls gives back the function that ends it. They start only once the screen is
    // open, and whatever is added here has to return its own undo as well.
    stops.push(
      // Its wallets and what is left to sell of it.
      equityPortfolioWsClient.joinRoom(['w', getEquityPortfolioWsTickerId(ticker)]),
      useCashStore.subscribe(followFreeFunds),
      followHolding(ticker),
    );
    // The closing of the screen decides this race, and the workflows are then cancelled wherever
    // they are. The work can't win by finishing, since all waits for every one of them and
    // followFundsOfTicket loops without end.
    yield* race({
      isClosed: call(() => ticket.data.route.hasGone),
      work: all([() => logMissingSliderData(payload), ...workflows].map((workflow) => runReporting(workflow))),
    });
  } finally {
    // Reached after closing, refusal, error and cancellation alike. The subscriptions end before
    // close dispatches closed, so that none of them sends an update for a ticket that has gone.
    stops.forEach((stop) => stop());
    close();
  }
}

/**
 * Clears what would outlive the screens. The modals are closed here too because the ticket can end
 * for another reason than the customer closing it. Of the quantity limits only those fetched with
 * a targetPrice are dropped; the ones for the market stay cached for the next opening.
 */
function close(): void {
  reviewEquityOrderScreen.closeAllModals();
  equityTradeScreen.closeAllModals();
  selectEquityTradingQuantitiesByQuantity.clearCache();
  selectEquityTradingQuantitiesByValue.clearCache();
  // There is one answer for each price that was tried.
  useGetEquityQuantityOrderLimits.reset(({ body }) => body.targetPrice !== undefined);
  endOrder();
  dispatch(actions.closed());
  appArch.emit('onTradeResult', { success: false });
}

/** Says whether there is a ticket to show. */
function* prepare({ ticker, direction, sourceUI, initialTab = 'MARKET', initialLimitPrice, initialStopPrice }: OpenEquityTrade) {
  if (!getInstrument(ticker)) yield* call(fetchInstrumentsByTickers, [ticker]);
  // Read again, as the fetch above leaves its result in the store. If it is still absent, there is
  // nothing to build a ticket from.
  const instrument = getInstrument(ticker);
  const accountType = getAccountType();
  if (!instrument || !accountType) {
    showSomethingWentWrongAlert();
    return false;
  }
  // No ticket is in the store during these checks, so a refusal only has to return false; onOpen
  // does the rest.
  if (direction === 'buy' && !getMayInstrumentBeBought(instrument)) {
    yield* put(instrumentsSlice.actions.global.openViewOnlyInstrumentFlyout(ticker));
    return false;
  }
  if (direction === 'buy' && !(yield* call(ensureMayBuyAtOnce))) return false;
  if (direction === 'sell' && extractIsPieOnlyPosition(getEquityPositionForInstrument(ticker))) {
    void instrumentInPiesFlyout.open({ ticker });
    return false;
  }
  // A truthy answer ends the opening: the flyout has taken the place of the ticket.
  if (direction === 'sell' && (yield* call(maybeShowLockedQuantitiesFlyoutOnAssetTradeOpen, ticker, direction))) return false;

  // Has to come before the currency is chosen: both selectInitialOrderCurrency and
  // getCurrencySelectionType read what this brings.
  yield* fetchWallets();
  // Only now can the options be called missing; any earlier they would merely be on their way.
  reportMissingOptions(ticker, direction);
  const orderCurrency = yield* select((state: WalletsRoot) => selectInitialOrderCurrency(state, instrument, direction));
  if (!orderCurrency) return false;
  // Put before the figures are fetched, because fetchMaxFundsStepIfEligible reads the currency and
  // the eligibility from the ticket in the store.
  yield* put(
    actions.opened({
      ticker,
      direction,
      sourceUI,
      orderType: initialTab,
      orderCurrency,
      currencySelectionType: yield* getCurrencySelectionType(orderCurrency, direction),
      limitPrice: initialLimitPrice,
      stopPrice: initialStopPrice,
      timeValidity: 'GOOD_TILL_CANCEL',
      accountType,
      quantityPrecision: instrument.quantityPrecision,
      freeFundsByCurrency: getEquityFreeFundsByCurrency(),
      isValueOrder: yield* select((state: PrefsRoot) => getIsValueOrderFromDropdownInitiallySelected(state, instrument, direction)),
    }),
  );
  yield* markConsentOfWhoHasDecided();
  // Whichever side wins, the ticket opens. What is unfinished after 1.5 seconds is given up here
  // and asked for again by refreshFigures and the other workflows once the screen is there.
  yield* race({
    isReady: all([
      // A sale begins with all that there is now.
      fetchOrderLimits({ isCachedEnough: direction === 'buy' }),
      maybeFetchAndSetOrderCostsForEstimationPurposes(orderCurrency),
      fetchMaxFundsStepIfEligible(),
    ]),
    isTooLate: pause(PREPARATION_PATIENCE),
  });
  return true;
}

function* fetchWallets() {
  // An account without wallets doesn't wait at all. For the others a timeout and a failure end the
  // same way: without options selectInitialOrderCurrency falls back to the account's currency.
  if (!getIsEligibleForWalletsStateless()) return;
  try {
    yield* race({
      isReady: all([seedWalletsOrThrow({}), call(useGetWalletsCurrencyOptions.execute, {})]),
      isTooLate: pause(WALLETS_PATIENCE),
    });
  } catch {
    // The account's own currency serves.
  }
}

/**
 * Taken from the parameter of getWallet, so the selectors here ask for the same state as that one
 * does.
 */
type WalletsRoot = Parameters<typeof getWallet>[0];
type PrefsRoot = { prefs: PrefsState };

/** What is listed in another currency may be paid from its wallet, and into it, as the customer has chosen. */
export function selectInitialOrderCurrency(state: WalletsRoot, instrument: Instrument, direction: TradingDirection): string | undefined {
  const mainCurrency = getAccountCurrencyCode();
  // Reads the cache only and never fetches. Undefined options count as "not in the asset's
  // currency", whatever the direction.
  const options = getIsEligibleForWalletsStateless() ? useGetWalletsCurrencyOptions.getData({}) : undefined;
  if (!(direction === 'buy' ? options?.buyInAssetCurrency : options?.sellInAssetCurrency)) return mainCurrency;
  const currency = convertInstrumentCurrencyToWalletCurrency(instrument.currency);
  const wallet = getWallet(state, currency);
  // A purchase needs money in that wallet, a sale only needs the wallet to exist. With an account
  // in GBP, a share in USD and the option switched on, an investPot of 50 opens a purchase in USD
  // and one of 0 opens it in GBP, while a sale opens in USD in both cases.
  return wallet && (direction === 'sell' || wallet.investPot > 0) ? currency : mainCurrency;
}

function reportMissingOptions(ticker: string, direction: TradingDirection): void {
  // Silent for accounts without wallets, since fetchWallets doesn't ask for options then.
  if (!getIsEligibleForWalletsStateless() || useGetWalletsCurrencyOptions.getData({})) return;
  logException(new Error('Missing currency options'), {
    team: 'trading',
    data: { direction, ticker, mainCurrency: getAccountCurrencyCode() },
  });
}

/** Whether there is money in another currency than this one. */
export const getAllowOrderCurrencyChange = (state: WalletsRoot, currency: string): boolean =>
  getHasSomeWalletWithPotBalance(state, [currency], 'invest');

/**
 * "forbidden" is settled for the life of the ticket, while "disabled" may still become "enabled"
 * in onWalletsDidChange when money arrives in another currency. A sale needs no money, so it is
 * never "disabled".
 */
function* getCurrencySelectionType(currency: string, direction: TradingDirection) {
  if (!getIsEligibleForWalletsStateless() || !getAccountCurrencyCode()) return 'forbidden' as const;
  const isAllowed = direction === 'sell' || (yield* select((state: WalletsRoot) => getAllowOrderCurrencyChange(state, currency)));
  return isAllowed ? ('enabled' as const) : ('disabled' as const);
}

/**
 * Read when a ticket opens and written by onChangeMeasure. Both have to go through this table, or
 * a choice would be stored where the next opening doesn't look.
 */
const measurePrefs = { buy: 'investBy', sell: 'sellBy' } as const;

/** As the customer chose last for this direction: who sold "10" shares may well mean £10 when they buy. Whole shares go by number. */
export const getIsValueOrderFromDropdownInitiallySelected = (
  state: PrefsRoot,
  instrument: Instrument,
  direction: TradingDirection,
): boolean => isInstrumentFractional(instrument) && selectPref('account', measurePrefs[direction])(state) === 'value';

function* markConsentOfWhoHasDecided() {
  // Undefined means that the switch was never touched. A stored false is a decision as much as a
  // stored true, so both mark the consent as given.
  const hasDecided = (yield* select(getIsExtendedMarketHoursTradingEnabled)) !== undefined;
  if (hasDecided && !(yield* select(getIsExtendedMarketHoursTradingConsentAccepted))) {
    yield* put(extendedMarketHoursSlice.actions.setIsTradingConsentAccepted(true));
  }
}

function* fetchMaxFundsStepIfEligible() {
  const currency = yield* select(getEquityTradeOrderCurrency);
  if (!currency || !(yield* select((state: never) => getIsEligibleForEquityMaxFundsQuantity(state)))) return;
  // A step that is already known isn't asked for again, which is why so many workflows can call
  // this without a check of their own.
  if (!(yield* select((state: never) => getEquityMaxFundsQuantityStep(state, true)))) yield* fetchAndSetMaxFundsQuantityStep(currency);
}

function* logMissingSliderData({ ticker, direction, sourceUI }: OpenEquityTrade) {
  // Closing the ticket within these seconds cancels the wait, so only those who stayed and still
  // have no limits are counted.
  yield* pause(5 * Time.SECOND);
  const isValueOrder = yield* select(getIsEquityTradingValueOrderSelectedFromDropdown);
  const limits = yield* select((state: never) => getEquityTradeOrderLimits(state, isValueOrder ? 'value' : 'quantity'));
  if (!limits) {
    AmplitudeLogger.logEvent('trade-screen-missing-slider-data', {
      ...getInstrumentBaseLoggingPropsForTicker(ticker),
      ...{ ticker, direction, sourceUI, mode: 'equity-create', isValueOrder },
    });
  }
}

// While it is open

/** The account's figures come with every price. */
function followFreeFunds(): void {
  const current = getReduxState(selectEquityTicket)?.freeFundsByCurrency;
  // Gives back the old object when the contents are equal, which makes the comparison below one of
  // contents. A fresh { GBP: 100 } after { GBP: 100 } dispatches nothing; { GBP: 101 } does.
  const next = replaceEqualDeep(current, getEquityFreeFundsByCurrency());
  if (next !== current) dispatch(actions.freeFundsDidUpdate(next));
}

/** Another order for it may be placed, filled or cancelled meanwhile. */
function followHolding(ticker: string): () => void {
  // The store also reports changes that leave this quantity alone, so the last one is remembered
  // and only a different one is passed on.
  let known = getEquityPositionSellableQuantityForInstrument(ticker);
  return usePositionsStore.subscribe(() => {
    const quantity = getEquityPositionSellableQuantityForInstrument(ticker);
    if (quantity === known) return;
    known = quantity;
    dispatch(actions.holdingDidUpdate());
  });
}

function* onHoldingDidUpdate() {
  // A purchase doesn't depend on the holding. Once the order was sent, the holding may shrink
  // through that very order, and the ticket mustn't follow it.
  if ((yield* select(selectEquityTicket))?.direction === 'sell' && !(yield* select(selectWasOrderSent))) yield* fetchOrderLimits();
}

function* onWalletsDidChange() {
  followFreeFunds();
  const ticket = yield* select(selectEquityTicket);
  // Goes one way only, from "disabled" to "enabled". A sale was "enabled" or "forbidden" from the
  // start.
  if (ticket?.direction !== 'buy' || ticket.currencySelectionType !== 'disabled') return;
  if ((yield* getCurrencySelectionType(ticket.orderCurrency, 'buy')) === 'enabled') yield* put(actions.setCurrencySelectionType('enabled'));
}

/** One after the other: a change that comes meanwhile is seen afterwards. */
function* followFundsOfTicket() {
  let handled = yield* select((state: never) => selectEquityTicketFreeFunds(state));
  for (;;) {
    const funds = yield* select((state: never) => selectEquityTicketFreeFunds(state));
    // With nothing new, or with an order sent, it sleeps until the next update. While the order is
    // out, handled keeps its old value, so a change in that time is still dealt with if the ticket
    // becomes editable again.
    if (funds === handled || (yield* select(selectWasOrderSent))) {
      yield* take(actions.freeFundsDidUpdate);
      continue;
    }
    const previous = handled;
    // Set to the amount read above, not to the newest one. If funds go from 100 to 120 and reach
    // 150 while 120 is being handled, the next round compares 150 with 120 and runs again without
    // waiting for another update.
    handled = funds;
    yield* onHandleFreeFundsUpdate(previous, funds);
  }
}

/**
 * Unknown funds count as 0 on either side.
 */
function* onHandleFreeFundsUpdate(previous = 0, next = 0) {
  // Who wanted all of it finds the new end of the slider.
  const isShort = (yield* select(selectEquityTradeMissingFunds)) !== undefined;
  // Moving from 100 to 100.40 isn't worth a request, from 100 to 101 is, and a ticket that lacks
  // funds asks each time. The time limit keeps a slow answer from holding up the step below and
  // the next change of funds.
  if (isShort || Math.abs(next - previous) >= 1) yield* race({ limits: fetchOrderLimits(), isTooLate: pause(3 * Time.SECOND) });
  yield* maybeUpdateMaxFundsStepOnFreeFundsChange();
  yield* fetchMaxFundsStepIfEligible();
}

function* onChangeMeasure({ payload: isValueOrder }: PayloadAction<boolean>) {
  const value = isValueOrder ? 'value' : 'quantity';
  const { direction = 'buy' } = (yield* select(selectEquityTicket)) ?? {};
  // Stored under the key of this direction alone, so that selling by value doesn't change how the
  // next purchase opens.
  yield* put(prefsSlice.actions.setAndPersist({ type: 'account', key: measurePrefs[direction], value }));
  AmplitudeLogger.logEvent('invest-mode-changed', { investMode: value, sourceUI: 'dropdown' });
  yield* all([fetchOrderLimits({ isCachedEnough: true }), fetchMaxFundsStepIfEligible()]);
}

/** A quick change shows no loader. */
function* showLoaderLater() {
  // onChangeCurrency forks this and cancels it when done, so a change that takes less than a
  // second never gets as far as the loader.
  yield* pause(Time.SECOND);
  yield* put(loadersSlice.actions.startLoading(updateTradingCurrencyLoader));
}

function* onChangeCurrency({ payload: currency }: PayloadAction<string>) {
  if (currency === (yield* select(getEquityTradeOrderCurrency))) return;
  const loader = yield* fork(showLoaderLater);
  yield* put(actions.setIsCurrencyChanging(true));
  try {
    const isEligible = yield* select((state: never) => getIsEligibleForEquityMaxFundsQuantity(state));
    // Everything for the new currency is fetched side by side while the ticket still stands in the
    // old one. The switch comes last, so that the amounts can be worked out from figures that are
    // already there.
    const [stepData] = yield* all([
      fetchMaxFundsQuantityStep(currency) as ReturnType<typeof fetchMaxFundsQuantityStep>,
      maybeFetchAndSetOrderCostsForEstimationPurposes(currency),
      fetchQuantityOrderLimits(currency),
      fetchValueOrderLimits(currency),
    ]);
    // Names its currency because the ticket is still in the old one. It goes in before the switch,
    // so that the step is there to compare the quantity with afterwards.
    if (isEligible && stepData) yield* put(actions.setMaxFundsQuantityStep({ stepData, currency }));
    yield* put(actions.setOrderCurrency(currency));
  } finally {
    // Also runs when a newer choice or the closing of the ticket cancels this one; otherwise the
    // loader or the flag could stay on.
    yield* cancel(loader);
    yield* put(loadersSlice.actions.stopLoading(updateTradingCurrencyLoader));
    yield* put(actions.setIsCurrencyChanging(false));
  }
}

/** What the cache had has served to show the ticket. */
function* refreshFigures() {
  // Limits first: a sale may take its amount from them, by applyValueOrderLimits, and the costs
  // depend on that amount.
  yield* fetchOrderLimits();
  yield* fetchOrderCosts();
}

function* refetchCosts() {
  // Outside the editing phase the figures under review mustn't be replaced from here;
  // keepReviewedCostsFresh looks after those.
  if ((yield* select(selectOrderPhase)) === 'editing') yield* fetchOrderCosts();
}

/**
 * What didn't come when the ticket opened: without limits there is nothing to slide over, and a sale doesn't know its holding. What all of
 * that is worth moves with the price.
 */
function* fetchMissingFigures() {
  const ticket = yield* select(selectEquityTicket);
  if (!ticket || (yield* select(selectOrderPhase)) !== 'editing') return;
  const kind = getCurrentData(ticket).dropdownSelectedType.isValueOrder ? 'value' : 'quantity';
  const isHoldingUnknown = ticket.direction === 'sell' && !ticket.appliedValueOrderLimits;
  // The middle case refetches limits that are already known. If all of a holding was worth 100 and
  // is now worth 101.20, a value of 100 still equals the applied maxSell, so the new limits raise
  // it to 101.20. A sale of everything by number needs no such care, as the number stays the same.
  if (isHoldingUnknown || isSellingWholeHolding(ticket) || !getOrderLimits(ticket, kind)) yield* fetchOrderLimits();
  yield* maybeFetchAndSetOrderCostsForEstimationPurposes(ticket.orderCurrency);
  yield* fetchMaxFundsStepIfEligible();
}

function* refetchLimits() {
  // Going back to a price that was tried before can be served from the cache, which holds an
  // answer for each price until the ticket closes.
  yield* all([fetchOrderLimits({ isCachedEnough: true }), fetchMaxFundsStepIfEligible()]);
}

function* onSwitchExtendedMarketHours() {
  try {
    // The consent has to be known before the switch is touched. If it can't be fetched, this
    // throws and the setting stays as it was.
    yield* maybeFetchAndSetExtendedMarketHoursConsentOrThrow(true);
    if (yield* select(getIsExtendedMarketHoursTradingConsentAccepted)) {
      const isEnabled = yield* select(getIsExtendedMarketHoursTradingEnabled);
      // A switch that was never touched is undefined, so the first press turns it on.
      yield* put(extendedMarketHoursSlice.actions.setIsTradingEnabled(!isEnabled));
    } else {
      const ticker = (yield* select(selectEquityTicket))?.ticker;
      yield* call(() => extendedMarketHoursInfoFlyout.open({ ticker }));
    }
  } catch (error) {
    handleError(error);
  }
}

const { setQuantity, setValue, setLimitPrice, setStopPrice, setOrderType, setOrderCurrency, setIsValueOrderSelectedFromDropdown } = actions;

/**
 * Serves twice: these actions start a delayed fetch of the costs, and they end a running
 * refreshCosts. An action that alters the price of the order but is absent here would leave the
 * old costs on display until the next refresh.
 */
const changesOfCosts = [
  setQuantity,
  setValue,
  setLimitPrice,
  setStopPrice,
  setOrderType,
  setOrderCurrency,
  setIsValueOrderSelectedFromDropdown,
  actions.setExtendedMarketHoursTradingEnabled,
] as const;

/** However slow the answer is, only a change of the order makes it worthless. */
function* refreshCosts() {
  // A change ends both requests at once, and the workflow for changesOfCosts asks anew after its
  // delay, so an answer for the previous order doesn't arrive over the newer one.
  yield* race({ costs: all([refetchCosts(), refreshEstimate()]), isOutdated: take(...changesOfCosts) });
}

/**
 * The plain functions start as soon as the screen is open, the others wait for their action.
 * "latest" is for choices where the newest one counts, "first-only" for what mustn't run twice at
 * a time, such as createOrder. refreshOrderCosts has two workflows so that slow limits don't hold
 * up the costs.
 */
const workflows: readonly Workflow[] = [
  followFundsOfTicket,
  refreshFigures,
  // It may have come too late for the opening.
  fetchMaxFundsStepIfEligible,
  createWorkflow({ on: walletsSlice.actions.setWallets, policy: 'latest', load: async () => onWalletsDidChange }),
  createWorkflow({ on: setIsValueOrderSelectedFromDropdown, policy: 'latest', load: async () => onChangeMeasure }),
  createWorkflow({ on: actions.holdingDidUpdate, policy: 'latest', load: async () => onHoldingDidUpdate }),
  createWorkflow({ on: actions.changeCurrency, policy: 'latest', load: async () => onChangeCurrency }),
  createWorkflow({ on: actions.switchExtendedMarketHoursToggle, policy: 'first-only', load: async () => onSwitchExtendedMarketHours }),
  createWorkflow({ on: changesOfCosts, policy: 'latest', delay: COSTS_DELAY, load: async () => refetchCosts }),
  createWorkflow({ on: actions.refreshOrderCosts, policy: 'first-only', load: async () => refreshCosts }),
  createWorkflow({ on: actions.refreshOrderCosts, policy: 'first-only', load: async () => fetchMissingFigures }),
  createWorkflow({
    on: [setLimitPrice, setStopPrice, setOrderType],
    policy: 'latest',
    delay: COSTS_DELAY,
    // The same three actions are in changesOfCosts, so one change of price or type asks for costs
    // and for limits in workflows that don't wait for each other.
    load: async () => refetchLimits,
  }),
  createWorkflow({ on: actions.reviewOrder, policy: 'first-only', load: async () => onReviewOrder }),
  createWorkflow({ on: actions.createOrder, policy: 'first-only', load: async () => onCreateOrder }),
  createWorkflow({ on: actions.restartOrderCostsPolling, policy: 'latest', load: async () => keepReviewedCostsFresh }),
];
