import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';

const ofLive = { baseUrl: BaseUrlPresets.getLiveBaseUrl, isForEverybody: true };

/** The countries whose residents may queue for a card. */
export const useGetCardWaitlistEligibleCountryCodes = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardWaitlistEligibleCountryCodes',
      method: 'GET',
      path: '/rest/cards/v1/waitlist/countries',
      response: z.array(z.string()),
    },
    options: ofLive,
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

export const useJoinCardsWaitlistByEmail = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'joinCardsWaitlistByEmail',
      method: 'POST',
      path: '/rest/cards-waitlist/v1/entries',
      payload: { body: z.object({ email: z.string(), countryCode: z.string() }) },
    },
    // The same address queues once.
    options: { ...ofLive, isIdempotent: true },
  },
});
