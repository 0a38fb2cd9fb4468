import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** What the running deposit takes by bank transfer. */
export const depositBankTransferScreen = registerScreen<{ currency?: string }>({
  id: 'depositBankTransfer',
  header: { getTitle: (translate) => translate('payments.method.BANK.name') },
  content: lazy(() => import('./screens/DepositBankTransferScreen').then((module) => module.DepositBankTransferScreen)),
});
