import { useCreateSpendingPotsTransfer } from '@/features/cards/spendingPotsTransfers';
import { useExchangeFunds } from '@/features/wallets/exchangeEndpoints';
import { useGetWithdrawalTotalCash } from './withdrawalEndpoints';

/** Where cash has moved between currencies or pots, another sum can be withdrawn of each. */
export function followMovedCash(): void {
  useExchangeFunds.onDidExecute(() => useGetWithdrawalTotalCash.reset());
  useCreateSpendingPotsTransfer.onDidExecute(() => useGetWithdrawalTotalCash.reset());
}
