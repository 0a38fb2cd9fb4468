import { noteMovedMoney } from '@/store/account/movedMoney';
import { useGetActiveWithdrawals } from './activeWithdrawals';
import { useGetWithdrawalRequests } from './withdrawalRequests';

/** After money has gone out, or may have. */
export function refreshWithdrawnCash(currency: string): void {
  noteMovedMoney({ currencies: [currency] });
  useGetWithdrawalRequests.reset();
  // Home shows it as soon as the customer is back there.
  if (useGetActiveWithdrawals.getData({})) void useGetActiveWithdrawals.execute({}, { staleAfterMs: 0 });
}
