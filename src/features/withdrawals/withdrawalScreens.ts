import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

export const withdrawalSuccessScreen = registerScreen({
  id: 'withdrawalSuccess',
  header: { getLabel: (translate) => translate('Payment.submitted') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./screens/WithdrawalSuccessScreen').then((module) => module.WithdrawalSuccessScreen)),
});
