import { NotReadyToTradeAccountCash } from '@/core/api/interceptors';
import type { TradingType } from '@/core/schemas/accountKinds';
import type { Cash } from '@/core/schemas/accountSummaries';
import type { OpenPosition } from '@/core/schemas/openPosition';
import { sortByDescending } from '@/core/util/collections';
import { round } from '@/core/util/rounding';

// What the service's records of cash and positions come to: every formula stands here, and an absent figure gives an absent
// result. In an invest account the parts make the whole:
//   total = free for stocks + spending pot + reserved for orders + portfolio value
//   total - net deposit = current result

type Amount = number | null | undefined;

/** Nothing when none of them is there. What adding leaves at the end of a number (0.1 + 0.2) is gone. */
function add(...amounts: Amount[]): number | undefined {
  const present = amounts.filter((amount) => typeof amount === 'number');
  return present.length > 0
    ? round(
        present.reduce((sum, amount) => sum + amount),
        8,
      )
    : undefined;
}

// Invest and crypto accounts

export const getFundsReservedForOrders = (cash: Cash): number | undefined => cash.blockedForStocks ?? undefined;

/** What the service has reserved for orders isn't in the pot any more. */
export const getFreeForStocks = (cash: Cash): number | undefined => cash.investPot ?? undefined;

/** The account's cash, as every page counts it: what orders hold stands beside it. With the card's money where that has no place of its own. */
export const getCashToInvest = (cash: Cash, isCardIncluded = false): number | undefined =>
  add(cash.investPot, isCardIncluded ? cash.spendingPot : undefined);

/** What the holdings are worth now, with the cash that lies in pies: the sum of the rows in the list of investments. */
export function getPortfolioValue(cash: Cash): number | undefined {
  if (cash === NotReadyToTradeAccountCash) return 0;
  return typeof cash.stockInvestment === 'number' ? add(cash.stockInvestment, cash.ppl, cash.pieCash) : undefined;
}

/** Of all that was ever held, so that a sale doesn't change it. The value chart's history ends where this begins. */
export const getCurrentResult = (cash: Cash): number | undefined => add(cash.result, cash.ppl);

// Every account

export const getFreeFunds = (cash: Cash, isCfd: boolean): number | undefined => (isCfd ? (cash.free ?? undefined) : getFreeForStocks(cash));

/** Nothing for an account in which nothing is traded. */
export function getTradableFunds(cash: Cash, tradingType: TradingType | undefined): number | undefined {
  const isTraded = tradingType && tradingType !== 'CASH_ISA' && tradingType !== 'UNKNOWN';
  return isTraded ? getFreeFunds(cash, tradingType === 'CFD') : undefined;
}

// The result of CFD positions, of the whole account or of one of them

export const calculateCfdGrossPpl = ({ ppl, fxFee = 0 }: { ppl: number; fxFee?: number }): number => add(ppl, -fxFee)!;

export const calculateCfdResultBreakdownTotal = ({
  ppl,
  dividendAdjustments,
  overnightInterest,
}: {
  ppl: number | undefined;
  dividendAdjustments?: number;
  overnightInterest?: number;
}): number | undefined => (ppl === undefined ? undefined : add(ppl, dividendAdjustments, overnightInterest));

const toBreakdown = ({ ppl, dividend, interest }: Pick<Cash | OpenPosition, 'ppl' | 'dividend' | 'interest'>) => ({
  ppl,
  dividendAdjustments: dividend,
  overnightInterest: interest,
});
export const getCfdResultBreakdownTotal = (record: Cash | OpenPosition): number | undefined =>
  calculateCfdResultBreakdownTotal(toBreakdown(record));

const totals = {
  totalPpl: (position: OpenPosition) => position.ppl,
  totalGrossPpl: calculateCfdGrossPpl,
  totalFxFee: (position: OpenPosition) => position.fxFee,
  totalDividendAdjustments: (position: OpenPosition) => position.dividend,
  totalOvernightInterest: (position: OpenPosition) => position.interest,
  totalResultBreakdownTotal: getCfdResultBreakdownTotal,
};
export type CfdTotal = keyof typeof totals;

export const getCfdTotal = (positions: readonly OpenPosition[], total: CfdTotal): number | undefined =>
  add(...positions.map((position) => totals[total](position)));

/** Long and short ones take from each other. */
export const getTotalQuantity = (positions: readonly OpenPosition[]): number => add(...positions.map(({ quantity }) => quantity)) ?? 0;

// Parts of a holding. "By hand" is outside of pies.

export const extractPositionManualQuantity = ({ quantity, autoInvestQuantity }: OpenPosition): number =>
  autoInvestQuantity ? Math.max(0, add(quantity, -autoInvestQuantity)!) : quantity;

/** Nothing of it can be sold by hand. */
export const extractIsPieOnlyPosition = (position: OpenPosition | undefined): boolean =>
  !!position?.autoInvestQuantity && extractPositionManualQuantity(position) === 0;

/** A service that names no sellable part has locked none. */
export const getSellableQuantity = (position: OpenPosition): number => position.sellableQuantity ?? extractPositionManualQuantity(position);

/** Held by hand and yet not to be sold now: on its way in, granted as a bonus, or promised to an order. */
export const getLockedQuantity = (position: OpenPosition): number =>
  Math.max(0, add(extractPositionManualQuantity(position), -getSellableQuantity(position))!);

// How an account is spread over instruments

export type Allocation = { ticker: string; percent: number };
export type AllocationItem = ({ type: 'instrument' } & Allocation) | { type: 'others' | 'freeFunds'; percent: number };

export const AssetsAllocationMaxInstrumentsCount = 100;
export const AssetsAllocationMinSignificantPercent = 0.5;

type Instruments = Readonly<Record<string, unknown>>;

const getValue = ({ value }: OpenPosition) => value ?? 0;
const getMargin = ({ margin }: OpenPosition) => margin ?? 0;

/** The largest first. An instrument that the catalogue lacks can't be shown, but counts. */
function getShares(positions: readonly OpenPosition[], instrumentsByTicker: Instruments, getWeight: typeof getValue): Allocation[] {
  const weights = new Map<string, number>();
  for (const position of positions) {
    weights.set(position.code, (weights.get(position.code) ?? 0) + Math.max(0, getWeight(position)));
  }
  const sum = [...weights.values()].reduce((total, weight) => total + weight, 0);
  const shares = [...weights].map(([ticker, weight]) => ({ ticker, percent: (weight / sum) * 100 }));
  return sortByDescending(
    shares.filter(({ ticker, percent }) => percent > 0 && instrumentsByTicker[ticker]),
    ({ percent }) => percent,
  );
}

/** As it is shown: otherwise every price that moves would draw all of them anew. */
const show = <Item extends { percent: number }>(item: Item): Item => ({ ...item, percent: round(item.percent, 2) });

export const getAllocations = (positions: readonly OpenPosition[], instrumentsByTicker: Instruments): Allocation[] =>
  getShares(positions, instrumentsByTicker, getValue).map(show);

/** Gathers at the end what is small, or one too many. */
function toItems(shares: readonly Allocation[]): AllocationItem[] {
  const items = shares
    .filter(({ percent }) => percent >= AssetsAllocationMinSignificantPercent)
    .slice(0, AssetsAllocationMaxInstrumentsCount)
    .map((share): AllocationItem => ({ type: 'instrument', ...share }));
  const others = items.reduce((rest, { percent }) => rest - percent, shares.length > 0 ? 100 : 0);
  return round(others, 2) > 0 ? [...items, { type: 'others', percent: others }] : items;
}

/** `minOthersPercent` keeps the gathered ones large enough to press. */
export const getEquityAllocationItems = (
  positions: readonly OpenPosition[],
  instrumentsByTicker: Instruments,
  minOthersPercent = 0,
): AllocationItem[] =>
  toItems(getShares(positions, instrumentsByTicker, getValue)).map((item) =>
    show(item.type === 'others' ? { ...item, percent: Math.max(item.percent, minOthersPercent) } : item),
  );

/** The free funds' share of the account's total, then the rest by the margin that each instrument takes. */
export function getCfdAllocationItems(
  positions: readonly OpenPosition[],
  instrumentsByTicker: Instruments,
  total = 0,
  freeFunds = 0,
): AllocationItem[] {
  const freeShare = total > 0 ? Math.min(1, Math.max(0, freeFunds / total)) : 0;
  const items = toItems(getShares(positions, instrumentsByTicker, getMargin)).map((item) => ({
    ...item,
    percent: item.percent * (1 - freeShare),
  }));
  return (freeShare > 0 ? [{ type: 'freeFunds' as const, percent: freeShare * 100 }, ...items] : items).map(show);
}
