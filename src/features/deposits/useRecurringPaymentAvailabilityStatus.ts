/*
 * Tells whether the chosen deposit method can be used for a repeating deposit. The offer, the
 * account's readiness, the method and its limits form one eligibility check, and an instant
 * banking method must also be supported by its bank.
 */
import { notBuilt } from '@/core/util/notBuilt';
import { getDepositMethodType, getSupportsRecurring } from '@/features/payments/depositMethodChoice';
import { useAreRecurringDepositsOffered } from '@/features/payments/recurringIntervals';
import { useIsAccountReadyToTrade } from '@/store/customer/customer';
import { useDepositMethod } from './depositFlowStore';
import { useDepositLimits } from './useDepositLimits';

export type RecurringPaymentAvailabilityStatus = 'supported' | 'unsupported' | 'recurring-limit-unsupported';

/** Whether the bank lets a connected account pay again and again. */
const useIsRecurringSupportedByBank = (_bankAccountId: string | undefined): boolean =>
  notBuilt('how much a connected bank pays again and again', false);

export function useRecurringPaymentAvailabilityStatus(): RecurringPaymentAvailabilityStatus {
  const method = useDepositMethod();
  const isReady = useIsAccountReadyToTrade();
  const { depositLimits } = useDepositLimits();
  const areOffered = useAreRecurringDepositsOffered();
  // The maximum has to be strictly above the minimum: limits of 10 and 10 give 'unsupported'.
  const isEligible =
    areOffered && isReady && !!method && getSupportsRecurring(method) && !!depositLimits && depositLimits.max > depositLimits.min;
  const isBank = isEligible && getDepositMethodType(method) === 'INSTANT_BANKING';
  // Hooks must run on every render, so this one is called even for an ineligible method, with
  // undefined unless a saved bank method is chosen.
  const isSupportedByBank = useIsRecurringSupportedByBank(isBank && method.type === 'saved' ? method.method.id : undefined);
  if (!isEligible) return 'unsupported';
  return !isBank || isSupportedByBank ? 'supported' : 'recurring-limit-unsupported';
}
