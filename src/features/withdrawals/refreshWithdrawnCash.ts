import { refetchWallets } from '@/features/wallets/walletsEndpoint';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { useGetWithdrawalTotalCash } from './withdrawalEndpoints';
import { useGetWithdrawalRequests } from './withdrawalRequests';

/** After money has gone out, or may have. */
export function refreshWithdrawnCash(currency: string): void {
  useGetWithdrawalTotalCash.invalidate({ query: { currency } });
  useGetWithdrawalRequests.reset();
  refetchWallets(currency);
  void fetchAccountTradingData();
}
