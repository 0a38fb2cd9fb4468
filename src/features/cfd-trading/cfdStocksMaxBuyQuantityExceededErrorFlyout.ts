import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** For who may hold no more of a share as a CFD, and could buy the share itself. */
export const cfdStocksMaxBuyQuantityExceededErrorFlyout = registerFlyout<{ ticker: string }>({
  id: 'cfdStocksMaxBuyQuantityExceededError',
  header: { getTitle: (translate) => translate('cfd.limit-exceeded.title') },
  content: lazy(() =>
    import('./flyouts/CFDStocksMaxBuyQuantityExceededErrorFlyoutContent').then(
      (module) => module.CFDStocksMaxBuyQuantityExceededErrorFlyoutContent,
    ),
  ),
  shouldAvoidKeyboard: false,
});
