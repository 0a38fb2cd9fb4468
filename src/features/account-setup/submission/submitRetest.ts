import { getReduxState } from '@/core/centralStore/centralStore';
import { withLoader, prepareFlowStepLoader } from '@/core/centralStore/loaders';
import { getAndAssertFlowState } from '@/features/flows/flowsSlice';
import { readSetupFacts } from '../answers/setupFacts';
import { useSubmitAppropriatenessRetestDataMutation } from '../setupEndpoints';
import { dropLeftAnswers, setupRequests } from './setupRequests';

/** The run whose answers the service has. */
let sent: string | undefined;

/** Sends the answers of a test that was taken again. They take the place of the earlier ones, so an answer that got lost does no harm. */
export async function submitRetest(): Promise<void> {
  const state = getReduxState(getAndAssertFlowState('account-setup'));
  if (sent === state.sessionId) return;
  const facts = dropLeftAnswers(await readSetupFacts(state));
  const body = setupRequests.appropriatenessTest(facts);
  const result = await withLoader(prepareFlowStepLoader, () => useSubmitAppropriatenessRetestDataMutation.execute({ body }));
  if (!result.ok) throw result.error;
  sent = state.sessionId;
}
