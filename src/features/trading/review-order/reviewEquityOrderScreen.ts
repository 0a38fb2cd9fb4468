import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { type ReviewParams, getReviewLabel } from './reviewLabel';

/** The receipt of an order before it is sent. */
export const reviewEquityOrderScreen = registerScreen<{ equityTradeBaseLoggingProperties: object } & ReviewParams>({
  id: 'reviewEquityOrder',
  header: { headerVisibility: 'never', getLabel: getReviewLabel },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./ReviewEquityOrderScreenContent').then((module) => module.ReviewEquityOrderScreenContent)),
});
