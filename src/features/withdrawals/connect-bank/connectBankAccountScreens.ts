/*
 * Registers the three screens of connecting a bank account, whose contents are loaded from one
 * module on demand. The first opens only once the providers have been read; the other two are
 * opened with what the bank's answer gave, either its accounts or a reason for refusal.
 */
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { continuePress } from '@/core/util/unansweredPresses';

type Params = { currency: string };
/**
 * Shared by all three, so whichever opens first brings in the contents of the others too.
 */
const load = () => import('./ConnectBankAccountScreenContents');

/** Connects an account through the customer's bank. */
export const withdrawalConnectBankAccountAuthScreen = registerScreen<Params>({
  id: 'withdrawalConnectBankAccountAuth',
  header: { getLabel: (translate) => translate('InstantBanking.choose-bank') },
  content: lazy(() => load().then((module) => module.ConnectBankAccountAuthScreenContent)),
  // A failed read is handled here and the screen stays shut, so its content can count on the
  // providers having been read.
  async onWillOpen() {
    const { useGetTrueLayerProviders } = await continuePress(import('@/features/payments/trueLayerEndpoints'));
    const providers = await coverWhileSlow(useGetTrueLayerProviders.execute({}));
    if (!providers.ok) providers.error.handle();
    return { continue: providers.ok };
  },
});

/** Where the bank let several be seen. */
export const withdrawalConnectBankAccountSelectScreen = registerScreen<Params & { bankAccounts: readonly SavedDepositMethod[] }>({
  id: 'withdrawalConnectBankAccountSelect',
  header: { getLabel: (translate) => translate('InstantBanking.choose-account') },
  content: lazy(() => load().then((module) => module.ConnectBankAccountSelectScreenContent)),
});

export const withdrawalConnectBankAccountFailedScreen = registerScreen<{ error: string }>({
  id: 'WithdrawalConnectBankAccountFailed',
  header: { getLabel: (translate) => translate('UIControls.unableToConnect') },
  content: lazy(() => load().then((module) => module.ConnectBankAccountFailedScreenContent)),
});
