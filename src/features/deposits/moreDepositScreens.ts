import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

export const depositBankTransferScreen = notBuiltScreen('depositBankTransfer');
