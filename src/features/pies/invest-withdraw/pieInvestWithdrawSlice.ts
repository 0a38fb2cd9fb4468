import { type PayloadAction, createSelector, createSlice } from '@reduxjs/toolkit';
import { useReduxState } from '@/core/centralStore/centralStore';
import type { PieDistributionType, PieId, PieSlice } from '@/core/schemas/pies';
import { uniq } from '@/core/util/collections';
import { round } from '@/core/util/rounding';
import type { PieActionReviewBody, PieOrderRequest } from '../pieSchemas';
import { getPieHoldings } from '../pieStore';
import { generatePieActionReviewData } from '../review/generatePieActionReviewData';

export type PieInvestWithdrawMode = 'invest' | 'withdraw';

/** `percent` is a fraction of the amount. */
export type PieOrderData = PieOrderRequest & { percent: number };

export const PieInvestWithdrawAmountMaxPrecision = 2;
export const roundPieInvestWithdrawAmount = (amount: number): number => round(amount, PieInvestWithdrawAmountMaxPrecision);

type Limits = {
  /** Of one slice's order. */
  minInstrumentTradeValue: number;
  minAmount: number;
  /** What can be taken out. */
  maxAmount?: number;
  /** From which part of the holdings on all of them are sold. */
  withdrawAllThresholdCoef?: number;
};

export type OpenPieInvestWithdraw = Limits & {
  open: true;
  mode: PieInvestWithdrawMode;
  pieId: PieId;
  sourceUI: string;
  /** In the account's currency. */
  amount: number;
  distributionType: PieDistributionType;
  withdrawAll: boolean;
  /** In the order of the list. */
  tickers: readonly string[];
  dataByTicker: Record<string, PieOrderData>;
  usedPieCash?: { change: number; percent: number };
  /** What the pie held when the orders were asked for. */
  holdings?: readonly PieSlice[];
  fetchFailed: boolean;
  /** For which amount and distribution the orders were made. */
  ordersKey?: string;
};
export type PieInvestWithdrawState = { open: false } | OpenPieInvestWithdraw;

type Opening = Omit<
  OpenPieInvestWithdraw,
  'open' | 'amount' | 'withdrawAll' | 'dataByTicker' | 'usedPieCash' | 'holdings' | 'fetchFailed' | 'ordersKey'
>;

const toOrderData = (order: Partial<PieOrderRequest> & { ticker: string }, total: number): PieOrderData => {
  const { ticker, change = 0, allShares = false } = order;
  return { ticker, change, allShares, percent: total > 0 ? change / total : 0 };
};

/** What the orders on display belong to, and what they should. */
export const getOrdersKey = (state: PieInvestWithdrawState): string | undefined =>
  state.open ? `${state.amount}-${state.distributionType}` : undefined;

const whileOpen =
  <Payload>(change: (state: OpenPieInvestWithdraw, payload: Payload) => void) =>
  (state: PieInvestWithdrawState, { payload }: PayloadAction<Payload>) => {
    if (state.open) change(state, payload);
  };

/** Money on its way into a pie or out of it. */
export const pieInvestWithdrawSlice = createSlice({
  name: 'pieInvestWithdraw',
  initialState: { open: false } as PieInvestWithdrawState,
  reducers: {
    open: (_state, { payload }: PayloadAction<Opening>): PieInvestWithdrawState => ({
      ...payload,
      open: true,
      amount: 0,
      withdrawAll: false,
      dataByTicker: Object.fromEntries(payload.tickers.map((ticker) => [ticker, toOrderData({ ticker }, 0)])),
      fetchFailed: false,
    }),
    setAmount: whileOpen<number>((state, amount) => {
      state.amount = roundPieInvestWithdrawAmount(amount);
      // Orders that sell everything aren't those of an amount, though it may be the same.
      if (state.withdrawAll) {
        state.ordersKey = undefined;
        // Nor are they a split that the customer has chosen.
        if (state.distributionType === 'CUSTOM')
          for (const ticker of state.tickers)
            if (state.dataByTicker[ticker]!.allShares) state.dataByTicker[ticker] = toOrderData({ ticker }, state.amount);
      }
      state.withdrawAll = false;
    }),
    /** Everything is sold: the amount is what all of it is worth. */
    setWithdrawAll: whileOpen<number>((state, maxAmount) => {
      state.maxAmount = maxAmount;
      state.amount = maxAmount;
      state.withdrawAll = true;
    }),
    setDistributionType: whileOpen<PieDistributionType>((state, distributionType) => {
      state.distributionType = distributionType;
    }),
    /** Asks for the orders again. */
    fetchOrders() {},
    setOrders: whileOpen<
      Pick<OpenPieInvestWithdraw, 'holdings'> & { orders: readonly (Partial<PieOrderRequest> & { ticker: string })[]; usedPieCash: number }
    >((state, { orders, usedPieCash, holdings }) => {
      state.holdings = holdings;
      const { amount } = state;
      // Slices that have come since it was opened: an order that was left out would leave its money as cash.
      state.tickers = uniq([...state.tickers, ...orders.map(({ ticker }) => ticker)]);
      for (const ticker of state.tickers)
        state.dataByTicker[ticker] = toOrderData(orders.find((order) => order.ticker === ticker) ?? { ticker }, amount);
      state.usedPieCash = usedPieCash > 0 ? { change: usedPieCash, percent: amount > 0 ? usedPieCash / amount : 0 } : undefined;
      state.ordersKey = getOrdersKey(state);
    }),
    /** By the customer's own hand. */
    setOrderChange: whileOpen<{ ticker: string; change: number }>((state, { ticker, change }) => {
      state.dataByTicker[ticker] = toOrderData({ ticker, change: roundPieInvestWithdrawAmount(change) }, state.amount);
    }),
    setFetchFailed: whileOpen<boolean>((state, fetchFailed) => {
      state.fetchFailed = fetchFailed;
    }),
    close() {},
    closed: (): PieInvestWithdrawState => ({ open: false }),
  },
});

type Root = { pieInvestWithdraw: PieInvestWithdrawState };

export const selectPieInvestWithdraw = ({ pieInvestWithdraw }: Root): PieInvestWithdrawState => pieInvestWithdraw;

export const selectPieInvestWithdrawMode = ({ pieInvestWithdraw }: Root): PieInvestWithdrawMode =>
  pieInvestWithdraw.open ? pieInvestWithdraw.mode : 'invest';
/** @public */
export const usePieInvestWithdrawMode = (): PieInvestWithdrawMode => useReduxState(selectPieInvestWithdrawMode);

export const selectPieInvestWithdrawPieId = ({ pieInvestWithdraw }: Root): PieId | undefined =>
  pieInvestWithdraw.open ? pieInvestWithdraw.pieId : undefined;
/** @public */
export const usePieInvestWithdrawPieId = (): PieId | undefined => useReduxState(selectPieInvestWithdrawPieId);

export const getPieInvestWithdrawTotalAmount = ({ pieInvestWithdraw }: Root): number =>
  pieInvestWithdraw.open ? pieInvestWithdraw.amount : 0;

/** Those that will be sent: the same that are reviewed. */
export const selectPieInvestWithdrawOrders = createSelector([selectPieInvestWithdraw], (state): PieOrderRequest[] => {
  if (!state.open) return [];
  return state.tickers.flatMap((code) => {
    const { ticker, change, allShares } = state.dataByTicker[code]!;
    return change > 0 || allShares ? [{ ticker, change, allShares }] : [];
  });
});

export function getPieInvestWithdrawActionReviewRequestBody(root: Root): PieActionReviewBody {
  const orders = selectPieInvestWithdrawOrders(root);
  const holdings = getPieHoldings(selectPieInvestWithdrawPieId(root)) ?? [];
  return generatePieActionReviewData(holdings, selectPieInvestWithdrawMode(root) === 'invest' ? { buys: orders } : { sells: orders });
}
