/*
 * Holds the single open ticket and is the place through which it is read and changed. Reads go
 * through selectors that yield undefined or a neutral value when no ticket is open, and are
 * offered as plain getters, as hooks, or as both. Changes are pure functions from one ticket to
 * the next, applied by one helper that ignores them once the ticket has closed. Calculations on
 * the ticket lie in `cfdTicket`; here they are combined with the live position, which the ticket
 * knows by its id alone.
 */
import { replaceEqualDeep } from '@tanstack/query-core';
import { useRef } from 'react';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useGetLastValidValue } from '@/core/util/hooks';
import { round } from '@/core/util/rounding';
import { createAccountStore, createReader } from '@/core/util/stores';
import type { Instrument } from '@/features/instruments/instrument';
import { type QuantityType, extractInstrumentQuantityType } from '@/features/instruments/instrumentFacts';
import { getPosition, getPositionQuantity, usePositionQuantity } from '@/store/account/positions';
import {
  type CfdTicket,
  type CfdTicketPosition,
  type CfdTradeCosts,
  type CfdTradeTab,
  type SuggestedOrderValueParams,
  changeDirection,
  changeMeasure,
  estimateQuantity,
  estimateValue,
  followPosition,
  getLimitStopPrice,
  getPriceForEstimations,
  isClosing,
  isReducing,
} from './cfdTicket';

/**
 * An absent `screenState` is what closed means throughout; there is no separate flag to keep in
 * step.
 */
type State = { screenState?: CfdTicket };

/** The one open ticket of a CFD account. */
export const useCfdTradeStore = createAccountStore<State>(() => ({}));

/** Nothing closes it. */
export const setCfdTradeScreenState = (screenState: CfdTicket | undefined): void => useCfdTradeStore.setState({ screenState });

/** What comes late doesn't open a closed ticket again. */
export function changeCfdTicket(change: (ticket: CfdTicket) => CfdTicket): void {
  const { screenState } = useCfdTradeStore.getState();
  const next = screenState && change(screenState);
  // A change that returns the very same ticket writes nothing and wakes no subscriber. Functions
  // passed in should therefore return their argument when nothing differs, and a new object
  // otherwise, never a mutated one.
  if (next !== screenState) useCfdTradeStore.setState({ screenState: next });
}

/** For what is done in the open ticket: whether that is still there, and not another one. */
export function watchCfdTicket(): { isHere: () => boolean; hasClosed: Promise<void> } {
  // Call it while the ticket is open. Once that ticket has closed the answer stays false, even if
  // another opens later, because the subscription ends with the first close. Replacing one ticket
  // directly by another isn't noticed: the state has to become empty in between.
  let isHere = useCfdTradeStore.getState().screenState !== undefined;
  const hasClosed = new Promise<void>((resolve) => {
    const stop = useCfdTradeStore.subscribe(({ screenState }) => {
      if (screenState) return;
      isHere = false;
      stop();
      resolve();
    });
  });
  // `isHere` is a function because a plain boolean would be fixed at its value of this moment.
  return { isHere: () => isHere, hasClosed };
}

// Selectors. Without a ticket they give nothing.

const ofTicket =
  <Value>(select: (ticket: CfdTicket) => Value) =>
  ({ screenState }: State): Value | undefined =>
    screenState && select(screenState);
/** Until the service has told what an order costs, nobody knows it of any amount. */
const ofCosts = <Value>(select: (costs: CfdTradeCosts) => Value) =>
  ofTicket(({ costsByTradingDirection, direction, quantity, orderValue }) => {
    const costs = costsByTradingDirection[direction];
    // Without rates, a quantity of 5 gives undefined, as its cost is unknown. With neither
    // quantity nor value entered the costs are passed on even then, since nothing costs nothing.
    return costs.rates || !(quantity || orderValue) ? select(costs) : undefined;
  });

export const selectCfdTradeIsOpen = ({ screenState }: State): boolean => screenState !== undefined;
export const selectCfdTradeMarginSwapData = ofCosts(({ marginSwapData }) => marginSwapData);
export const selectCfdTradeMargin = ofCosts(({ marginSwapData }) => marginSwapData.margin);
export const selectCfdTradeSpread = ofCosts(({ spread }) => spread);
export const selectCfdTradeFxFee = ofCosts(({ fxFee }) => fxFee);
/**
 * A missing total means two things. With rates it is unknown and stays undefined; without rates
 * this line is reached for an empty amount alone, and then the cost is 0.
 */
export const selectCfdTradeTotalClosingCost = ofCosts(({ totalClosingCost, rates }) => totalClosingCost ?? (rates ? undefined : 0));
/** Of a quantity there is none before the first price. */
export const selectCfdTradeOrderValue = ofTicket(({ isValueOrder, quantity, orderValue }) =>
  isValueOrder || orderValue || !quantity ? orderValue : undefined,
);
/**
 * This is the function from `cfdTicket` that reads a ticket, not the one of the same name in
 * `openCfdTrade.ts` that reads a request.
 */
export const selectCfdTradeLimitStopPrice = ofTicket(getLimitStopPrice);
export const selectIsSnappedToMaxValue = ({ screenState }: State): boolean => screenState?.isSnappedToMaxValue ?? false;
/** @public */
export const selectPriceForEstimations = ({ screenState }: State, direction: TradingDirection | undefined): number =>
  screenState && direction ? getPriceForEstimations(screenState, direction) : 0;

/**
 * Each selector yields a pair: a getter for code outside rendering and a hook for components. The
 * exports below take the half they need, so a leading comma means that just the hook is used.
 * Parameters after the state become arguments of the getter or hook.
 */
const read = createReader(useCfdTradeStore);

export const [getCfdTradeScreenState] = read(({ screenState }) => screenState);
export const [getCfdTradeIsOpen] = read(selectCfdTradeIsOpen);
export const [getCfdTradeScreenTicker, useCfdTradeTicker] = read(ofTicket(({ ticker }) => ticker));
export const [, useCfdTradeSelectedTab] = read(ofTicket(({ tab }) => tab));
export const [, useCfdTradeDirection] = read(ofTicket(({ direction }) => direction));
export const [, useCfdTradeIsValueOrder] = read(ofTicket(({ isValueOrder }) => isValueOrder));
export const [, useCfdTradeQuantity] = read(ofTicket(({ quantity }) => quantity));
/** Nothing while nobody can tell how much an order for money buys. */
export const [, useCfdTradeKnownQuantity] = read(
  ofTicket(({ isValueOrder, orderValue, quantity }) => (isValueOrder && orderValue && !quantity ? undefined : quantity)),
);
export const [, useCfdTradeOrderValue] = read(selectCfdTradeOrderValue);
export const [getCfdTradeLimitStopPrice, useCfdTradeLimitStopPrice] = read(selectCfdTradeLimitStopPrice);
export const [, useCfdTradeExistingOpenPositionId] = read(ofTicket(({ existingOpenPositionId }) => existingOpenPositionId));
/** @public */
export const [getCfdTradeIsSnappedToMaxValue, useCfdTradeIsSnappedToMaxValue] = read(selectIsSnappedToMaxValue);
export const [getCfdTradeMargin, useCfdTradeMargin] = read(selectCfdTradeMargin);
export const [, useCfdTradeMarginSwapData] = read(selectCfdTradeMarginSwapData);
export const [, useCfdTradeSpread] = read(selectCfdTradeSpread);
export const [, useCfdTradeFxFee] = read(selectCfdTradeFxFee);
export const [, useCfdTradeTotalClosingCost] = read(selectCfdTradeTotalClosingCost);
export const [getSuggestedOrderValueLoggingValue] = read(
  ({ screenState }): SuggestedOrderValueParams | undefined => screenState?.suggestedOrderValueParams,
);
/**
 * Looks at the field that the user types into: the value for an order for money, the quantity
 * otherwise. Without a ticket it is true as well.
 */
export const [, useCfdTradeIsInputZero] = read(
  ({ screenState }) => !(screenState?.isValueOrder ? screenState.orderValue : screenState?.quantity),
);

/** These fields alone. */
export function usePartialCfdTradeScreenState<Name extends keyof CfdTicket>(names: readonly Name[]): Pick<CfdTicket, Name> | undefined {
  // The selector builds a new object on each run, which would look like a change each time. The
  // ref keeps the last result so that it can be handed out again.
  const last = useRef<Pick<CfdTicket, Name>>(undefined);
  return useCfdTradeStore(({ screenState }) => {
    const next = screenState && (Object.fromEntries(names.map((name) => [name, screenState[name]])) as Pick<CfdTicket, Name>);
    // `replaceEqualDeep` returns the former object when the contents are equal, so components
    // render again when one of the named fields differs and not at each quote.
    return (last.current = replaceEqualDeep(last.current, next));
  });
}

// Estimates for the ticket's direction

export const [estimateCfdTradeOrderValueFromQuantity] = read(
  ({ screenState }, quantity: number) => screenState && estimateValue(screenState, quantity),
);
export const [estimateCfdTradeQuantityFromValue] = read(
  ({ screenState }, value: number) => screenState && estimateQuantity(screenState, value),
);
/**
 * Turns the quantity that needs no margin in the ticket's direction into money. It is 0 without a
 * ticket, and also when the value can't be estimated yet.
 */
export const [, useCfdTradeOrderNoMarginRequiredValueThreshold] = read(({ screenState }) => {
  if (!screenState) return 0;
  const { costsByTradingDirection, direction } = screenState;
  return estimateValue(screenState, costsByTradingDirection[direction].noMarginRequiredQuantityThreshold) ?? 0;
});

export const getCfdTradeInstrumentQuantityType = (instrument: Instrument): QuantityType | undefined =>
  extractInstrumentQuantityType(instrument);

// Limits

type Maybe<Value> = Value | null | undefined;

export const [, useCfdTradeIsMaxLimitExceeded] = read(
  ({ screenState }, limits: Maybe<{ maxOpenValue: number; maxOpenQuantity: number }>): boolean => {
    if (!limits || !screenState) return false;
    const { isValueOrder, orderValue, quantity } = screenState;
    // Money is compared in cents, so that a remainder from calculation doesn't count: 100.004
    // against a maximum of 100 is not exceeded, 100.01 is. Quantities are compared as they are. An
    // amount equal to the maximum is allowed.
    return isValueOrder ? round(orderValue, 2) > round(limits.maxOpenValue, 2) : quantity > limits.maxOpenQuantity;
  },
);

/** Nothing entered isn't too little. */
export const [, useCfdTradeIsBelowMinLimit] = read(
  ({ screenState }, limits: Maybe<{ minTradeQuantity: number; minTradeValue: number }>): boolean => {
    if (!limits || !screenState) return false;
    const { isValueOrder, orderValue, quantity } = screenState;
    if (!orderValue && !quantity) return false;
    // The same rounding works in the user's favour here: 9.999 against a minimum of 10 becomes
    // 10.00 and is enough.
    return isValueOrder ? round(orderValue, 2) < round(limits.minTradeValue, 2) : quantity < limits.minTradeQuantity;
  },
);

// The position that the ticket changes

export const getCfdTradeExistingPosition = (): CfdTicketPosition | undefined =>
  getPosition(getCfdTradeScreenState()?.existingOpenPositionId);

export function getCfdTradeIsClosingPosition(): boolean {
  const ticket = getCfdTradeScreenState();
  // Compares with the position as it is at this moment, whereas the hooks below go by the last
  // quantity known. After the position has gone the two can differ.
  return !!ticket && isClosing(ticket, getPositionQuantity(ticket.existingOpenPositionId));
}

/** The ticket's own order may have closed it, and not have ended yet: until then the ticket stays one that closes. */
export const useCfdTradeExistingPositionQuantity = (): number | undefined =>
  useGetLastValidValue(usePositionQuantity(useCfdTradeExistingOpenPositionId()));

export function useCfdTradeIsReducingPosition(): boolean {
  // The quantity is read by its own hook and then used inside the selector, so the result follows
  // changes of the ticket and of the position alike.
  const quantity = useCfdTradeExistingPositionQuantity();
  return useCfdTradeStore(({ screenState }) => !!screenState && isReducing(screenState, quantity));
}

/** The order takes all that there is of the position. */
export function useCfdTradeIsClosingPosition(): boolean {
  // Both hooks must run on each render. Reading this one first and combining afterwards ensures
  // it; placed behind the `&&` it would be skipped whenever the ticket isn't snapped.
  const isReducingPosition = useCfdTradeIsReducingPosition();
  return useCfdTradeIsSnappedToMaxValue() && isReducingPosition;
}

// Setters. What changes the costs lies in `cfdTradeAmounts.ts`.

const setter =
  <Args extends unknown[]>(change: (ticket: CfdTicket, ...args: Args) => CfdTicket) =>
  (...args: Args): void =>
    changeCfdTicket((ticket) => change(ticket, ...args));

/**
 * For callers the ticket argument disappears: `setter` supplies the current one and passes their
 * arguments behind it. With no ticket open the call has no effect.
 */
export const setCfdTradeTab = setter((ticket, tab: CfdTradeTab) => ({ ...ticket, tab }));
export const setCfdTradeDirection = setter((ticket, direction: TradingDirection) =>
  changeDirection(ticket, direction, getCfdTradeExistingPosition()),
);
export const setCfdTradeIsValueOrder = setter(changeMeasure);
/**
 * Adds to what was noted before, and newer values win: `{ a: 1 }` merged with `{ a: 2, b: 3 }`
 * gives `{ a: 2, b: 3 }`.
 */
export const mergeCfdTradeAssociatedOrderLoggingValue = setter((ticket, value: Record<string, unknown>) => ({
  ...ticket,
  associatedOrderLoggingValue: { ...ticket.associatedOrderLoggingValue, ...value },
}));
/** Does nothing unless the order reduces a position. */
export const setCfdTradeIsSnappedToMaxValue = setter((ticket, isSnapped: boolean) => {
  const position = getCfdTradeExistingPosition();
  // Snapping is refused when the ticket doesn't reduce the position, but releasing works in either
  // case. The amount is then brought in line with the position in the same change, so no
  // subscriber sees the new flag with the old amount.
  const isSnappedToMaxValue = isSnapped && isReducing(ticket, position?.quantity);
  return followPosition({ ...ticket, isSnappedToMaxValue }, position);
});

/**
 * Hands out the module's own function, so its reference is stable and can stand in dependency
 * lists without causing effects to run again.
 */
export const useCfdTradeSetIsValueOrder = () => setCfdTradeIsValueOrder;
/** @public */
export const useCfdTradeSetIsSnappedToMaxValue = () => setCfdTradeIsSnappedToMaxValue;
export const useCfdTradeSetAssociatedOrderLoggingValue = () => mergeCfdTradeAssociatedOrderLoggingValue;
