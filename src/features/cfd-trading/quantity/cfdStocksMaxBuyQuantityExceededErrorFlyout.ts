import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** For who may hold no more of a share as a CFD, or no more than `max`, and could buy the share itself. */
export const cfdStocksMaxBuyQuantityExceededErrorFlyout = registerFlyout<{ ticker: string; max?: string }>({
  id: 'cfdStocksMaxBuyQuantityExceededError',
  header: { getTitle: (translate, { max }) => translate(max ? 'cfd.limit-exceeded.title.some' : 'cfd.limit-exceeded.title') },
  content: lazy(() =>
    import('./CFDStocksMaxBuyQuantityExceededErrorFlyoutContent').then(
      (module) => module.CFDStocksMaxBuyQuantityExceededErrorFlyoutContent,
    ),
  ),
});
