import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { FormDataFile } from '@/core/api/requestBody';
import { CustomerDocumentConfigSchema } from '@/core/schemas/activationState';
import { DocumentUploadQRStatusSchema } from '@/core/schemas/identityVerification';
import { InvalidFile } from './InvalidFile';

// A computer waits for one document, which a phone sends with a secret alone.

const WantedDocumentSchema = z.object({
  format: CustomerDocumentConfigSchema.shape.format,
  side: z.enum(['FRONT', 'BACK']).optional(),
});
/** Both devices meet there, whichever account is on display. */
const live = { baseUrl: BaseUrlPresets.getLiveBaseUrl };
const forEverybody = { ...live, isForEverybody: true };
const path = { handOverId: z.string() };
/** Ended, too late, or there never was one. */
const NoDocumentHandOver = createEndpointErrorDescriptor({ schema: z.object({ code: z.literal('NoDocumentHandOver') }), handle() {} });

export const useOpenDocumentHandOver = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'openDocumentHandOver',
      method: 'POST',
      path: '/rest/v1/document-hand-overs',
      payload: { body: WantedDocumentSchema },
      /** `host`: by which others find a service that runs on the customer's own computer. */
      response: z.object({ id: z.string(), secret: z.string(), host: z.string().optional() }),
    },
    options: live,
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
    options: live,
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
      errors: { NoDocumentHandOver },
    },
    options: forEverybody,
  },
});

export const useSendWantedDocument = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'sendWantedDocument',
      method: 'POST',
      path: '/rest/v1/wanted-document/file',
      payload: { multipartFormData: { secret: z.object({ type: z.literal('string'), value: z.string() }), document: FormDataFile() } },
      errors: { NoDocumentHandOver, InvalidFile },
    },
    options: forEverybody,
  },
});
