/*
 * Registers the choice between the two ways to verify a bank account, and the screen for doing it
 * at the bank. Each decides before opening whether it can be of use: the first may hand over to
 * the manual screen, and the second needs the list of providers.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { continuePress } from '@/core/util/unansweredPresses';
import { VerifyBankAccountOwnershipScreenIds } from '@/features/verification/ownershipScreenIds';
import { verifyBankAccountOwnershipManualScreen } from '@/features/verification/ownershipScreens';

type Params = { bankAccountId: string };

/** How to show that an account is one's own. Where the bank can't be asked, a document is the only way, and opens in its place. */
export const verifyBankAccountOwnershipScreen = registerScreen<Params>({
  id: 'verifyBankAccountOwnership',
  header: { getLabel: (translate) => translate('payments.withdraw.bank-account-verification.choose') },
  layouts: LayoutPresets.SingleColumn(VerifyBankAccountOwnershipScreenIds),
  content: lazy(() => import('./VerifyBankAccountOwnershipScreenContent').then((module) => module.VerifyBankAccountOwnershipScreenContent)),
  async onWillOpen(params, options) {
    const { useGetIsAutomaticBankAccountVerificationSupported } = await continuePress(import('../automaticBankAccountVerification'));
    const isSupported = await useGetIsAutomaticBankAccountVerificationSupported.execute({ query: params });
    // Both are needed, an answer and a yes in it. A failed check is treated like a no, without an
    // error of its own, so the customer can still go on with a document.
    if (isSupported.ok && isSupported.data) return { continue: true };
    // The options are passed on, so the manual screen opens the way this one was asked to.
    await verifyBankAccountOwnershipManualScreen.open(params, options);
    return { continue: false };
  },
});

/** At the customer's bank. */
export const verifyBankAccountOwnershipAutomaticAuthScreen = registerScreen<Params>({
  id: 'verifyBankAccountOwnershipAutomaticAuth',
  header: { getLabel: (translate) => translate('payments.withdraw.bank-account-verification.automatic') },
  content: lazy(() =>
    import('./VerifyBankAccountOwnershipAutomaticAuthScreenContent').then(
      (module) => module.VerifyBankAccountOwnershipAutomaticAuthScreenContent,
    ),
  ),
  // If the providers can't be read, the error is handled here and the customer stays on the screen
  // before.
  async onWillOpen() {
    const { useGetTrueLayerProviders } = await continuePress(import('@/features/payments/trueLayerEndpoints'));
    const providers = await useGetTrueLayerProviders.execute({});
    if (!providers.ok) providers.error.handle();
    return { continue: providers.ok };
  },
});
