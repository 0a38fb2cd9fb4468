import { lazy } from '@/core/layout/lazy';
import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import { registerScreen } from '@/core/layout/registerScreen';

/** With a bank statement or a certificate. */
export const verifyBankAccountOwnershipManualScreen = notBuiltScreen<{ bankAccountId: string }>('verifyBankAccountOwnershipManual');

/** With a bank statement, or photos of the card. */
export const verifyCardOwnershipScreen = notBuiltScreen<{ paymentMethodId: string; preferCardPhotos?: boolean }>('verifyCardOwnership');

export const verifyBankAccountOwnershipAutomaticSuccessScreen = registerScreen({
  id: 'verifyBankAccountOwnershipAutomaticSuccess',
  header: { getLabel: (translate) => translate('payments.withdraw.instant-banking.verification-success') },
  content: lazy(() => import('./ownership/AutomaticResultScreens').then((module) => module.AutomaticSuccessScreen)),
});

/** `error` names a text. */
export const verifyBankAccountOwnershipAutomaticFailScreen = registerScreen<{ bankAccountId: string; error: string }>({
  id: 'verifyBankAccountOwnershipAutomaticFail',
  header: { getLabel: (translate) => translate('payments.withdraw.instant-banking.verification-failed') },
  content: lazy(() => import('./ownership/AutomaticResultScreens').then((module) => module.AutomaticFailScreen)),
});
