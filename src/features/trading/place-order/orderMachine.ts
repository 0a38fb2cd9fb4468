import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import type { AssetOrderProgress } from '@/core/schemas/orders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import type { ExchangeRate } from '../equity/equityOrderCosts';

// The way of an order, the same in every ticket:
//
//   editing → validating → reviewing → sending → placed → done
//                              ↑          ↓ ↘        ↗
//                              └────── refused ← perhaps-placed
//
// What is reviewed is frozen. It is sent by the first press and by no other, unless the service refused it. Without an answer it may
// have been placed: then it is looked for, never sent again, until it is plain that it wasn't.

export type OrderCosts = {
  /** Of how many shares, without sign. */
  quantity: number;
  /** What the shares alone are worth, without sign. */
  value: number;
  /** By name. */
  costs: Record<string, number>;
  total: number;
  exchangeRate: ExchangeRate | null;
  /** Of one coin, where the receipt names it. */
  price?: number;
};

/** One of the two is there. Without sign. */
type Amount = { quantity: number; value?: undefined } | { value: number; quantity?: undefined };

/** An order as it was validated. Its request is its ticket's own business. */
export type ReviewedOrder<Request = unknown> = Amount & {
  ticker: string;
  direction: TradingDirection;
  type: 'MARKET' | 'LIMIT' | 'STOP' | 'STOP_LIMIT';
  /** In which it is paid or credited. */
  currency: string;
  /** What it waits for. */
  targetPrice?: number;
  /** Of just this amount. */
  costs?: OrderCosts;
  request: Request;
};

export type OrderPhase = 'editing' | 'validating' | 'reviewing' | 'sending' | 'refused' | 'perhaps-placed' | 'placed' | 'done';

/** Of an order by value, which may be filled in several parts. */
export type OrderFill = { filledQuantity: number; price: number };

type State = {
  phase: OrderPhase;
  /** From the review on. */
  order?: ReviewedOrder;
  /** Once it is placed. */
  progress?: AssetOrderProgress;
  /** From the account's holdings and orders, while the service says nothing: its word counts more. */
  isInferred?: boolean;
  fills: OrderFill[];
  /** On the service's clock. */
  userActionTimestamp?: number;
  responseReceivedTimestamp?: number;
};

const initialState: State = { phase: 'editing', fills: [] };

const finalStatuses: readonly string[] = ['FILLED', 'CANCELLED', 'REJECTED'];
const placedStatuses: readonly string[] = ['PLACED', 'PARTIALLY_FILLED', ...finalStatuses];
export const isFinalStatus = ({ orderStatus }: AssetOrderProgress): boolean => finalStatuses.includes(orderStatus);

/** Only `sendOrder.ts` takes an order further than to its review. */
export const orderSlice = createSlice({
  name: 'order',
  initialState,
  reducers: {
    validationStarted(state) {
      if (state.phase === 'editing') state.phase = 'validating';
    },
    /** Back to the ticket: a check failed, or the customer left the review. What was sent stays. */
    editingResumed(state) {
      const { phase } = state;
      return phase === 'validating' || phase === 'reviewing' || phase === 'refused' ? initialState : state;
    },
    reviewOpened: (state, { payload: order }: PayloadAction<ReviewedOrder>) =>
      state.phase === 'editing' || state.phase === 'validating' ? { ...initialState, phase: 'reviewing' as const, order } : state,
    /** Prices move while the customer reads. */
    costsUpdated(state, { payload: costs }: PayloadAction<OrderCosts>) {
      if (state.order && canSend(state)) state.order.costs = costs;
    },
    sendingStarted(state, { payload: now }: PayloadAction<number>) {
      if (!canSend(state)) return;
      state.phase = 'sending';
      state.userActionTimestamp = now;
    },
    refused(state) {
      if (state.phase === 'sending' || state.phase === 'perhaps-placed') state.phase = 'refused';
    },
    answerMissed(state) {
      if (state.phase === 'sending') state.phase = 'perhaps-placed';
    },
    /** It is with the service: whatever is told of it later, it stays placed. */
    progressed(state, { payload }: PayloadAction<{ progress: AssetOrderProgress; isInferred: boolean; now: number }>) {
      const { progress, isInferred, now } = payload;
      if (!state.order || !wasSent(state)) return;
      const { filledQuantity, price, filledValue } = progress;
      // The value is that of all parts so far: one that adds nothing to it was told before.
      const isRepeated = !state.isInferred && !!filledValue && filledValue === state.progress?.filledValue;
      if (state.order.value !== undefined && !isInferred && !isRepeated && filledQuantity && price)
        state.fills.push({ filledQuantity, price });
      if (state.phase === 'done' && (isInferred || !state.isInferred)) return;
      const isPlaced = placedStatuses.includes(progress.orderStatus);
      // The end of an order needn't name again what was filled of it before.
      const known = progress.orderStatus === 'FILLED' || filledQuantity ? undefined : state.progress;
      state.progress = {
        ...progress,
        ...(known?.filledQuantity && {
          filledQuantity: known.filledQuantity,
          price: price || known.price,
          filledValue: progress.filledValue || known.filledValue,
          progress: progress.progress || known.progress,
        }),
        orderStatus: isPlaced ? progress.orderStatus : (state.progress?.orderStatus ?? 'PLACED'),
      };
      state.isInferred = isInferred;
      state.phase = isFinalStatus(state.progress) ? 'done' : 'placed';
      state.responseReceivedTimestamp ??= now;
    },
    ended: () => initialState,
  },
});

type Root = { order: State };

const canSend = ({ phase }: State): boolean => phase === 'reviewing' || phase === 'refused';
const wasSent = ({ phase }: State): boolean => phase !== 'editing' && phase !== 'validating' && !canSend({ phase } as State);

/** All of it, for the card that shows an order from its review to its end. */
export const selectOrderState = ({ order }: Root): State => order;
export const selectOrderPhase = ({ order }: Root): OrderPhase => order.phase;
export const selectReviewedOrder = ({ order }: Root): ReviewedOrder | undefined => order.order;
export const selectPlacedOrder = ({ order }: Root): AssetOrderProgress | undefined => order.progress;
export const selectCanSendOrder = ({ order }: Root): boolean => canSend(order);
/** From then on leaving the review leaves the ticket too. */
export const selectWasOrderSent = ({ order }: Root): boolean => wasSent(order);

export const getOrderState = (): State => getReduxState(selectOrderState);
export const useOrderPhase = (): OrderPhase => useReduxState(selectOrderPhase);
/** What the review shows and what is sent: one and the same. */
export const useReviewedOrder = (): ReviewedOrder | undefined => useReduxState(selectReviewedOrder);
export const usePlacedOrder = (): AssetOrderProgress | undefined => useReduxState(selectPlacedOrder);
export const useOrderFills = (): readonly OrderFill[] => useReduxState((state: Root) => state.order.fills);
