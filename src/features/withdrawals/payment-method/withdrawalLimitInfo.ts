import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export const paymentMethodWithdrawalLimitInfoFlyout = registerFlyout<{ limit: number; currency: string }>({
  id: 'paymentMethodWithdrawalLimitInfo',
  header: { getTitle: (translate) => translate('label.withdrawal-limit') },
  content: lazy(() => import('./WithdrawalLimitInfoContent').then((module) => module.WithdrawalLimitInfoContent)),
});
