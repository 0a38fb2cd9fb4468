import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** Adds an account that money in this currency can be paid out to. */
export const withdrawalAddBankAccountScreen = notBuiltScreen<{ currency: string }>('withdrawalAddBankAccount');
