import type { RecurringPaymentId } from '@/core/schemas/recurringPayments';
import { useGetDepositFee, useGetDepositLimit, useGetSavedDepositMethod } from '@/features/payments/depositEndpoints';
import { useGetRecurringPayment } from '@/features/payments/recurringPaymentEndpoints';
import { AccountCashPaymentMethodId, createAccountCashMethod } from '@/features/payments/updateRecurringPayment';

/** All that an editor of a recurring payment begins with. */
export function useGetRecurringPaymentEditDetails(id: RecurringPaymentId) {
  const payment = useGetRecurringPayment({ path: { id } });
  const { currency, paymentProviderId: providerId, paymentMethodId } = payment.data ?? {};
  const isPaidFromAccount = paymentMethodId === AccountCashPaymentMethodId;
  const method = useGetSavedDepositMethod(
    isPaidFromAccount || providerId == null || paymentMethodId === undefined ? null : { path: { providerId, id: paymentMethodId } },
  );
  const paymentMethod = isPaidFromAccount && providerId != null ? createAccountCashMethod(providerId) : method.data;
  // Asked for by now, and not waited for: whoever has to choose another card can do so without them.
  useGetDepositLimit({ path: { providerId: providerId ?? undefined }, query: { currency } });
  useGetDepositFee({ query: { currency } });
  /** Its provider doesn't know it any more, or nobody knows the provider: the customer chooses another. */
  const isMethodGone = !!payment.data && (providerId == null || method.error?.statusCode === 404);
  return { recurringPayment: payment.data, paymentMethod, isReady: !!paymentMethod || isMethodGone, needs: [payment, method] };
}
