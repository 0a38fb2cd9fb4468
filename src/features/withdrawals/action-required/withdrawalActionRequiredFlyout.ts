import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** A withdrawal waits for the customer. With its id it can be cancelled. */
export const withdrawalActionRequiredFlyout = registerFlyout<{ requestId?: string }>({
  id: 'withdrawalActionRequired',
  header: {},
  getLabel: (translate) => translate('UIControls.actionRequired'),
  content: lazy(() => import('./WithdrawalActionRequiredFlyoutContent').then((module) => module.WithdrawalActionRequiredFlyoutContent)),
});
