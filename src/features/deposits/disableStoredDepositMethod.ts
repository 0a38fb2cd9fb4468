import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { refreshPaymentMethods } from '@/features/payments/customerPaymentMethods';
import { useGetLastUsedDepositMethod, useGetSavedDepositMethod, useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { useGetRecurringPayments } from '@/features/payments/recurringPaymentEndpoints';
import { recurringPaymentsArch } from '@/features/payments/recurringPaymentsArch';

/** The service forgets it, and ends the recurring payments that it paid. */
export const useDisableStoredDepositMethod = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'disableStoredDepositMethod',
      method: 'DELETE',
      path: '/rest/providers/:providerId/used-methods/:id',
      payload: { path: { providerId: z.number(), id: z.string() } },
    },
    options: { isIdempotent: true },
  },
  async isDone({ path }) {
    const methods = await useGetSavedDepositMethods.execute({ path: { category: 'deposit' } }, { staleAfterMs: 0 });
    return methods.ok && !methods.data.some(({ id, providerId }) => id === path.id && providerId === path.providerId);
  },
  onDidExecute(_answer, { path }) {
    useGetSavedDepositMethods.updateData(
      () => true,
      (methods) => methods.filter(({ id, providerId }) => id !== path.id || providerId !== path.providerId),
    );
    useGetSavedDepositMethod.reset({ path });
    useGetLastUsedDepositMethod.invalidate({});
    refreshPaymentMethods();
    const ended = (useGetRecurringPayments.getData({}) ?? []).filter(
      ({ paymentMethodId, paymentProviderId }) => paymentMethodId === path.id && paymentProviderId === path.providerId,
    );
    if (ended.length === 0) return;
    const endedIds = ended.map(({ id }) => id);
    useGetRecurringPayments.updateData({}, (payments) => payments.filter(({ id }) => !endedIds.includes(id)));
    for (const recurringPaymentId of endedIds) recurringPaymentsArch.emit('recurringPaymentDeactivated', { recurringPaymentId });
  },
});
