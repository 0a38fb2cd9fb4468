import { round } from '@/core/util/rounding';
import { isTradingTypeIsa } from '@/store/customer/customer';
import type { Customer } from './customers';
import { getPaidInBy } from './ledger';
import type { Service } from './service';
import { getUkTaxYearStart } from './ukTaxYear';

const ISA_LIMIT = 20000;

/**
 * Both kinds of ISA share it. What has left one of them for anywhere else may go back there, and isn't counted again; between them nothing
 * is new.
 */
export function getIsaAllowance({ ledger, now }: Pick<Service, 'ledger' | 'now'>, { accounts }: Customer) {
  const isIsa = (accountId: number | undefined) =>
    accounts.some(({ id, tradingType }) => id === accountId && isTradingTypeIsa(tradingType));
  const used = { ISA: 0, CASH_ISA: 0 };
  const replaceable = { ISA: 0, CASH_ISA: 0 };
  for (const { id, tradingType, type } of accounts) {
    if (type !== 'LIVE' || (tradingType !== 'ISA' && tradingType !== 'CASH_ISA')) continue;
    for (const entry of ledger.entries(id).toSorted((a, b) => a.at - b.at)) {
      if (entry.at < getUkTaxYearStart(now()) || !getPaidInBy(entry) || isIsa(entry.otherAccountId)) continue;
      const putBack = Math.min(entry.cents, replaceable[tradingType]);
      replaceable[tradingType] -= putBack;
      used[tradingType] += Math.max(0, entry.cents) - Math.max(0, putBack);
    }
  }
  for (const amounts of [used, replaceable]) for (const type of ['ISA', 'CASH_ISA'] as const) amounts[type] /= 100;
  const remaining = Math.max(0, round(ISA_LIMIT - used.ISA - used.CASH_ISA, 2));
  return {
    replaceable,
    totalAccountRemaining: { ISA: round(remaining + replaceable.ISA, 2), CASH_ISA: round(remaining + replaceable.CASH_ISA, 2) },
    limit: { ISA: ISA_LIMIT, CASH_ISA: ISA_LIMIT },
    used,
    totalIsaRemaining: remaining,
  };
}
