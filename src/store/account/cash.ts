import type { TradingType } from '@/core/schemas/accountKinds';
import type { Cash } from '@/core/schemas/accountSummaries';
import { createMovingAccountStore, createReader } from '@/core/util/stores';
import {
  calculateCfdGrossPpl,
  getCashToInvest,
  getCfdResultBreakdownTotal,
  getCurrentResult,
  getFreeForStocks,
  getFreeFunds,
  getFundsReservedForOrders,
  getPortfolioValue,
  getTradableFunds,
} from './accountFigures';

/** The current account's cash, as its last summary or message had it. Nothing before the first. */
export const useCashStore = createMovingAccountStore<{ cash?: Cash }>(() => ({}));

export const setCash = (cash: Cash): void => useCashStore.setState({ cash });

/** Getters and hooks of a figure give nothing while there is no record, or no such figure in it. */
const readRecord = createReader(useCashStore);
const read = <Args extends unknown[], Figure>(select: (cash: Cash, ...args: Args) => Figure | null | undefined) =>
  readRecord(({ cash }, ...args: Args): Figure | undefined => (cash && select(cash, ...args)) ?? undefined);

export const getAccountCash = (): Cash | undefined => useCashStore.getState().cash;
/** With `forceUndefined` it gives nothing and follows nothing. */
export const useCash = ({ forceUndefined = false } = {}): Cash | undefined =>
  useCashStore(({ cash }) => (forceUndefined ? undefined : cash));

export const [getCashTotal, useCashTotal] = read((cash) => cash.total);
export const [getCashPpl, useCashPpl] = read((cash) => cash.ppl);
export const [getCashRealisedResult] = read((cash) => cash.result);

export const [getCfdFreeFunds, useCfdFreeFunds] = read((cash) => cash.free);
export const [, useCfdGrossPpl] = read(calculateCfdGrossPpl);
export const [, useCfdFxFee] = read((cash) => cash.fxFee);
export const [, useCfdDividendAdjustments] = read((cash) => cash.dividend);
export const [, useCfdOvernightInterest] = read((cash) => cash.interest);
export const [, useCfdResultBreakdownTotal] = read(getCfdResultBreakdownTotal);
export const [, useCfdMargin] = read((cash) => cash.margin);
/** While nothing is held as margin, nothing is at risk, however little money there is; but a debt isn't healthy. */
export const [, useCfdMarginIndicator] = read(({ indicator, margin, total }) => (margin !== 0 ? indicator : total < 0 ? undefined : 100));
/** Draws again only when the answer changes, not with every price. */
export const useCompareCfdFreeFunds = (compare: (free: number | undefined) => boolean): boolean =>
  useCashStore(({ cash }) => compare(cash?.free ?? undefined));

export const [getEquityInvestPotFreeFunds, useEquityInvestPotFreeFunds] = read((cash) => cash.investPot);
export const [, useCashToInvest] = read(getCashToInvest);
export const [getEquitySpendingPotFreeFunds, useEquitySpendingPotFreeFunds] = read((cash) => cash.spendingPot);
/** @public */
export const [getEquityStockInvestment, useEquityStockInvestment] = read((cash) => cash.stockInvestment);
export const [, useEquityNetDeposit] = read((cash) => cash.netDeposit);
export const [, useEquityFundsReservedForOrders] = read(getFundsReservedForOrders);
export const [, useEquityFreeForStocks] = read(getFreeForStocks);
export const [, useEquityPortfolioValue] = read(getPortfolioValue);
export const [, useEquityCurrentResult] = read(getCurrentResult);

export const [, useFreeFunds] = read((cash, isCfd: boolean) => getFreeFunds(cash, isCfd));
export const [, useTradableFunds] = read((cash, tradingType: TradingType | undefined) => getTradableFunds(cash, tradingType));
