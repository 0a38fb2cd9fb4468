import { refetchWallets } from '@/features/wallets/walletsEndpoint';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { useGetActiveWithdrawals } from './activeWithdrawals';
import { useGetWithdrawalTotalCash } from './withdrawalEndpoints';
import { useGetWithdrawalRequests } from './withdrawalRequests';

/** After money has gone out, or may have. */
export function refreshWithdrawnCash(currency: string): void {
  useGetWithdrawalTotalCash.invalidate({ query: { currency } });
  useGetWithdrawalRequests.reset();
  // Home shows it as soon as the customer is back there.
  if (useGetActiveWithdrawals.getData({})) void useGetActiveWithdrawals.execute({}, { staleAfterMs: 0 });
  refetchWallets(currency);
  void fetchAccountTradingData();
}
