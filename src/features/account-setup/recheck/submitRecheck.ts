import { getReduxState } from '@/core/centralStore/centralStore';
import { prepareFlowStepLoader, withLoader } from '@/core/centralStore/loaders';
import { refreshCustomerDetails } from '@/features/customer-details/refreshCustomerDetails';
import { getAndAssertFlowState } from '@/features/flows/flowsSlice';
import { readSetupFacts } from '../answers/setupFacts';
import { fetchCddRecheckData } from '../setupData';
import { submitCddRecheckDetails } from '../setupEndpoints';
import { buildRecheckDetails, dropLeftAnswers } from '../submission/setupRequests';

/** Sends what the customer has confirmed or given anew. It takes the place of what is on record, so an answer that got lost does no harm. */
export async function submitRecheck(): Promise<void> {
  const record = await fetchCddRecheckData();
  const facts = await readSetupFacts(getReduxState(getAndAssertFlowState('account-setup')));
  const body = buildRecheckDetails(record, dropLeftAnswers(facts));
  const result = await withLoader(prepareFlowStepLoader, () => submitCddRecheckDetails.execute({ body }));
  if (!result.ok) throw result.error;
  refreshCustomerDetails();
}
