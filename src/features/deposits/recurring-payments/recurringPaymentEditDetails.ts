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
  const limit = useGetDepositLimit({ path: { providerId: providerId ?? undefined }, query: { currency } });
  const fee = useGetDepositFee({ query: { currency } });
  // Whoever has to choose another card can do so without them: the service knows its limits and fees.
  const figures = [limit, fee].filter(({ error }) => error === null);
  return {
    recurringPayment: payment.data,
    paymentMethod,
    depositLimit: limit.data,
    depositFee: fee.data,
    needs: [payment, method, ...figures],
  };
}
