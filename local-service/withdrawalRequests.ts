import type { z } from 'zod';
import type { WithdrawalMethodSchema } from '@/features/payments/withdrawalMethods';
import type { WithdrawalRequest } from '@/features/withdrawals/withdrawalRequests';
import type { Account } from './customers';

/** Known by the number of its entry in the ledger. */
export type MadeWithdrawal = WithdrawalRequest & {
  method: z.input<typeof WithdrawalMethodSchema>;
  /** By the house or by the bank, as the short list tells it for a day. */
  refusal?: { at: number; status: 'REJECTED' | 'FAILED' };
};

const requests = new WeakMap<Account, MadeWithdrawal[]>();
/** The newest first. */
export const getWithdrawals = (account: Account): readonly MadeWithdrawal[] => requests.get(account) ?? [];
export const addWithdrawal = (account: Account, made: MadeWithdrawal): void =>
  void requests.set(account, [made, ...getWithdrawals(account)]);
