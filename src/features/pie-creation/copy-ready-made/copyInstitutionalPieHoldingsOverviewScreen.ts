import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { CopyInstitutionalPieScreenId } from '@/features/pies/createPieScreenIds';
import { createReceiptLook } from '@/features/pies/receiptLook';

/** What the chosen variant holds, before it is copied. */
export const copyInstitutionalPieHoldingsOverviewScreen = registerScreen({
  id: CopyInstitutionalPieScreenId.holdingsOverview,
  ...createReceiptLook((translate) => translate('ready-made-pie.review-holdings.title')),
  content: lazy(() =>
    import('./CopyInstitutionalPieHoldingsOverviewScreenContent').then(
      (module) => module.CopyInstitutionalPieHoldingsOverviewScreenContent,
    ),
  ),
});
