/*
 * Describes the endpoints for registration documents and uploads a customer's proof of identity or
 * address. An upload first checks whether the same files have already been sent, then prepares
 * them, makes sure that the session hasn't changed, and hands the request to `sendForActivation`.
 * The joined file addresses identify an upload in both the check and the sending, so the two have
 * to be built in the same way.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { FormDataFile } from '@/core/api/requestBody';
import {
  type CustomerActivationState,
  type CustomerDocumentConfig,
  CustomerDocumentConfigSchema,
  CustomerDocumentSubtypeSchema,
} from '@/core/schemas/activationState';
import { tolerantArray } from '@/core/schemas/tolerant';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { type DocumentFile, prepareDocumentsForUpload } from './documentFiles';
import { InvalidFile } from './documents/InvalidFile';
import { getIsSentForActivation, sendForActivation } from './documents/sendOnce';

/** By which documents customers may show who they are, or where they live. */
export const useGetActivationDocumentsConfigurations = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getActivationDocumentsConfigurations',
      method: 'GET',
      path: '/rest/customer-documents/v1/configurations',
      payload: { query: { type: z.enum(['ID', 'PROOF_OF_ADDRESS']) } },
      response: tolerantArray(CustomerDocumentConfigSchema),
    },
  },
});

/**
 * Describes a text field of the multipart form, which carries its kind beside its value: 'ID' is
 * sent as `{ type: 'string', value: 'ID' }`.
 */
const text = <Schema extends z.ZodType<string>>(value: Schema) => z.object({ type: z.literal('string'), value });

export const useUploadRegistrationDocuments = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'uploadRegistrationDocuments',
      method: 'POST',
      path: '/rest/customer-documents/v1/registration',
      payload: {
        query: { destinationCustomerId: z.number().optional() },
        multipartFormData: {
          documents: z.array(
            z.object({
              type: text(z.enum(['ID', 'POA'])),
              subtype: text(CustomerDocumentSubtypeSchema),
              side: text(z.enum(['FRONT', 'BACK'])),
              document: FormDataFile(),
            }),
          ),
        },
      },
      errors: { InvalidFile },
    },
    options: { isIdempotent: true },
  },
});

type Upload = {
  type: 'ID' | 'POA';
  config: CustomerDocumentConfig;
  /** The front first. */
  files: readonly DocumentFile[];
  activationState: CustomerActivationState;
};

/** By their addresses. */
const getUploadId = (files: readonly DocumentFile[]): string => files.map(({ uri }) => uri).join(' ');
/**
 * The order of the files counts: files 'a' and 'b' have the id 'a b', so the same two the other
 * way round are a different upload.
 */
export const getAreDocumentsSent = (files: readonly DocumentFile[]): boolean => getIsSentForActivation(getUploadId(files));

/** Says whether the service has them; rejects with its refusal. Afterwards the flow knows where the customer stands. */
export async function uploadRegistrationDocuments({ type, config, files, activationState }: Upload): Promise<boolean> {
  // Files that were already sent count as a success, without preparing or sending them again.
  if (getAreDocumentsSent(files)) return true;
  const stamp = getSessionStamp();
  const prepared = await prepareDocumentsForUpload('identity-verification', files);
  // They would go to whoever has logged in meanwhile.
  if (!prepared || !isCurrentSession(stamp)) return false;
  // May be null, which the optional query field doesn't accept, so it is turned into `undefined`
  // for the request.
  const { destinationCustomerId } = activationState.documents;
  // The side follows from the position alone: the first file is the FRONT and anything after it a
  // BACK. A single file, such as a proof of address, goes out as FRONT.
  const upload = () =>
    useUploadRegistrationDocuments.execute({
      query: { destinationCustomerId: destinationCustomerId ?? undefined },
      multipartFormData: {
        documents: prepared.map((document, index) => ({
          type: { type: 'string', value: type },
          subtype: { type: 'string', value: config.name },
          side: { type: 'string', value: index === 0 ? 'FRONT' : 'BACK' },
          document,
        })),
      },
    });
  // Gets the request as a function, so that `sendForActivation` makes the call itself. A rejection
  // passes through the `await` to the caller, so `true` is returned only after it has resolved.
  await sendForActivation(type === 'ID' ? 'id' : 'poa', upload, getUploadId(files));
  return true;
}
