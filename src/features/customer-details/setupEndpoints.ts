import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { AccountSetupRejectReasonSchema } from '@/core/schemas/accountSetup';
import { RegistrationDocumentItemSchema } from '@/core/schemas/registrationDocuments';
import { FinancialDetailsAnswerSchema } from './financialDetails';

export const useGetAvailableCurrenciesForAccount = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAvailableCurrenciesForAccount',
      method: 'GET',
      path: '/rest/v1/customers/accounts/currencies',
      response: z.array(z.string()),
    },
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl },
  },
  options: { garbageCollectAfterMs: 'never' },
});

export const RegistrationDocumentsListTypeSchema = z.enum(['terms-and-policies', 'omnibus-account-documents']);
export type RegistrationDocumentsListType = z.infer<typeof RegistrationDocumentsListTypeSchema>;

export const useGetRegistrationDocumentsByType = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getRegistrationDocumentsByType',
      method: 'GET',
      path: '/rest/v1/customers/documents/list-type/:listType',
      payload: {
        path: { listType: RegistrationDocumentsListTypeSchema },
        query: { language: z.string(), countryOfResidence: z.string().optional() },
      },
      response: z.object({ documents: z.array(RegistrationDocumentItemSchema) }),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** Rejects the customer for the reason, which must hold; gives until when. */
export const useAccountSetupRejectAccount = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'accountSetupRejectAccount',
      method: 'PUT',
      path: '/rest/v2/rejected-customers',
      payload: { body: z.object({ reason: AccountSetupRejectReasonSchema, answers: z.array(FinancialDetailsAnswerSchema) }) },
      response: z.object({ coolingOffDeadline: z.string().nullable() }),
    },
    options: { isIdempotent: true },
  },
});
