/*
 * Turns a payment method id into a name to display: a fixed text for account cash, or a masked
 * name for the saved deposit method with that id. An id without a match, or a list not yet loaded,
 * gives undefined.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { formatDepositMethodNameMasked } from '@/features/payments/depositMethodChoice';
import { AccountCashPaymentMethodId } from '@/features/payments/updateRecurringPayment';

/** What pays a plan; nothing while that isn't known. */
export function usePlanMethodName(methodId: string | null | undefined): string | undefined {
  const translate = useTranslate();
  const saved = useGetSavedDepositMethods({ path: { category: 'autoinvest' } }).data?.find(({ id }) => id === methodId);
  // Stays below both hooks, which must run in the same order on each render.
  if (methodId === AccountCashPaymentMethodId) return translate('payments.method.ACCOUNT_CASH.name');
  return saved && formatDepositMethodNameMasked({ type: 'saved', method: saved, supportsRecurring: true }, translate);
}
