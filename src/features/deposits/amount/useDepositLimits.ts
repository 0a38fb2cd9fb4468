import type { DepositLimit } from '@/core/schemas/depositMethods';
import { type CalendarDate, addYears } from '@/core/util/calendarDate';
import { useValueBefore } from '@/core/util/hooks';
import { getUkTaxYearStart } from '@/core/util/ukTaxYear';
import { useGetDepositLimit } from '@/features/payments/depositEndpoints';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { getPaymentDay } from '@/features/payments/paymentDay';
import { useNextPayment } from '@/features/payments/useNextPayment';
import { isTradingTypeIsa, useAccountCurrencyCode, useAccountTradingType } from '@/store/customer/customer';
import { useDepositCurrency, useDepositMethod, useDepositRecurringInterval, useIsDepositPaying } from '../paying/depositFlowStore';

/** Payments that begin in the next tax year have its allowance. Until that is known, they may not exceed this year's. */
export const getBeginsThisTaxYear = (date: CalendarDate | undefined): boolean =>
  date === undefined || date < addYears(getUkTaxYearStart(getPaymentDay()), 1);

/** Of the running deposit. `isaMax` is what the tax year has left for this ISA, and is there only for one. */
export function useDepositLimits(): { depositLimits?: DepositLimit; isaMax?: number } {
  const providerId = useDepositMethod()?.method.providerId;
  const currency = useDepositCurrency();
  const { data } = useGetDepositLimit({ path: { providerId }, query: { currency } });
  const tradingType = useAccountTradingType();
  const { data: allowance } = useGetIsaAllowance(isTradingTypeIsa(tradingType) ? {} : null);
  // It says nothing of an amount in another currency: the service converts that.
  const isOwnCurrency = useAccountCurrencyCode() === currency;
  const recurringInterval = useDepositRecurringInterval();
  const { date } = useNextPayment({ recurringInterval });
  const isThisYears = !recurringInterval || getBeginsThisTaxYear(date);
  // What is being paid lowers its own limit before its answer comes.
  return useValueBefore(useIsDepositPaying(), {
    depositLimits: data ?? undefined,
    isaMax: isOwnCurrency && isThisYears ? allowance?.totalAccountRemaining[tradingType as 'ISA'] : undefined,
  });
}

export type DepositProblem =
  | { type: 'empty' }
  | { type: 'isa-used' | 'never-repeats'; limit: 0 }
  | { type: 'too-little' | 'too-much' | 'isa-exceeded'; limit: number };

/** Why so much can't be paid in; told before the press. */
export function findDepositProblem(
  amount: number,
  {
    depositLimits,
    isaMax,
    isRecurring,
    isRefusedByBank = false,
  }: ReturnType<typeof useDepositLimits> & { isRecurring: boolean; isRefusedByBank?: boolean },
): DepositProblem | undefined {
  if (!(amount > 0)) return { type: 'empty' };
  if (isRecurring && isRefusedByBank) return { type: 'never-repeats', limit: 0 };
  if (isaMax === 0) return { type: 'isa-used', limit: 0 };
  if (isaMax !== undefined && amount > isaMax) return { type: 'isa-exceeded', limit: isaMax };
  if (!depositLimits) return undefined;
  const { min, recurringMin, max } = depositLimits;
  const least = isRecurring ? recurringMin : min;
  if (amount < least) return { type: 'too-little', limit: least };
  return amount > max ? { type: 'too-much', limit: max } : undefined;
}
