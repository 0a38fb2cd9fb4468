import type { FormatNumber } from '@/core/l10n/numberFormatters';

/** An amount, and in parentheses what it is in another currency: "£4.00 (€4.68)". */
export function formatDualCurrencyAmount(
  amount: number | null | undefined,
  format: FormatNumber,
  isSecondShown: boolean,
  secondAmount: number | null | undefined,
  formatSecond: FormatNumber,
): string | undefined {
  if (typeof amount !== 'number') return undefined;
  return isSecondShown && typeof secondAmount === 'number' ? `${format(amount)} (${formatSecond(secondAmount)})` : format(amount);
}
