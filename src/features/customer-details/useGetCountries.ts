import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { CountrySchema } from '@/core/schemas/countries';

/** By their codes: who may register where. */
export const useGetCountries = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCountries',
      method: 'GET',
      path: '/rest/v6/countries/settings/registration',
      response: z.record(z.string(), CountrySchema),
    },
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl, isForEverybody: true },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
