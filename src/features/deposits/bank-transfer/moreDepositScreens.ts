import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { continuePress } from '@/core/util/unansweredPresses';

export type BankTransferParams = {
  currency?: string;
  /** Nobody has entered or suggested one: the running deposit's is only a proposal. */
  isAmountOpen?: boolean;
};

/** What the running deposit takes by bank transfer. */
export const depositBankTransferScreen = registerScreen<BankTransferParams>({
  id: 'depositBankTransfer',
  header: { getTitle: (translate) => translate('payments.method.BANK.name') },
  content: lazy(() => import('./DepositBankTransferScreenContent').then((module) => module.DepositBankTransferScreenContent)),
});

/** Makes an account known that transfers come from. */
export const depositBankTransferAddBankAccountScreen = registerScreen({
  id: 'depositBankTransferAddBankAccount',
  header: { getTitle: (translate) => translate('NewBankAccount.subtitle') },
  content: lazy(() =>
    import('./DepositBankTransferAddBankAccountScreenContent').then((module) => module.DepositBankTransferAddBankAccountScreenContent),
  ),
  async onWillOpen() {
    const { useGetAddBankAccountInputConfig } = await continuePress(import('@/features/payments/depositEndpoints'));
    const config = await useGetAddBankAccountInputConfig.execute({});
    if (!config.ok) config.error.handle();
    return { continue: config.ok };
  },
});
