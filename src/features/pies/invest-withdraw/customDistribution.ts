import type { PieSlice } from '@/core/schemas/pies';
import { round } from '@/core/util/rounding';
import type { PieOrderRequest } from '../pieSchemas';
import type { PieInvestWithdrawMode, PieInvestWithdrawState } from './pieInvestWithdrawSlice';

type Slice = Pick<PieSlice, 'ticker' | 'expectedShare' | 'result' | 'issues'>;
type Orders = { usedPieCash: number; orders: PieOrderRequest[] };

/** What a pie's money can go to, or come from. */
export const findTradedSlices = (slices: readonly Slice[], mode: PieInvestWithdrawMode) =>
  slices.filter(({ expectedShare, result, issues }) =>
    mode === 'withdraw' ? result.priceAvgValue > 0 : expectedShare > 0 && issues.every(({ severity }) => severity === 'INFORMATIVE'),
  );

/** The orders that the customer has put together. The pie's cash comes first, and may pay for all of a withdrawal. */
export function generateOrdersForCustomDistribution(state: PieInvestWithdrawState, pieCash: number, slices: readonly Slice[]): Orders {
  if (!state.open) return { usedPieCash: 0, orders: [] };
  const { mode, amount, dataByTicker } = state;
  if (mode === 'withdraw' && amount <= pieCash) return { usedPieCash: amount, orders: [] };
  return {
    usedPieCash: pieCash,
    orders: findTradedSlices(slices, mode).map(({ ticker }) => ({ ticker, change: dataByTicker[ticker]?.change ?? 0, allShares: false })),
  };
}

/** How much of the amount the customer has to give to the slices, and how much they have given. */
export function getCustomDistribution(state: PieInvestWithdrawState): { total: number; given: number } {
  if (!state.open) return { total: 0, given: 0 };
  const { mode, amount, usedPieCash, tickers, dataByTicker } = state;
  const fromCash = mode === 'withdraw' ? (usedPieCash?.change ?? 0) : 0;
  const given = tickers.reduce((sum, ticker) => sum + dataByTicker[ticker]!.change, 0);
  return { total: Math.max(0, round(amount - fromCash, 2)), given: round(given, 2) };
}
