import { type CustomerActivationState, getIsDocumentExpiringSoonOrExpired } from '@/core/schemas/activationState';

type State = Pick<CustomerActivationState, 'idProvider' | 'documents'>;

/** What stands for the customer's identity: some providers check a face instead of a document. */
export const getIdUploadDocument = ({ idProvider, documents: { id, selfie } }: State): CustomerActivationState['documents']['id'] =>
  idProvider !== 'FOURTHLINE' && selfie && selfie.status !== 'VERIFIED' ? selfie : id;

/** Whether the service has nothing new of the customer yet. One that runs out stays verified until then. */
export function getIsIdentityAwaited(state: State): boolean {
  const document = getIdUploadDocument(state);
  return document?.status === 'REQUIRED' || getIsDocumentExpiringSoonOrExpired(document);
}

export const getIsIdentityVerified = (state: State): boolean =>
  getIdUploadDocument(state)?.status === 'VERIFIED' && !getIsIdentityAwaited(state);
