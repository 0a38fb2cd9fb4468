import { useGetDepositFees, useGetLastUsedDepositMethod, useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { useGetCashIsaSummary } from '@/features/tax/cashIsaEndpoints';
import { refetchWallets } from '@/features/wallets/walletsEndpoint';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';

/** Also after a payment that was left: a bank may have had the last word. */
export function refreshDepositedMoney(currency: string): void {
  refetchWallets(currency);
  void fetchAccountTradingData();
  const path = { category: 'deposit' } as const;
  useGetSavedDepositMethods.invalidate({ path });
  useGetLastUsedDepositMethod.invalidate({});
  useGetDepositFees.invalidate({});
  useGetIsaAllowance.invalidate({});
  useGetCashIsaSummary.invalidate({});
}
