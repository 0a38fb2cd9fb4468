import type { WithdrawalMethod } from '@/features/payments/withdrawalMethods';

/** A method without a limit takes any amount. */
export const canWithdrawAmountUsingPaymentMethod = (
  amount: number,
  { withdrawalLimit }: { withdrawalLimit?: WithdrawalMethod['withdrawalLimit'] },
): boolean => withdrawalLimit === null || (!!withdrawalLimit && withdrawalLimit >= amount);
