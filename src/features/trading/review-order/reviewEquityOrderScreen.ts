import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** The receipt of an order before it is sent. */
export const reviewEquityOrderScreen = registerScreen<{ equityTradeBaseLoggingProperties: object }>({
  id: 'reviewEquityOrder',
  header: { headerVisibility: 'never', getLabel: (translate) => translate('pie.review-action.title') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./ReviewEquityOrderScreenContent').then((module) => module.ReviewEquityOrderScreenContent)),
});
