import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { SearchAdsAttributionDataSchema } from '@/core/schemas/attribution';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { settings } from '@/core/util/buildSettings';
import { callOutsideService } from './callOutsideService';

export const useIOSSearchAdsAttributionData = createUseEndpoint({
  endpoint: {
    route: {
      name: 'iosSearchAdsAttributionData',
      method: 'POST',
      path: '/api/v1/',
      payload: { headers: { 'Content-Type': z.string() }, body: z.string() },
      response: SearchAdsAttributionDataSchema,
    },
    options: { baseUrl: settings.searchAdsAttributionUrl, retryAttempts: 2, isForEverybody: true },
  },
});

/** Asks once which of the store's advertisements led to the install. */
export async function fetchSearchAdsAttribution(): Promise<void> {
  if (!settings.searchAdsAttributionUrl || appLocalStorage.get('searchAdsAttributionData')) return;
  const token = await callOutsideService('attribution', 'getSearchAdsToken');
  if (!token) return;
  const result = await useIOSSearchAdsAttributionData.execute({ headers: { 'Content-Type': 'text/plain' }, body: token });
  if (result.ok) await appLocalStorage.set('searchAdsAttributionData', result.data);
}
