import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { continuePress } from '@/core/util/unansweredPresses';

type Params = { onBankAccountConnected: (bankAccount: SavedDepositMethod) => unknown };
const load = () => import('./connect-bank/ConnectBankScreenContents');

/** Connects a bank account that deposits come from. */
export const trueLayerConnectBankAccountAuthoriseScreen = registerScreen<Params>({
  id: 'trueLayerConnectBankAccountAuthorise',
  header: { getLabel: (translate) => translate('InstantBanking.choose-bank') },
  content: lazy(() => load().then((module) => module.ConnectBankAuthoriseScreenContent)),
  async onWillOpen() {
    const { useGetTrueLayerProviders } = await continuePress(import('@/features/payments/trueLayerEndpoints'));
    const providers = await coverWhileSlow(useGetTrueLayerProviders.execute({}));
    if (!providers.ok) providers.error.handle();
    return { continue: providers.ok };
  },
});

/** Where the bank let several be seen. */
export const trueLayerConnectBankAccountSelectBankAccountScreen = registerScreen<Params & { bankAccounts: readonly SavedDepositMethod[] }>({
  id: 'trueLayerConnectBankAccountSelectBankAccount',
  header: { getLabel: (translate) => translate('InstantBanking.choose-account') },
  content: lazy(() => load().then((module) => module.ConnectBankSelectScreenContent)),
});

export const trueLayerConnectBankAccountSuccessScreen = registerScreen<Params & { bankAccount: SavedDepositMethod }>({
  id: 'trueLayerConnectBankAccountSuccess',
  header: { getLabel: (translate) => translate('payments.deposit.account-connected') },
  content: lazy(() => load().then((module) => module.ConnectBankSuccessScreenContent)),
});
