import { ReviewOrderSummaryList } from '@/core/ui/components/ReviewOrder';
import { Retry } from '@/core/ui/Retry';
import { useGetPieActionReview } from './pieOrderEndpoints';
import { type PieActionReviewParams, usePieReviewActions } from './pieReview';

/** What a pie's orders come to. Nobody takes a missing answer for orders that cost nothing. */
export function PieReviewSummary(params: PieActionReviewParams) {
  const items = usePieReviewActions(params);
  const { isLoading, refresh } = useGetPieActionReview({ body: params.actionReviewRequestData });
  return items.length > 0 ? (
    <ReviewOrderSummaryList items={items} />
  ) : (
    <Retry flex="unset" padding={20} isLoading={isLoading} onRetry={refresh} />
  );
}
