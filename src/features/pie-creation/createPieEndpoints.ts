import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { PieSchema } from '@/core/schemas/pies';
import { CreatePieRequestPayloadSchema } from '@/features/pies/piePlanSchemas';
import { PiesActions } from '@/features/pies/pieStore';

export const useCreateCustomPie = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createCustomPie',
      method: 'POST',
      path: '/rest/autoinvest/buckets',
      payload: { body: CreatePieRequestPayloadSchema },
      response: PieSchema,
    },
  },
  onDidExecute: (pie) => PiesActions.setPie(pie),
});

export const useCopyInstitutionalPie = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'copyInstitutionalPie',
      method: 'POST',
      path: '/rest/autoinvest/v2/institutional-pies',
      payload: {
        body: CreatePieRequestPayloadSchema.extend({
          institutionalPieId: z.int(),
          institutionalPieVersion: z.int(),
          currencyCode: z.string(),
        }),
      },
      response: PieSchema,
    },
  },
  onDidExecute: (pie) => PiesActions.setPie(pie),
});
