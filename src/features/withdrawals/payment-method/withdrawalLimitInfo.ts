import { registerNamedFlyout } from '@/core/layout/flyouts/registerNamedFlyout';
import { lazy } from '@/core/layout/lazy';

registerNamedFlyout<{ limit: number; currency: string }>('paymentMethodWithdrawalLimitInfo', {
  header: { getTitle: (translate) => translate('label.withdrawal-limit') },
  content: lazy(() => import('./WithdrawalLimitInfoContent').then((module) => module.WithdrawalLimitInfoContent)),
});
