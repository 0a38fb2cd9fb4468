import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** Money can't go out before the customer has spoken to the support. @public */
export const withdrawalActionRequiredScreen = registerScreen({
  id: 'withdrawalActionRequired',
  header: { getLabel: (translate) => translate('UIControls.actionRequired') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('../action-required/WithdrawalActionRequiredScreenContent').then((module) => module.WithdrawalActionRequiredScreenContent),
  ),
});

export type SubmittedWithdrawal = {
  currency: string;
  amount: number;
  /** As it is called. */
  account: string;
  /** By the service's clock: its record is no older. */
  pressedAt: number;
};

export const withdrawalSuccessScreen = registerScreen<SubmittedWithdrawal>({
  id: 'withdrawalSuccess',
  header: { getLabel: (translate) => translate('Payment.submitted') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./WithdrawalSuccessScreenContent').then((module) => module.WithdrawalSuccessScreenContent)),
});
