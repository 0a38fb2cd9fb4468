import { z } from 'zod';
import { createUseMutationEndpoint } from './createUseMutationEndpoint';

/** Tells the service of a request whose answer the client couldn't use. */
export const useSubmitErrorReportEndpoint = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitErrorReport',
      method: 'POST',
      path: '/error-sink/v1/errors',
      payload: {
        body: z.object({
          originalRequestDomain: z.string(),
          originalRequestUri: z.string(),
          originalRequestMethod: z.string(),
          originalRequestHeaders: z.string(),
          originalRequestBody: z.string(),
          originalResponse: z.string(),
          originalResponseCode: z.number(),
        }),
      },
      response: z.object({ uniqueId: z.number().optional() }).optional(),
    },
    options: { timeoutMs: 2000 },
  },
});
