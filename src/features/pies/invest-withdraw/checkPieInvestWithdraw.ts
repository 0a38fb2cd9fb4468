import { round } from '@/core/util/rounding';
import type { PieOrderData, PieInvestWithdrawMode } from './pieInvestWithdrawSlice';

export type PieInvestWithdrawProblem =
  | { type: 'distribution' | 'zero-amount' | 'fetch-failed' | 'insufficient-funds' | 'min-amount' | 'max-amount'; ticker?: undefined }
  | { type: 'instrument-min' | 'instrument-max'; ticker: string };

type Input = {
  mode: PieInvestWithdrawMode;
  amount: number;
  withdrawAll: boolean;
  /** The customer says how much each slice gets. */
  isCustom: boolean;
  isDistributionComplete: boolean;
  fetchFailed: boolean;
  /** Orders and used cash are still those of an earlier amount. */
  isWaitingForOrders: boolean;
  usedPieCash: number;
  freeFunds: number;
  minAmount: number;
  /** What can be taken out. */
  maxAmount?: number;
  tickers: readonly string[];
  dataByTicker: Readonly<Record<string, PieOrderData>>;
  minInstrumentTradeValue: number;
  /** What a withdrawal can take from a slice. */
  getHeldValue: (ticker: string) => number;
};

/** What an investment costs the account: the pie's own cash pays first. */
export const getAmountFromFreeFunds = ({ amount, usedPieCash }: Pick<Input, 'amount' | 'usedPieCash'>): number =>
  Math.max(0, round(amount - usedPieCash, 2));

/** Of a pie that is worth less than the service's limit, nothing but all of it can be taken out. */
export const getLeastWithdrawal = ({ minAmount, maxAmount = Infinity }: Pick<Input, 'minAmount' | 'maxAmount'>): number =>
  Math.min(minAmount, maxAmount);

/** Prices move: who has chosen all of a slice a moment ago still sells all of it. */
const PRICE_LEEWAY = 0.01;

/** What keeps the amount from being reviewed: the first thing to mend, or nothing. */
export function checkPieInvestWithdraw(input: Input): PieInvestWithdrawProblem | undefined {
  const { mode, amount, withdrawAll, isCustom, usedPieCash, minAmount, maxAmount = Infinity, tickers, dataByTicker } = input;
  if (isCustom && !input.isDistributionComplete) return { type: 'distribution' };
  if (amount === 0) return { type: 'zero-amount' };
  if (input.fetchFailed) return { type: 'fetch-failed' };
  if (mode === 'withdraw' && !withdrawAll) {
    if (!isCustom && amount < getLeastWithdrawal(input)) return { type: 'min-amount' };
    if (amount > maxAmount) return { type: 'max-amount' };
  }
  if (input.isWaitingForOrders) return undefined;
  if (mode === 'invest') {
    const fromFreeFunds = getAmountFromFreeFunds(input);
    if (fromFreeFunds === 0 && minAmount > usedPieCash) return { type: 'zero-amount' };
    if (fromFreeFunds > input.freeFunds) return { type: 'insufficient-funds' };
  }
  const tooSmall = tickers.find((code) => {
    const { allShares, percent, change } = dataByTicker[code]!;
    return !allShares && percent !== 0 && change < input.minInstrumentTradeValue;
  });
  if (tooSmall !== undefined) return { type: 'instrument-min', ticker: tooSmall };
  if (mode === 'invest' || !isCustom) return undefined;
  const tooLarge = tickers.find((code) => dataByTicker[code]!.change > (1 + PRICE_LEEWAY) * input.getHeldValue(code));
  return tooLarge === undefined ? undefined : { type: 'instrument-max', ticker: tooLarge };
}
