import type { CustomerActivationState } from '@/core/schemas/activationState';

/** What stands for the customer's identity: some providers check a face instead of a document. */
export const getIdUploadDocument = ({
  idProvider,
  documents: { id, selfie },
}: Pick<CustomerActivationState, 'idProvider' | 'documents'>): CustomerActivationState['documents']['id'] =>
  idProvider !== 'FOURTHLINE' && selfie && selfie.status !== 'VERIFIED' ? selfie : id;
