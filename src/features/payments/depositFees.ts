import { type DepositFee, type DepositFeesByCurrency, NoDepositFee } from '@/core/schemas/depositMethods';
import { ceil, round } from '@/core/util/rounding';

/** On top of the amount, for what exceeds the free rest. Nothing when none is due. */
export function calculateDepositFee(amount: number, { fee, threshold, used }: DepositFee): number | undefined {
  // More may have been paid in than was free.
  const excess = round(amount - Math.max(0, threshold - used), 8);
  return fee !== 0 && excess > 0 ? ceil(round(excess * fee, 8), 2) : undefined;
}

export const getDepositFeeRule = (fees: DepositFeesByCurrency | null | undefined, currency: string): DepositFee =>
  fees?.[currency] ?? NoDepositFee;
