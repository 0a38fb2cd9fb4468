import {
  type CustomerActivationState,
  getIsDocumentExpiringSoonOrExpired,
  getIsDocumentRequired,
  getIsDocumentRequiredOrWithFeedback,
  getIsDocumentWithFeedback,
} from '@/core/schemas/activationState';
import type { FlowStartParams } from '@/features/flows/flowState';
import type { IdentityVerificationRequest } from '@/store/customer/customerCallbacks';
import { getIdUploadDocument } from './documents/getIdUploadDocument';
import { type VerificationStepName, verificationSteps } from './verification-flow/verificationSteps';

/** With which step each document begins, in the order in which they are asked for. */
const firstSteps = {
  id: 'id-upload',
  poa: 'poa-upload',
  dvs: 'dvs-check',
  sow: 'source-of-wealth-intro',
  w8: 'sign-w8',
} as const satisfies Record<string, VerificationStepName>;
type DocumentName = keyof typeof firstSteps;
const names = Object.keys(firstSteps) as DocumentName[];

/** Where an active customer's way ends, by the last document that is wanted. Anybody else waits for the service. */
const lastSteps: Record<DocumentName, VerificationStepName> = {
  id: 'id-submit',
  poa: 'update-address-pending',
  dvs: 'dvs-check',
  sow: 'source-of-wealth-success',
  w8: 'sign-w8',
};

const getDocument = (state: CustomerActivationState | undefined, name: DocumentName) =>
  state && (name === 'id' ? getIdUploadDocument(state) : state.documents[name]);

/** What the service wants of the customer. */
export const getWantedDocuments = (state: CustomerActivationState): DocumentName[] =>
  names.filter((name) => (name === 'w8' ? getIsDocumentRequired : getIsDocumentRequiredOrWithFeedback)(getDocument(state, name)));

/** What the customer is offered to send anew, also where the service can wait: a tax form with feedback, or what runs out soon. */
const getIsDue = (state: CustomerActivationState, name: DocumentName): boolean =>
  getIsDocumentWithFeedback(getDocument(state, name)) || getIsDocumentExpiringSoonOrExpired(getDocument(state, name));

/** Whoever sends one document goes on with the next, also with one that is only due. */
export function getLastStep(state: CustomerActivationState): VerificationStepName {
  if (state.status !== 'ACTIVE') return 'pending-verification';
  const wanted = getWantedDocuments(state);
  return lastSteps[names.findLast((name) => wanted.includes(name) || getIsDue(state, name)) ?? 'id'];
}

const hasChanged = (name: DocumentName, now: CustomerActivationState, before: CustomerActivationState | undefined): boolean => {
  const [document, earlier] = [getDocument(now, name), getDocument(before, name)];
  return document?.status !== earlier?.status || (document?.feedback ?? null) !== (earlier?.feedback ?? null);
};

/** What the service wants, and didn't want in this way before. */
export const getNewlyWantedDocuments = (now: CustomerActivationState, before: CustomerActivationState | undefined): DocumentName[] =>
  getWantedDocuments(now).filter((name) => hasChanged(name, now, before));

type Ends = { first: VerificationStepName; last: VerificationStepName };
const only = (step: VerificationStepName): Ends => ({ first: step, last: step });

/** From where to where the customer is led, if there is anything to verify or to tell. */
export function getVerificationEnds({
  activationState: state,
  earlierState: earlier,
  accountType,
  isReadyToTrade,
  trigger,
}: Omit<IdentityVerificationRequest, 'reason' | 'sourceUI' | 'shouldSchedule'>): Ends | undefined {
  // At log-in the checklist leads whoever isn't ready yet.
  if (accountType === 'DEMO' || (trigger === 'login' && !isReadyToTrade)) return undefined;
  const isAsked = trigger === 'user-action';
  if (state.status === 'REJECTED') return isAsked || earlier?.status !== 'REJECTED' ? only('rejected') : undefined;

  const isActive = state.status === 'ACTIVE';
  const required = getWantedDocuments(state);
  const wanted = isAsked && required.length === 0 ? names.filter((name) => getIsDue(state, name)) : required;
  const [firstWanted] = wanted;
  if (firstWanted) {
    // Who has closed it isn't led there again by every message of the service.
    if (!isAsked && trigger !== 'login' && !wanted.some((name) => hasChanged(name, state, earlier))) return undefined;
    return { first: firstSteps[firstWanted], last: getLastStep(state) };
  }
  if (!isActive)
    return isAsked && names.some((name) => getDocument(state, name)?.status === 'PROVIDED') ? only('pending-verification') : undefined;
  // An active customer hears that a new document was taken; at first there is more to celebrate.
  const hasBeenTaken = (name: DocumentName) =>
    earlier?.status === 'ACTIVE' && getDocument(earlier, name)?.status === 'PROVIDED' && getDocument(state, name)?.status === 'VERIFIED';
  if (hasBeenTaken('id')) return only('id-update-success');
  return hasBeenTaken('poa') ? only('update-address-success') : undefined;
}

const buildParams = (
  { first, last }: Ends,
  activationState: CustomerActivationState,
  { sourceUI, isUserInitiated }: { sourceUI: string; isUserInitiated: boolean },
): FlowStartParams<'identity-verification'> => ({
  flow: 'identity-verification',
  sessionId: String(Date.now()),
  sourceUI,
  firstStep: verificationSteps.toStepId(first),
  lastStep: verificationSteps.toStepId(last),
  displaysProgress: true,
  isUserInitiated,
  customFlowData: { activationState, startedWith: activationState, external: {} },
  customFlowSaveableData: {},
});

/** Nothing when there is nothing to verify. */
export function getIdentityVerificationFlowStartParams(
  request: IdentityVerificationRequest,
): FlowStartParams<'identity-verification'> | undefined {
  const ends = getVerificationEnds(request);
  const { activationState, sourceUI, trigger } = request;
  return ends && buildParams(ends, activationState, { sourceUI, isUserInitiated: trigger === 'user-action' });
}

/** For an active customer who has moved, also while another account of theirs isn't ready yet. */
export const getUpdateAddressFlowStartParams = (
  activationState: CustomerActivationState,
): FlowStartParams<'identity-verification'> | undefined =>
  getIsDocumentRequiredOrWithFeedback(activationState.documents.poa)
    ? buildParams({ first: 'update-address-intro', last: 'update-address-pending' }, activationState, {
        sourceUI: 'personal-details-update-address',
        isUserInitiated: true,
      })
    : undefined;
