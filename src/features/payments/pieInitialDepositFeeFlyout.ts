import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { DepositFee } from '@/core/schemas/depositMethods';

type Props = { amount: number; currency: string; depositFee: DepositFee; onClose: (isConfirmed: boolean) => void };

const pieInitialDepositFeeFlyout = registerFlyout<Props>({
  id: 'pieInitialDepositFee',
  header: { getTitle: (translate) => translate('Deposit.initialDepositAmount') },
  content: lazy(() => import('./deposit-fee/PieInitialDepositFeeFlyoutContent').then((module) => module.PieInitialDepositFeeFlyoutContent)),
});

/** Whether the customer agrees to what the first deposit into a pie costs. */
export function showPieInitialDepositFeeFlyout(amount: number, currency: string, depositFee: DepositFee): Promise<boolean> {
  AmplitudeLogger.logEvent('pie-initial-deposit-fee-flyout-open');
  return new Promise((resolve) => {
    const onDidClose = () => resolve(false);
    void pieInitialDepositFeeFlyout
      .open({ amount, currency, depositFee, onClose: resolve }, { onDidClose })
      .then((isShown) => isShown || resolve(false));
  });
}
