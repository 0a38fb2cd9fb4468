import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** What the list of investments shows. */
export const equityPortfolioInvestmentsFiltersFlyout = registerFlyout({
  id: 'equityPortfolioInvestmentsFilters',
  header: { getTitle: (translate) => translate('UIControls.filters') },
  content: lazy(() =>
    import('./EquityPortfolioInvestmentsFiltersFlyoutContent').then((module) => module.EquityPortfolioInvestmentsFiltersFlyoutContent),
  ),
});
