import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { type EndpointError, type ErrorDescriptors } from '@/core/api/endpointTypes';
import { dispatch } from '@/core/centralStore/centralStore';
import type { CustomerActivationState } from '@/core/schemas/activationState';
import type { Result } from '@/core/util/result';
import { flowsSlice } from '@/features/flows/flowsSlice';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';

/** After a form was sent: the flow learns where the customer stands. Rejects unless the service has it, whatever became of its answer. */
export async function finishForm(name: 'dvs' | 'w8', result: Result<unknown, EndpointError<ErrorDescriptors>>): Promise<void> {
  if (!result.ok && !isOutcomeUnknown(result.error)) throw result.error;
  const state: Result<CustomerActivationState, unknown> = await useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
  if (!result.ok && (!state.ok || state.data.documents[name]?.status === 'REQUIRED')) throw result.error;
  if (state.ok) dispatch(flowsSlice.actions.updateCustomerActivationState(state.data));
}
