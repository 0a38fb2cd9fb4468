import { notBuilt } from '@/core/util/notBuilt';

/** Those on their way to the customer. */
export const useGetActiveWithdrawals = (_payload: {}): { data: readonly { id: number }[] | null } =>
  notBuilt('withdrawals under way', { data: null });
