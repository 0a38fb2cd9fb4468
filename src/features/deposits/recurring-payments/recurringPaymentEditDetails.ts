import { useGetDepositFee, useGetDepositLimit, useGetSavedDepositMethod } from '@/features/payments/depositEndpoints';
import { useGetRecurringPayment } from '@/features/payments/recurringPaymentEndpoints';

/** All that an editor of a recurring payment begins with. */
export function useGetRecurringPaymentEditDetails(id: number) {
  const payment = useGetRecurringPayment({ path: { id } });
  const { currency, paymentProviderId: providerId, paymentMethodId } = payment.data ?? {};
  const method = useGetSavedDepositMethod(
    providerId === undefined || paymentMethodId === undefined ? null : { path: { providerId, id: paymentMethodId } },
  );
  const limit = useGetDepositLimit({ path: { providerId }, query: { currency } });
  const fee = useGetDepositFee({ query: { currency } });
  const queries = [payment, method, limit, fee];
  const hasAll = !!payment.data && !!method.data && !!limit.data && !!fee.data;
  return {
    recurringPayment: payment.data,
    paymentMethod: method.data,
    depositLimit: limit.data,
    depositFee: fee.data,
    error: hasAll ? undefined : queries.find((query) => query.error && !query.data)?.error,
    isLoading: queries.some(({ isLoading }) => isLoading),
    isLoadingWithNoData: !hasAll && queries.some(({ isLoading }) => isLoading),
    refresh: async () => void (await Promise.all(queries.map(({ refresh }) => refresh()))),
  };
}
