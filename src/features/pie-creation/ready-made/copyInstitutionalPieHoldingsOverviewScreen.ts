import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { CopyInstitutionalPieScreenId } from '@/features/pies/createPieScreenIds';
import { ReviewHeaderBackground } from '@/features/pies/ReviewHeaderBackground';

/** What the chosen variant holds, before it is copied. */
export const copyInstitutionalPieHoldingsOverviewScreen = registerScreen({
  id: CopyInstitutionalPieScreenId.holdingsOverview,
  header: {
    getLabel: (translate) => translate('ready-made-pie.review-holdings.title'),
    BackgroundComponent: ReviewHeaderBackground,
    getNavigationButtonsColor: ({ white }) => white,
  },
  layouts: LayoutPresets.SingleColumn(),
  getContentBackgroundColor: ({ brandBackground }) => brandBackground,
  content: lazy(() =>
    import('./CopyInstitutionalPieHoldingsOverviewScreenContent').then(
      (module) => module.CopyInstitutionalPieHoldingsOverviewScreenContent,
    ),
  ),
});
