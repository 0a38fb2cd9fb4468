/*
 * Takes what is entered into the CFD ticket and keeps the ticket's costs in step with the service.
 * A setter changes the store at once and then schedules a debounced request. When that runs, it
 * reads the ticket as it is by then and asks by value or by quantity. The answer is written back
 * only if the ticket still calls for it. The hooks at the end just hand out the plain setters.
 */
import type { CfdInstrumentSettings } from '@/core/schemas/orders';
import { type Quote, getQuote } from '@/core/socket/quotes';
import { debounce } from '@/core/util/debounce';
import {
  type CfdQuantityInfo,
  type CfdValueInfo,
  useGetCfdInstrumentSettings,
  useGetTradingAdditionalInfoForQuantity,
  useGetTradingAdditionalInfoForValue,
} from '../cfdInstrumentEndpoints';
import {
  type CfdCostsRequest,
  type CfdTicket,
  type SuggestedOrderValueParams,
  applyInfoForEstimations,
  applyQuantityInfo,
  applyValueInfo,
  changePendingOrder,
  enterBoth,
  enterQuantity,
  enterValue,
  getCostsRequest,
  isAnswerMeant,
} from '../ticket/cfdTicket';
import {
  changeCfdTicket,
  getCfdTradeExistingPosition,
  getCfdTradeIsClosingPosition,
  getCfdTradeScreenState,
} from '../ticket/cfdTradeStore';

// What the service says

/** As far as it is known. */
export const getCfdInstrumentSettings = (ticker: string, targetPrice?: number): CfdInstrumentSettings | undefined =>
  useGetCfdInstrumentSettings.getData({ body: { ticker, targetPrice } }) ?? undefined;

/** `positionId`: nothing for a new position. Gives nothing when it fails. */
export async function fetchTradingAdditionalInfoForQuantity(
  ticker: string,
  positionId: string | undefined,
  quantity: number,
  targetPrice?: number,
): Promise<CfdQuantityInfo | undefined> {
  const query = { instrumentCode: ticker, positionId: positionId ?? '', quantity, targetPrice };
  const result = await useGetTradingAdditionalInfoForQuantity.execute({ query });
  return result.ok ? result.data : undefined;
}

/**
 * Works like the one for a quantity; after a failed call the caller leaves the costs in the ticket
 * as they are.
 */
export async function fetchTradingAdditionalInfoForValue(
  ticker: string,
  positionId: string | undefined,
  value: number,
  targetPrice?: number,
): Promise<CfdValueInfo | undefined> {
  const query = { instrumentCode: ticker, positionId: positionId ?? '', value, targetPrice };
  const result = await useGetTradingAdditionalInfoForValue.execute({ query });
  return result.ok ? result.data : undefined;
}

/**
 * This and the two below write with `changeCfdTicket` and not with `change`. An answer that went
 * through `change` would schedule the next request, and the two would keep each other going.
 */
export const updateCfdTradeCostsWithQuantityInfo = (info: CfdQuantityInfo, quantity: number, quote: Quote | null, isClosing: boolean) =>
  changeCfdTicket((ticket) => applyQuantityInfo(ticket, info, quantity, quote, isClosing));

export const updateCfdTradeCostsWithValueInfo = (info: CfdValueInfo, value: number, quote: Quote | null, isClosing: boolean) =>
  changeCfdTicket((ticket) => applyValueInfo(ticket, info, value, quote, isClosing));

export const maybeUpdateCfdTradeCostsForEstimationPurposes = (info: CfdQuantityInfo, quantity: number, quote: Quote | null) =>
  changeCfdTicket((ticket) => applyInfoForEstimations(ticket, info, quantity, quote));

/** The costs of the order on display. An answer that comes when it is another one says nothing any more. */
export async function fetchAndUpdateAdditionalInfo(): Promise<void> {
  const ticket = getCfdTradeScreenState();
  // Fixes what is asked before the wait. The amount passed on with the answer is taken from here,
  // not from the ticket, which may have moved on.
  const request = ticket && getCostsRequest(ticket);
  if (!request) return;
  const { ticker, existingOpenPositionId, amount, targetPrice } = request;
  if (request.isValueOrder) {
    const info = await fetchTradingAdditionalInfoForValue(ticker, existingOpenPositionId, amount, targetPrice);
    // The check must come after the wait, as the ticket can change meanwhile. The quote and
    // whether the order closes the position are read only now, so they are current when the answer
    // is applied.
    if (info && isStillMeant(request)) updateCfdTradeCostsWithValueInfo(info, amount, getQuote(ticker), getCfdTradeIsClosingPosition());
  } else {
    const info = await fetchTradingAdditionalInfoForQuantity(ticker, existingOpenPositionId, amount, targetPrice);
    if (info && isStillMeant(request)) updateCfdTradeCostsWithQuantityInfo(info, amount, getQuote(ticker), getCfdTradeIsClosingPosition());
  }
}

/**
 * Reads the ticket afresh instead of taking one from the caller. When there is no ticket any more,
 * the answer is dropped.
 */
function isStillMeant(request: CfdCostsRequest): boolean {
  const ticket = getCfdTradeScreenState();
  return !!ticket && isAnswerMeant(ticket, request);
}

// What the customer enters. The store has it at once, and its costs by estimate; the service is asked when the typing pauses.

export const fetchAdditionalInfoSoon = debounce(() => void fetchAndUpdateAdditionalInfo(), { wait: 250 });

/**
 * The store comes first, then the request. Typing 1, 12 and 125 at 100 ms intervals changes the
 * ticket three times but sends one request, for 125, once 250 ms have passed without a change.
 */
function change(recipe: (ticket: CfdTicket) => CfdTicket): void {
  changeCfdTicket(recipe);
  fetchAdditionalInfoSoon();
}

/**
 * The position is looked up when the change is applied, so the recipe works with the one held at
 * that moment.
 */
export const setCfdTradeQuantity = (quantity: number): void =>
  change((ticket) => enterQuantity(ticket, quantity, getCfdTradeExistingPosition()));

export const setCfdTradeValue = (orderValue: number): void =>
  change((ticket) => enterValue(ticket, orderValue, getCfdTradeExistingPosition()));

type Suggestion = { shouldSnapToMaxValue?: boolean; suggestedOrderValueParams?: SuggestedOrderValueParams };

/**
 * For callers that know both amounts, such as the link that takes over a held position. Without
 * options nothing is snapped.
 */
export const setCfdTradeValueAndQuantity = (
  amounts: { orderValue: number; quantity: number },
  { shouldSnapToMaxValue = false, suggestedOrderValueParams }: Suggestion = {},
): void =>
  change((ticket) => enterBoth(ticket, amounts, { shouldSnapToMaxValue, suggestedOrderValueParams }, getCfdTradeExistingPosition()));

/**
 * Goes through `change` as well, since a costs request carries a target price besides the amount.
 */
export const setCfdTradeIsPendingOrder = (isPendingOrder: boolean): void =>
  change((ticket) => changePendingOrder(ticket, { isPendingOrder }));

/** Of a pending order. */
export const setCfdTradeLimitStopPrice = (limitStopPrice: number | undefined): void =>
  change((ticket) => changePendingOrder(ticket, { limitStopPrice }));

/**
 * These three return module functions: the identity is the same on each render, and calling them
 * subscribes the component to nothing.
 */
export const useCfdTradeSetQuantityWithDebouncedAdditionalInfoFetch = () => setCfdTradeQuantity;
export const useCfdTradeSetValueWithDebouncedAdditionalInfoFetch = () => setCfdTradeValue;
export const useCfdTradeSetValueAndQuantityWithDebouncedAdditionalInfoFetch = () => setCfdTradeValueAndQuantity;
