import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** In which order the list of investments stands, or that of the allocation. */
export const equityPortfolioSortingFlyout = registerFlyout<{ mode: 'portfolio' | 'allocation' }>({
  id: 'equityPortfolioSorting',
  header: { getTitle: (translate) => translate('label.sorting-order') },
  content: lazy(() => import('./EquityPortfolioSortingFlyoutContent').then((module) => module.EquityPortfolioSortingFlyoutContent)),
});
