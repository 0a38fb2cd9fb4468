import type { Pie, PieAction, PieAutoInvestRecurringPayment, PieResult, PieSlice } from '@/core/schemas/pies';

const NOTICEABLE_DRIFT = 0.03;

// What a pie's record says. Nothing comes out where there is no pie.

type Maybe<Value> = Value | null | undefined;

export const extractPieName = (pie: Maybe<Pie>) => pie?.settings.name;
export const extractPieIcon = (pie: Maybe<Pie>) => pie?.settings.icon;
export const extractPieIconType = (pie: Maybe<Pie>) => pie?.settings.iconType;
export const extractPieSlices = (pie: Maybe<Pie>) => pie?.instruments;
export const extractPieSlicesTickers = (pie: Maybe<Pie>): string[] => pie?.instruments.map(({ ticker }) => ticker) ?? [];
/** Enough to ask what may be invested at least. */
export const extractPieSlicesWithoutTradingInfo = (pie: Maybe<Pie>) =>
  pie?.instruments.map(({ ticker, expectedShare, issues }) => ({ ticker, expectedShare, issues }));
export const extractPieGoal = (pie: Maybe<Pie>) => pie?.settings.goal || undefined;
export const extractPieDividendCashAction = (pie: Maybe<Pie>) => pie?.settings.dividendCashAction;
export const extractPieRecurringPayment = (pie: Maybe<Pie>) => pie?.settings.recurringPayment;
export const extractIsPieAutoInvestActive = (pie: Maybe<Pie>): boolean => pie?.settings.recurringPayment?.active ?? false;
/** The plan has been paid before. It may have lost its method since: then a later payment tells, or the day that the first left for them. */
export const getHasPlanBeenPaid = ({ paymentMethodId, lastPaymentId, notBefore }: PieAutoInvestRecurringPayment): boolean =>
  !!paymentMethodId || !!lastPaymentId || !!notBefore;
export const extractPieAction = (pie: Maybe<Pie>) => pie?.action ?? undefined;
export const extractPieActionId = (pie: Maybe<Pie>) => pie?.action?.id;
/**
 * What its balance is called. The service judges only what can be traded: where the rest is far from its target, the pie isn't balanced
 * as a whole, and no rebalancing helps.
 */
export function extractPieBalanceScore(pie: Maybe<Pie>) {
  const status = pie?.balanceState.status ?? 'UNKNOWN';
  if (status !== 'PERFECTLY_BALANCED' && status !== 'BALANCED') return status;
  const isApart = ({ issues, currentShare, expectedShare }: PieSlice) =>
    issues.length > 0 && Math.abs(currentShare - expectedShare) >= NOTICEABLE_DRIFT;
  return pie?.instruments.some(isApart) ? 'PARTLY_BALANCED' : status;
}
export const extractPieInstitutionalPieId = (pie: Maybe<Pie>) => pie?.institutionalPieId;
export const extractIsInstitutionalPie = (pie: Maybe<Pie>): boolean => extractPieInstitutionalPieId(pie) !== undefined;

export const isPieActionCompleted = (action: Maybe<PieAction>): boolean => !action || action.progress >= 1;
/** One that has failed may stay half-way for good. */
export const isPieActionInProgress = (action: Maybe<PieAction>): boolean => !isPieActionCompleted(action) && action?.status !== 'FAILED';
export const extractIsPieActionInProgress = (pie: Maybe<Pie>): boolean => isPieActionInProgress(pie?.action);

/** With the cash that waits in it. */
export const calculatePieTotalValue = ({ result }: { result: PieResult }): number => result.cash + result.priceAvgValue;
export const extractPieTotalValue = calculatePieTotalValue;
export const extractPriceAvgResultForPie = ({ result }: { result: PieResult }): number => result.priceAvgResult;
/** Its total value less this is its result. */
export const calculatePieNetDeposit = ({ result }: { result: PieResult }): number => result.cash + result.priceAvgInvestedValue;

/** Its shares are still held. */
export const isSliceRemovedFromPie = ({ expectedShare }: Pick<PieSlice, 'expectedShare'>): boolean => expectedShare === 0;
export const isSliceNotRemovedFromPie = (slice: Pick<PieSlice, 'expectedShare'>): boolean => !isSliceRemovedFromPie(slice);

export const checkPieForInstrumentIssues = (pie: Maybe<Pie>): boolean => pie?.instruments.some(({ issues }) => issues.length > 0) ?? false;

export const extractShouldDisplayPieRebalanceOption = (pie: Maybe<Pie>): boolean => pie?.balanceState.status !== 'NO_INVESTMENT';
