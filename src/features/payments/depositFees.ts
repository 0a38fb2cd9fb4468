import type { Translate } from '@/core/l10n/translate';
import { type DepositFee, type DepositFeesByCurrency, NoDepositFee } from '@/core/schemas/depositMethods';
import { ceil, round } from '@/core/util/rounding';
import { Dash } from '@/core/util/symbols';

/** On top of the amount, for what exceeds the free rest. Nothing when none is due. */
export function calculateDepositFee(amount: number, { fee, threshold, used }: DepositFee): number | undefined {
  // More may have been paid in than was free.
  const excess = round(amount - Math.max(0, threshold - used), 8);
  return fee !== 0 && excess > 0 ? ceil(round(excess * fee, 8), 2) : undefined;
}

export const getDepositFeeRule = (fees: DepositFeesByCurrency | null | undefined, currency: string): DepositFee =>
  fees?.[currency] ?? NoDepositFee;

/** What it costs on top, and what it may cost later, once nothing is free any more. Nothing where it is free; a dash while the rule isn't known. */
export function describeDepositFee(
  amount: number,
  rule: DepositFee | undefined,
  { translate, format }: { translate: Translate; format: (amount: number) => string },
): string | undefined {
  if (!rule) return translate('payments.fee-column', { feeValue: Dash });
  const fee = calculateDepositFee(amount, rule);
  const later = calculateDepositFee(amount, { ...rule, used: rule.threshold });
  if (later && later !== fee) return translate('Deposit.fee.later', { fee: format(fee ?? 0), later: format(later) });
  return fee === undefined ? undefined : translate('payments.fee-column', { feeValue: format(fee) });
}
