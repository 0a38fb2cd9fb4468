import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';

export const useMarkUserAsUSPerson = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'markUserAsUSPerson', method: 'PUT', path: '/rest/v1/account-registration/us-person' },
    options: { isIdempotent: true },
  },
});

/** Whether the customer may pay taxes there. */
export const useValidateTaxCountry = createUseMutationEndpoint({
  endpoint: {
    access: 'read',
    route: {
      name: 'validateTaxCountry',
      method: 'POST',
      path: '/rest/customers/v1/tax-countries/validate',
      payload: {
        body: z.object({
          primaryTaxCountryCode: z.string(),
          secondaryTaxCountryCode: z.string().optional(),
          countryOfResidence: z.string().optional(),
        }),
      },
    },
  },
});
