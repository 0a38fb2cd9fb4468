import { getIsDocumentExpiringSoonOrExpired, getIsDocumentRequiredOrWithFeedback } from '@/core/schemas/activationState';
import { useGetCanDeposit } from '@/features/payments/canDeposit';
import { useAccountType, useIsAccountActive } from '@/store/customer/customer';
import { useMainTabBarFooterType } from '@/store/customer/mainTabBarFooterType';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';

export type MoreTabFooterButtonId = 'deposit' | 'id-verification' | 'switch-to-practice';

/** Whether the service wants to see something of the customer, and nothing else on the page says so. */
function useShouldDisplayIdVerificationButtonInMoreTab(): boolean {
  const isFooterFree = useMainTabBarFooterType() === 'none';
  const isActive = useIsAccountActive();
  const documents = useGetCustomerActivationState(isFooterFree ? {} : null).data?.documents;
  if (!isFooterFree || !documents) return false;
  const { id, poa, w8, sow } = documents;
  return (
    !isActive || [id, poa, w8].some(getIsDocumentExpiringSoonOrExpired) || [poa, id, w8, sow].some(getIsDocumentRequiredOrWithFeedback)
  );
}

/** The first is docked above the tabs if it is about the customer's own money. */
export function useMoreTabFooterButtonConfig(): { isFirstButtonDocked: boolean; buttonIds: MoreTabFooterButtonId[] } {
  const isVerificationWanted = useShouldDisplayIdVerificationButtonInMoreTab();
  const canDeposit = useGetCanDeposit();
  if (useAccountType() === 'DEMO') return { isFirstButtonDocked: false, buttonIds: [] };
  return {
    isFirstButtonDocked: canDeposit || isVerificationWanted,
    buttonIds: [
      ...(canDeposit ? ['deposit' as const] : []),
      ...(isVerificationWanted ? ['id-verification' as const] : []),
      'switch-to-practice',
    ],
  };
}
