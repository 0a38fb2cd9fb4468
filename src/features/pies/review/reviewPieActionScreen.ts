import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PieId } from '@/core/schemas/pies';
import { type PieActionReviewParams, handlePieReviewScreenOpen } from '../pieReview';
import { ReviewPieActionScreenId } from '../pieScreenIds';
import { createReceiptLook } from '../receiptLook';

export type ReviewPieActionParams = PieActionReviewParams & {
  pieId: PieId;
  /** Sends it. The button stays busy until it has ended. */
  onSubmit: (isHere: () => boolean) => Promise<void>;
};

/** What a pie's orders come to, before they are sent. */
export const reviewPieActionScreen = registerScreen<ReviewPieActionParams>({
  id: ReviewPieActionScreenId,
  ...createReceiptLook((translate) => translate('pie.review-action.title')),
  content: lazy(() => import('./ReviewPieActionScreenContent').then((module) => module.ReviewPieActionScreenContent)),
  async onWillOpen({ actionReviewRequestData, actionType }) {
    await handlePieReviewScreenOpen({ actionReviewRequestData, sourceUI: `pie-${actionType}` });
  },
});
