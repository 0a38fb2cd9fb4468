import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** With a bank statement or a certificate. */
export const verifyBankAccountOwnershipManualScreen = notBuiltScreen<{ bankAccountId: string }>('verifyBankAccountOwnershipManual');

/** With a bank statement, or photos of the card. */
export const verifyCardOwnershipScreen = notBuiltScreen<{ paymentMethodId: string; preferCardPhotos?: boolean }>('verifyCardOwnership');
