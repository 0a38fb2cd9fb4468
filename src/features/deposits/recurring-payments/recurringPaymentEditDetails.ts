import type { RecurringPaymentId } from '@/core/schemas/recurringPayments';
import {
  useGetDepositFee,
  useGetDepositLimit,
  useGetSavedDepositMethod,
  useGetSavedDepositMethods,
} from '@/features/payments/depositEndpoints';
import { useGetRecurringPayment } from '@/features/payments/recurringPaymentEndpoints';
import { AccountCashPaymentMethodId, createAccountCashMethod } from '@/features/payments/updateRecurringPayment';

/** All that an editor of a recurring payment begins with. */
export function useGetRecurringPaymentEditDetails(id: RecurringPaymentId) {
  const payment = useGetRecurringPayment({ path: { id } });
  const { currency, paymentProviderId, paymentMethodId } = payment.data ?? {};
  // A payment that doesn't name its provider has one all the same.
  const saved = useGetSavedDepositMethods(payment.data && paymentProviderId == null ? { path: { category: 'deposit' } } : null);
  const providerId = paymentProviderId ?? saved.data?.find(({ id: savedId }) => savedId === paymentMethodId)?.providerId;
  const isPaidFromAccount = paymentMethodId === AccountCashPaymentMethodId;
  const method = useGetSavedDepositMethod(
    isPaidFromAccount || providerId === undefined || paymentMethodId === undefined ? null : { path: { providerId, id: paymentMethodId } },
  );
  const paymentMethod = isPaidFromAccount && providerId !== undefined ? createAccountCashMethod(providerId) : method.data;
  // Asked for by now, and not waited for: whoever has to choose another card can do so without them.
  useGetDepositLimit({ path: { providerId }, query: { currency } });
  useGetDepositFee({ query: { currency } });
  /** Its provider doesn't know it any more, or nobody knows the provider: the customer chooses another. */
  const isMethodGone = method.error?.statusCode === 404 || (!!saved.data && providerId === undefined);
  return { recurringPayment: payment.data, paymentMethod, isReady: !!paymentMethod || isMethodGone, needs: [payment, saved, method] };
}
