import { type CustomerPaymentMethod, useGetPaymentMethods } from '@/features/payments/customerPaymentMethods';
import { type WithdrawalMethod, useGetWithdrawalMethods } from '@/features/payments/withdrawalMethods';
import type { PaymentMethodDetailsParams } from '../paymentMethodDetailsScreen';

type Query = {
  path: Pick<PaymentMethodDetailsParams, 'variant' | 'paymentMethodProviderId' | 'paymentMethodId'>;
  query: { currency?: string };
};

/** Gives null once the service no longer has it. */
export function useGetPaymentMethod({ path: { variant, paymentMethodProviderId, paymentMethodId }, query: { currency } }: Query) {
  const find = <Method extends CustomerPaymentMethod>(methods: readonly Method[]): Method | null =>
    methods.find(({ id, providerId }) => id === paymentMethodId && providerId === paymentMethodProviderId) ?? null;
  const isWithdrawal = variant === 'withdrawal';
  const saved = useGetPaymentMethods(isWithdrawal ? null : {}, { select: find<CustomerPaymentMethod> });
  const payout = useGetWithdrawalMethods(isWithdrawal && currency ? { query: { currency } } : null, { select: find<WithdrawalMethod> });
  return isWithdrawal ? payout : saved;
}
