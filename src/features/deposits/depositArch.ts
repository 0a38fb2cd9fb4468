import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { createArch } from '@/core/util/arch';

/** What a deposit is started with. */
export type DepositStart = {
  sourceUI: DepositSourceUI;
  currency?: string;
  /** Suggested, such as what an order lacks. */
  amount?: number;
  /** Proposed with a method that can repeat it. */
  recurringInterval?: RecurringInterval;
  /** To begin with. */
  paymentMethod?: { providerId: number; type: string; id?: string | null };
};

export const depositArch = createArch<{
  /** Once for each deposit, however it ended. `mayBePaid`: also while it is on its way, or nobody knows. */
  depositClosed: { config: DepositStart; isSuccess: boolean; mayBePaid: boolean };
}>();
