import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** All withdrawals, those under way among them. */
export const withdrawalRequestsScreen = registerScreen({
  id: 'withdrawalRequests',
  header: { getTitle: (translate) => translate('ManageFunds.withdrawalRequests') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./requests/WithdrawalRequestsScreenContent').then((module) => module.WithdrawalRequestsScreenContent)),
});
