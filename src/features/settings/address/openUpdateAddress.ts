import { getOpenUpdateAddressLoader, withLoader } from '@/core/centralStore/loaders';
import { getIsDocumentRequiredOrWithFeedback } from '@/core/schemas/activationState';
import { followPress } from '@/core/util/unansweredPresses';
import { type PersonalDetailsItemStatus, useGetUpdateAddressConfiguration } from '@/features/customer-details/settingsDetails';
import { useUpdateAddressStore } from '@/features/customer-details/updateAddressStore';
import { openFlow } from '@/features/flows/openFlow';
import { getUpdateAddressFlowStartParams } from '@/features/verification/verificationStart';
import { getAccountType } from '@/store/customer/customer';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { updateAddressLoadingScreen, updateAddressPendingScreen, updateAddressScreen } from './updateAddressScreens';

/** Asks for the letter that shows where the customer lives. */
export async function openUpdateAddressDocumentsFlow(): Promise<void> {
  const state = await useGetCustomerActivationState.execute({});
  if (!state.ok) return state.error.handle();
  // An account that is ready has no checklist.
  if (state.data.status !== 'ACTIVE' && accountProgress.open({ sourceUI: 'account-progress-button' })) return;
  const params = getUpdateAddressFlowStartParams(state.data);
  if (params) openFlow(params);
}

/** For the row of the address: a new one, or what the last one still lacks. */
export const openUpdateAddress = (status: PersonalDetailsItemStatus): Promise<void> =>
  withLoader(getOpenUpdateAddressLoader('personal-details'), () => followPress((isAbandoned) => open(status, isAbandoned)));

async function open(status: PersonalDetailsItemStatus, isAbandoned: () => boolean): Promise<void> {
  if (status === 'pending') {
    // Documents are no matter of a practice account: nobody would answer.
    if (getAccountType() === 'DEMO') return void (await updateAddressPendingScreen.open());
    const state = await useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
    if (isAbandoned()) return;
    if (!state.ok) return state.error.handle();
    if (getIsDocumentRequiredOrWithFeedback(state.data.documents.poa)) return openUpdateAddressDocumentsFlow();
    return void (await updateAddressPendingScreen.open());
  }
  const configuration = await useGetUpdateAddressConfiguration.execute({});
  if (isAbandoned()) return;
  if (!configuration.ok) return configuration.error.handle();
  const { begin } = useUpdateAddressStore.getState();
  begin(() => void updateAddressLoadingScreen.open({}, { behaviour: 'replace-all' }));
  await updateAddressScreen.open({}, { onModalDidClose: begin });
}
