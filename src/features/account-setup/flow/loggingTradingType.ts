/*
 * Renames EQUITY to INVEST for logging; other types, and undefined, pass through unchanged.
 */
import { getAccountTradingType } from '@/store/customer/customer';

/** As analytics names it. */
export function getLoggingTradingTypeForCurrentAccount(): string | undefined {
  const tradingType = getAccountTradingType();
  return tradingType === 'EQUITY' ? 'INVEST' : tradingType;
}
