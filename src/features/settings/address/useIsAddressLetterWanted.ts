import { getIsDocumentRequiredOrWithFeedback } from '@/core/schemas/activationState';
import type { SettingsPersonalDetails } from '@/features/customer-details/settingsDetails';
import { useAccountType } from '@/store/customer/customer';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';

/** A new address isn't being checked while the customer still has to send the letter that shows it. */
export function useIsAddressLetterWanted(details: SettingsPersonalDetails | null): boolean {
  const isPending = details?.properties.some(({ key, status }) => key === 'address' && status === 'pending') ?? false;
  const isLive = useAccountType() === 'LIVE';
  const poa = useGetCustomerActivationState(isPending && isLive ? {} : null).data?.documents.poa;
  return isPending && getIsDocumentRequiredOrWithFeedback(poa);
}
