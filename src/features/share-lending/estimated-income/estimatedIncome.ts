/*
 * Decides who is offered an estimate of lending income, fetches it ahead of time and reads it back
 * for one ticker. The async function warms the two endpoints outside of React, and the hook reads
 * the same income endpoint within it. Both leave out whoever has accepted or isn't eligible.
 */
import { useReduxAction } from '@/core/centralStore/centralStore';
import { type DismissalsInfo } from '@/core/ui/components/dismissals';
import { Time } from '@/core/util/time';
import { shareLendingSlice } from '../opt-in/shareLendingSlice';
import { useGetShareLendingEstimatedIncome, useGetShareLendingStatus } from '../shareLendingEndpoints';
import { getIsAccountEligibleForShareLending, getIsTradingTypeEligibleForShareLending, useShareLendingStatus } from '../shareLendingStatus';

/**
 * Sixty days, compared strictly: a dismissal 59 days ago still holds the offer back, one 61 days
 * ago doesn't.
 */
const ShareLendingEstimatedIncomeCoolDownPeriod = 60 * Time.DAY;

/** Whoever has sent the offer away isn't asked again for a while. */
export const getHasCooledDown = ({ lastDismissedAt }: DismissalsInfo): boolean =>
  Date.now() - lastDismissedAt > ShareLendingEstimatedIncomeCoolDownPeriod;

/** For whoever could lend and doesn't. */
export async function maybeFetchShareLendingEstimatedIncome(): Promise<void> {
  // Needs no request, so it comes first and spares both calls when the trading type rules lending
  // out.
  if (!getIsTradingTypeEligibleForShareLending()) return;
  // The income is asked for only once the status is known; a failed status request ends here
  // without an error. The account check is made after the wait, not before it.
  const known = await useGetShareLendingStatus.execute({});
  if (!known.ok || known.data.status === 'ACCEPTED' || !getIsAccountEligibleForShareLending()) return;
  await useGetShareLendingEstimatedIncome.execute({});
}

/** What lending it would bring in a year; nothing where that isn't known, or it is lent already. */
export function useShareLendingEstimatedIncome(ticker: string): number | undefined {
  const status = useShareLendingStatus();
  const canBeOffered = status !== undefined && status !== 'ACCEPTED' && status !== 'NOT_ELIGIBLE';
  // One response holds the earnings of all tickers, keyed by ticker, so the query itself doesn't
  // depend on the ticker. Null takes the place of the query when there is nothing to offer.
  const income = useGetShareLendingEstimatedIncome(canBeOffered ? {} : null).data?.earningsByTicker[ticker];
  // `||` turns both false and an income of 0 into undefined, so callers have one case to check:
  // 12.5 stays 12.5, 0 becomes undefined.
  return (canBeOffered && income) || undefined;
}

export function useShareLendingEstimatedIncomeCallbacks(sourceUI: string) {
  const openOptIn = useReduxAction(shareLendingSlice.actions.openOptInFlow);
  const openOptInOrDashboard = useReduxAction(shareLendingSlice.actions.openOptInFlowOrDashboard);
  return {
    // forceOpen is set here and not for enabling, which may lead to the dashboard instead of the
    // flow.
    onLearnMorePress: () => openOptIn({ sourceUI, forceOpen: true }),
    onEnablePress: () => openOptInOrDashboard({ sourceUI }),
  };
}
