import { BigPhoneWidthThreshold, SmallPhoneWidthThreshold } from '@/core/layout/windowThresholds';
import type { ScalingThresholds } from '@/core/ui/scaleFontSize';
import { uniq } from '@/core/util/collections';
import { round } from '@/core/util/rounding';
import type { AccountsFunds } from '../moveFundsEndpoints';

/** The pairs whose rates are needed to move money between an account of that currency and any other: "EURGBP", "GBPEUR". */
export function extractCurrencyPairsFromAccounts(accounts: AccountsFunds, currency: string | undefined): string[] {
  if (!currency) return [];
  const others = Object.values(accounts).filter((account) => account.currency !== currency);
  return uniq(others.flatMap((other) => [currency + other.currency, other.currency + currency])).toSorted();
}

/** What all of a balance comes to in the other account's currency. */
export const convertBalance = (balance: number, fxRate: number): number => round(balance * fxRate, 2);

/** What leaves an account so that `amountTo` arrives. There and back again, rounding could take a cent more than there is. */
export function getAmountFrom(amountTo: number, { balance, fxRate }: { balance: number; fxRate: number }): number {
  const amount = round(amountTo / fxRate, 2);
  return amountTo <= convertBalance(balance, fxRate) ? Math.min(balance, amount) : amount;
}

/** From so many characters on the text is that much smaller. */
export function getAmountInputScalingThresholdsBasedOnDeviceSize({ width }: { width: number }): ScalingThresholds {
  // prettier-ignore
  if (width <= SmallPhoneWidthThreshold) return [[7, 0.9], [8, 0.8], [9, 0.7], [10, 0.6], [11, 0.55], [12, 0.5], [14, 0.45], [16, 0.425], [17, 0.4]];
  if (width >= BigPhoneWidthThreshold) return [[14, 0.95], [16, 0.9], [17, 0.85]]; // prettier-ignore
  return [[9, 0.9], [10, 0.85], [11, 0.8], [12, 0.75], [13, 0.7], [15, 0.65], [16, 0.6], [17, 0.55]]; // prettier-ignore
}
