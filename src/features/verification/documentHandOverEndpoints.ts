import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { FormDataFile } from '@/core/api/requestBody';
import { translate } from '@/core/l10n/translate';
import { CustomerDocumentConfigSchema } from '@/core/schemas/activationState';
import { DocumentUploadQRStatusSchema } from '@/core/schemas/identityVerification';
import { showAlert } from '@/core/ui/components/alerts';
import { InvalidFile } from './documents/InvalidFile';

// A computer waits for one document, which a phone sends with a secret and the number that the computer shows: a link alone brings nobody's
// passport to a stranger.

const WantedDocumentSchema = z.object({
  format: CustomerDocumentConfigSchema.shape.format,
  side: z.enum(['FRONT', 'BACK']).optional(),
});
/** Both devices meet there, whichever account is on display. */
const live = { baseUrl: BaseUrlPresets.getLiveBaseUrl };
const forEverybody = { ...live, isForEverybody: true };
const FormDataText = z.object({ type: z.literal('string'), value: z.string() });
const path = { handOverId: z.string() };
/** Ended, too late, or there never was one. */
const NoDocumentHandOver = createEndpointErrorDescriptor({ schema: z.object({ code: z.literal('NoDocumentHandOver') }), handle() {} });
/** The phone's customer is another one than the computer's. */
const OtherCustomersHandOver = createEndpointErrorDescriptor({
  schema: z.object({ code: z.literal('OtherCustomersHandOver') }),
  handle() {},
});
const WrongHandOverNumber = createEndpointErrorDescriptor({
  schema: z.object({ code: z.literal('WrongHandOverNumber') }),
  handle: () => showAlert(translate('identity-verification.send-document.number.wrong')),
});

export const useOpenDocumentHandOver = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'openDocumentHandOver',
      method: 'POST',
      path: '/rest/v1/document-hand-overs',
      payload: { body: WantedDocumentSchema },
      /** `number`: the phone asks for it. `host`: by which others find a service that runs on the customer's own computer. */
      response: z.object({ id: z.string(), secret: z.string(), number: z.string(), host: z.string().optional() }),
    },
    options: { ...live, isIdempotent: true },
  },
});

export const useGetDocumentHandOver = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getDocumentHandOver',
      method: 'GET',
      path: '/rest/v1/document-hand-overs/:handOverId',
      payload: { path },
      response: z.object({ status: DocumentUploadQRStatusSchema }),
      errors: { NoDocumentHandOver },
    },
    options: live,
  },
});

/** The computer has the document, or wants none any more. */
export const useEndDocumentHandOver = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'endDocumentHandOver',
      method: 'PUT',
      path: '/rest/v1/document-hand-overs/:handOverId',
      payload: { path, body: z.object({ status: DocumentUploadQRStatusSchema.extract(['acknowledged', 'cancelled']) }) },
      errors: { NoDocumentHandOver },
    },
    options: { ...live, isIdempotent: true },
  },
});

/** The phone's side: what is wanted, and how far it is. */
export const useGetWantedDocument = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getWantedDocument',
      method: 'POST',
      path: '/rest/v1/wanted-document',
      payload: { body: z.object({ secret: z.string() }) },
      response: WantedDocumentSchema.extend({ status: DocumentUploadQRStatusSchema }),
      errors: { NoDocumentHandOver, OtherCustomersHandOver },
    },
    options: forEverybody,
  },
});

/** Before the customer takes a photo. */
export const useCheckHandOverNumber = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'checkHandOverNumber',
      method: 'POST',
      path: '/rest/v1/wanted-document/number',
      payload: { body: z.object({ secret: z.string(), number: z.string() }) },
      errors: { NoDocumentHandOver, OtherCustomersHandOver, WrongHandOverNumber },
    },
    options: { ...forEverybody, isIdempotent: true },
  },
});

export const useSendWantedDocument = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'sendWantedDocument',
      method: 'POST',
      path: '/rest/v1/wanted-document/file',
      payload: { multipartFormData: { secret: FormDataText, number: FormDataText, document: FormDataFile() } },
      errors: { NoDocumentHandOver, OtherCustomersHandOver, WrongHandOverNumber, InvalidFile },
    },
    options: forEverybody,
  },
});
