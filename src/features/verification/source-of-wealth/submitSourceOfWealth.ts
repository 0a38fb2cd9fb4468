import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { dispatch } from '@/core/centralStore/centralStore';
import { flowsSlice } from '@/features/flows/flowsSlice';
import { getCustomerDealer } from '@/store/customer/customer';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { useGetCanSubmitSOW, useGetSOWSections, useSubmitSOW } from '../sourceOfWealth';

export function getDealer() {
  const dealer = getCustomerDealer();
  if (!dealer) throw new Error('Dealer is not defined');
  return dealer;
}

/** Submits the source of wealth. An answer that got lost is looked up, and nothing is sent twice. */
export async function submitSourceOfWealth(): Promise<void> {
  const result = await useSubmitSOW.execute({ query: { dealer: getDealer() } });
  if (!result.ok && !isOutcomeUnknown(result.error)) throw result.error;
  // The service may want others next time.
  useGetSOWSections.invalidate(() => true);
  const state = await useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
  const status = state.ok ? state.data.documents.sow?.status : undefined;
  if (!result.ok && status !== 'PROVIDED' && status !== 'VERIFIED') throw result.error;
  if (state.ok) dispatch(flowsSlice.actions.updateCustomerActivationState(state.data));
}

/** Says whether it was submitted: only when the service needs nothing more. */
export async function maybeSubmitSourceOfWealth(): Promise<boolean> {
  const canSubmit = await useGetCanSubmitSOW.execute({}, { staleAfterMs: 0 });
  if (!canSubmit.ok) throw canSubmit.error;
  if (canSubmit.data) await submitSourceOfWealth();
  return canSubmit.data;
}
