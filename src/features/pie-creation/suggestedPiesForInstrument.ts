/*
 * Defines a hook that asks the server for ready-made and community pies holding a given ticker.
 * The caller names the ticker; an interceptor adds country and currency from the customer's
 * account before the request goes on. Either list may be missing from the answer, and data counts
 * as fresh for 30 minutes.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { SuggestedSocialPieSchema } from '@/core/schemas/socialPies';
import { Time } from '@/core/util/time';
import { InstitutionalPieSchema } from '@/features/pies/pieSchemas';
import { getAccountCurrencyCode, getCustomerCountryOfResidence } from '@/store/customer/customer';

/** Pies that hold an instrument. */
export const useGetSuggestedPiesForInstrument = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSuggestedPiesForInstrument',
      method: 'GET',
      path: '/rest/pies/templates/v1/suggested',
      payload: { query: { ticker: z.string(), countryCode: z.string().optional(), currencyCode: z.string().optional() } },
      response: z.object({
        institutionalPies: z.array(InstitutionalPieSchema).optional(),
        socialPies: z.array(SuggestedSocialPieSchema).optional(),
      }),
    },
    options: { retryAttempts: 2 },
    interceptors: [
      async (request, context) => {
        // Spread first, so the account's values replace any the caller passed. With neither known,
        // a ticker goes out with GB and GBP.
        request.query = {
          ...request.query,
          countryCode: getCustomerCountryOfResidence() ?? 'GB',
          currencyCode: getAccountCurrencyCode() ?? 'GBP',
        };
        return context.continue();
      },
    ],
  },
  options: { staleAfterMs: 30 * Time.MINUTE },
});
