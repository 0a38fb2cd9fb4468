import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** Pays in from another account of the customer. */
export const depositMoveFundsScreen = notBuiltScreen('depositMoveFunds');
export const depositBankTransferScreen = notBuiltScreen('depositBankTransfer');
