import { DefaultModalPresentationOptions, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { type ReviewParams, getReviewLabel } from '../review-order/reviewLabel';

/** The receipt of an order for coins before it is sent. */
export const reviewCryptoOrderScreen = registerScreen<ReviewParams>({
  id: 'reviewCryptoOrder',
  header: { headerVisibility: 'never', getLabel: getReviewLabel },
  layouts: LayoutPresets.SingleColumn([], [], {
    ...DefaultModalPresentationOptions,
    then: { type: 'modal', staticHeight: true, maxWidth: 375 },
  }),
  content: lazy(() => import('./ReviewCryptoOrderScreenContent').then((module) => module.ReviewCryptoOrderScreenContent)),
});
