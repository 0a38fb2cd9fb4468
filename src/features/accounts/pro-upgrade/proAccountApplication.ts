import { isApiError, isOutcomeUnknown } from '@/core/api/endpointErrors';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { ProAccountStatus } from '@/core/schemas/proAccount';
import { getProAccountStatusEndpoint } from '../proAccountCalls';
import { selectProAccountStatus, proAccountStatusSlice } from '../proAccountStatus';

/** As it is on the service now; nothing when it knows of none. */
export async function fetchProAccountApplication(): Promise<ProAccountStatus | undefined> {
  const application = await getProAccountStatusEndpoint.execute({});
  if (!application.ok) {
    if (application.error.statusCode === 404) return undefined;
    throw application.error;
  }
  dispatch(proAccountStatusSlice.actions.setApplication(application.data));
  return application.data;
}

export const getOrFetchProAccountApplication = async (): Promise<ProAccountStatus | undefined> =>
  getReduxState(selectProAccountStatus) ?? (await fetchProAccountApplication());

/** After a lost answer the application itself tells whether the service has it. */
export async function settle(failure: unknown, isDone: (application: ProAccountStatus) => boolean): Promise<void> {
  const isLost = isApiError(failure) && isOutcomeUnknown(failure);
  const application = isLost ? await fetchProAccountApplication() : undefined;
  if (!application || !isDone(application)) throw failure;
}
