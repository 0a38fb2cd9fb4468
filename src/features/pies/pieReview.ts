import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ReviewOrderSummaryItem } from '@/core/ui/components/ReviewOrder';
import { filterFalsy } from '@/core/util/collections';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { useReviewOrderCostItems } from '@/features/trading/useReviewOrderCostItems';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { useGetPieActionReview } from './pieOrderEndpoints';
import type { PieActionReviewBody } from './pieSchemas';

export type PieActionReviewParams = {
  actionReviewRequestData: PieActionReviewBody;
  /** Of an investment or a withdrawal. */
  totalAmount: number;
  actionType: 'invest' | 'withdraw' | 'rebalance';
  /** What it takes from the pie's own cash. */
  freePieCash?: number;
};

/** Has what the orders cost at hand when their review opens. */
export async function handlePieReviewScreenOpen({
  actionReviewRequestData,
  sourceUI,
}: Pick<PieActionReviewParams, 'actionReviewRequestData'> & { sourceUI: string }): Promise<void> {
  useGetPieActionReview.invalidate(() => true);
  await useGetPieActionReview.execute({ body: actionReviewRequestData });
  AmplitudeLogger.logEvent('pie-summary-screen-opened', { sourceUI });
}

const POLLING_INTERVAL = 9 * Time.SECOND;

/** For the title. Holdings that are sold whole bring what their prices are then: it says the same as the total beneath. */
export function usePieReviewAmount({
  actionReviewRequestData: body,
  totalAmount,
  actionType,
  freePieCash = 0,
}: PieActionReviewParams): number {
  const { data: review } = useGetPieActionReview({ body });
  return review && actionType === 'withdraw' && body.quantityOrders.length > 0 ? freePieCash + review.total : totalAmount;
}

/** What a pie's orders come to; empty until it is known. */
export function usePieReviewActions({ actionReviewRequestData, totalAmount, actionType, freePieCash = 0 }: PieActionReviewParams) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const currency = useAccountCurrencyCode();
  const { data: review } = useGetPieActionReview({ body: actionReviewRequestData }, { pollingIntervalMs: POLLING_INTERVAL });
  const total = { invest: totalAmount, withdraw: freePieCash + (review?.total ?? 0), rebalance: undefined }[actionType];
  const costItems = useReviewOrderCostItems({
    orderCosts: review && { ...review, total: total ?? review.total },
    orderType: 'value',
    hasAbsoluteTotal: true,
    currency,
  });
  if (!review) return [];

  const row = (testID: string, label: string, value: string): ReviewOrderSummaryItem => ({ type: 'key-value', testID, label, value });
  const left = round(totalAmount - review.total, 2);
  const getFromPieCash = (testID: string) =>
    freePieCash > 0 && row(testID, translate('pie.review-action.from-pie-cash'), format(freePieCash));
  const own = {
    invest: [left > 0 && row('in-pie-cash', translate('pie.review-action.in-pie-cash'), format(left))],
    withdraw: [getFromPieCash('in-pie-cash')],
    rebalance: [],
  }[actionType];
  return filterFalsy([
    actionType !== 'rebalance' && row('shares-value', translate('Cost.sharesValue'), `~${format(review.sharesValue)}`),
    ...own,
    ...(actionType === 'rebalance' ? costItems.slice(0, -1) : costItems),
    // Below the total: so much less leaves the account.
    actionType === 'invest' && getFromPieCash('from-pie-cash'),
    // Money stays in the pie: what is left to say is that it costs nothing.
    actionType === 'rebalance' && costItems.length === 1 && row('no-costs', translate('pie.review-action.costs'), format(0)),
  ]);
}
