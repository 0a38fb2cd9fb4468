import { getDepositMethodType, getSupportsRecurring } from '@/features/payments/depositMethodChoice';
import { getDoesBankCollect } from '@/features/payments/recurringLimits';
import { useGetTrueLayerBankAccountRecurringLimits } from '@/features/payments/trueLayerEndpoints';
import { useIsAccountReadyToTrade } from '@/store/customer/customer';
import { useDepositLimits } from '../amount/useDepositLimits';
import { useDepositMethod } from '../paying/depositFlowStore';

export type RecurringPaymentAvailabilityStatus = 'supported' | 'unsupported' | 'recurring-limit-unsupported';

/** Whether the bank lets a connected account pay again and again. Nobody is told that it doesn't before that is known: paying asks again. */
function useIsRecurringSupportedByBank(bankAccountId: string | undefined): boolean {
  const { data: limits } = useGetTrueLayerBankAccountRecurringLimits(bankAccountId === undefined ? null : { path: { bankAccountId } });
  return bankAccountId !== undefined && (!limits || getDoesBankCollect(limits));
}

export function useRecurringPaymentAvailabilityStatus(): RecurringPaymentAvailabilityStatus {
  const method = useDepositMethod();
  const isReady = useIsAccountReadyToTrade();
  const { depositLimits } = useDepositLimits();
  const isEligible = isReady && !!method && getSupportsRecurring(method) && !!depositLimits && depositLimits.max > depositLimits.min;
  const isBank = isEligible && getDepositMethodType(method) === 'INSTANT_BANKING';
  const isSupportedByBank = useIsRecurringSupportedByBank(isBank && method.type === 'saved' ? method.method.id : undefined);
  if (!isEligible) return 'unsupported';
  return !isBank || isSupportedByBank ? 'supported' : 'recurring-limit-unsupported';
}
