import { z } from 'zod';
import { getWebsiteBaseUrl } from '@/core/api/apiConfiguration';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';

/** Of the visitor's network address. */
export const useGetGeoIpCountryCode = createUseEndpoint({
  endpoint: {
    route: { name: 'getGeoIpCountryCode', method: 'GET', path: '/api/services/get-country', response: z.string() },
    // The website isn't told who asks.
    options: { baseUrl: getWebsiteBaseUrl(), isForEverybody: true },
  },
  globalCacheResetLevel: 1,
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
