import { DefaultModalPresentationOptions, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** The receipt of an order for coins before it is sent. */
export const reviewCryptoOrderScreen = registerScreen({
  id: 'reviewCryptoOrder',
  header: { headerVisibility: 'never', getLabel: (translate) => translate('pie.review-action.title') },
  layouts: LayoutPresets.SingleColumn([], [], {
    ...DefaultModalPresentationOptions,
    then: { type: 'modal', staticHeight: true, maxWidth: 375 },
  }),
  content: lazy(() => import('./ReviewCryptoOrderScreenContent').then((module) => module.ReviewCryptoOrderScreenContent)),
});
