import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getCustomerUuid } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import type { ActivationTrigger } from '@/store/customer/customerCallbacks';
import { accountProgress, getIsAccountProgressRelevantForCurrentAccount } from './accountProgress';
import { fetchAndConsumeActivationState } from './activationState';

/** Whether the service has documents of the customer, as far as this device knows. */
function getDoesCustomerHasAnyProvidedDocuments(uuid: string): boolean {
  const { documents } = appLocalStorage.get('customerRegistrationStatesByCustomerId')[uuid] ?? {};
  return Object.values(documents ?? {}).some((document) => typeof document === 'object' && document?.status === 'PROVIDED');
}

/** Asks what the service still wants of the customer: documents while they are being checked, else other details. */
export async function fetchCustomerOnboardingState({ trigger }: { trigger: ActivationTrigger }): Promise<void> {
  if (getIsAccountProgressRelevantForCurrentAccount()) await accountProgress.get({ forceFetch: true });
  const step = await accountProgress.getCurrentStep();
  const uuid = getCustomerUuid();
  if (!uuid) return;
  const isVerifying = step.ok && step.data?.name === 'VERIFY_IDENTITY';
  if (isVerifying || getDoesCustomerHasAnyProvidedDocuments(uuid)) await fetchAndConsumeActivationState({ trigger });
  else Customer.actions.fetchAndConsumeCustomerDueDiligenceInfo({ trigger });
}
