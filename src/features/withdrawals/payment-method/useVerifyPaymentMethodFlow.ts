import { useEventCallback } from '@/core/util/hooks';
import type { CustomerPaymentMethod } from '@/features/payments/customerPaymentMethods';
import { getPaymentMethodTypeForVerification } from '@/features/payments/paymentMethodVerification';
import { verifyCardOwnershipScreen } from '@/features/verification/ownershipScreens';
import { verifyBankAccountOwnershipScreen } from '../ownership/verifyBankAccountOwnershipScreens';

/** Lets customers show that a payment method is their own, so that it takes any amount. */
export function useVerifyPaymentMethodFlow({ id, type, isVerifiable, verificationStatus, documentsRequested }: CustomerPaymentMethod) {
  const inModal = { strategy: 'modal' } as const;
  const account = verifyBankAccountOwnershipScreen.useOpen({ bankAccountId: id }, inModal);
  const card = verifyCardOwnershipScreen.useOpen({ paymentMethodId: id, preferCardPhotos: documentsRequested }, inModal);
  const canStart = isVerifiable && verificationStatus === 'UNVERIFIED';
  const isLoading = account.isLoading || card.isLoading;
  const start = useEventCallback(async () => {
    if (!canStart || isLoading) return;
    await (getPaymentMethodTypeForVerification(type) === 'BANK' ? account : card).open();
  });
  return { canStart, start, isLoading };
}
