import { z } from 'zod';
import { Time } from '@/core/util/time';
import { BaseUrlPresets } from './baseUrlPresets';
import { createUseEndpoint } from './createUseEndpoint';

/** The parameters of the handshake that keeps others from guessing passwords. */
export const useGetDefaultLayoutPrefs = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getDefaultLayoutPrefs',
      method: 'GET',
      path: '/default-layout-prefs',
      response: z.object({
        theme: z.number(),
        target: z.string(),
        lang: z.string(),
        charts: z.string(),
        watchlists: z.string(),
        shortNames: z.boolean(),
        status: z.number(),
      }),
    },
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl, isForEverybody: true },
  },
  options: { staleAfterMs: Time.MINUTE },
});
