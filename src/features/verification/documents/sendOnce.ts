import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import {
  type CustomerActivationState,
  getIsDocumentExpiringSoonOrExpired,
  getIsDocumentRequiredOrWithFeedback,
} from '@/core/schemas/activationState';
import { type Result, err, ok } from '@/core/util/result';
import { flowsSlice, selectOpenFlow } from '@/features/flows/flowsSlice';
import { rememberSentDocuments, useGetCustomerActivationState } from '@/store/onboarding/activationState';

type Answer<Data> = Result<Data, EndpointError<ErrorDescriptors>>;

/** What may have arrived, though no answer came and nobody could say so. */
const unsure = new Set<string>();

/**
 * Sends something of which the service must get one. An answer that got lost is looked up, and again before the next try: the customer
 * has nothing to check, and the endpoint is called idempotent.
 */
export async function sendOnce(
  id: string,
  send: () => Promise<Answer<unknown>>,
  getIsThere: () => Promise<Answer<boolean>>,
): Promise<Answer<undefined>> {
  if (unsure.has(id)) {
    const known = await getIsThere();
    if (!known.ok) return known;
    unsure.delete(id);
    if (known.data) return ok();
  }
  const sent = await send();
  if (sent.ok) return ok();
  if (isOutcomeUnknown(sent.error)) {
    const known = await getIsThere();
    if (known.ok && known.data) return ok();
    unsure.add(id);
  }
  return err(sent.error);
}

/** What the service has, by the run in which it was sent. */
const sent = new Set<string>();
const getSentId = (id: string): string => `${getReduxState(selectOpenFlow)?.sessionId} ${id}`;

/** Whoever comes back to a step, since the next one couldn't be shown, sends nothing again. */
export const getIsSentForActivation = (id: string): boolean => sent.has(getSentId(id));

type DocumentName = Exclude<keyof CustomerActivationState['documents'], 'destinationCustomerId' | 'selfie'>;

/** As the flow knew it before. */
function getKnownDocument(name: DocumentName) {
  const flow = getReduxState(selectOpenFlow);
  return flow?.flow === 'identity-verification' ? flow.customFlowData.activationState?.documents[name] : undefined;
}

/** For what the activation state asks for. The flow learns where the customer stands then; rejects unless the service has it. */
export async function sendForActivation(name: DocumentName, send: () => Promise<Answer<unknown>>, id: string = name): Promise<void> {
  if (getIsSentForActivation(id)) return;
  const sentId = getSentId(id);
  const before = getKnownDocument(name);
  const getIsThere = ({ [name]: now }: CustomerActivationState['documents']) =>
    !getIsDocumentRequiredOrWithFeedback(now) &&
    !getIsDocumentExpiringSoonOrExpired(now) &&
    // One that holds until the new one is there says nothing of that.
    (now?.status === 'PROVIDED' || JSON.stringify(now) !== JSON.stringify(before));
  const fetchState = (): Promise<Answer<CustomerActivationState>> => useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
  const result = await sendOnce(id, send, async () => {
    const state = await fetchState();
    return state.ok ? ok(getIsThere(state.data.documents)) : state;
  });
  if (!result.ok) throw result.error;
  sent.add(sentId);
  const state = await fetchState();
  if (!state.ok) return;
  rememberSentDocuments(state.data.documents);
  dispatch(flowsSlice.actions.updateCustomerActivationState(state.data));
}
