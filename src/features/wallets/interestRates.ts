import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { LiveOnlyInterceptor } from '@/core/api/interceptors';

/** What cash in each currency earns, as a fraction. */
export const useGetInterestRates = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInterestRates',
      method: 'GET',
      path: '/rest/cash-interest/v2/interest/rates',
      response: z.record(z.string(), z.number().optional()),
    },
    options: { retryAttempts: 2 },
    interceptors: [LiveOnlyInterceptor],
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** Rates that are going to change, and when. */
export const useGetCurrenciesRateChanges = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCurrenciesRateChanges',
      method: 'GET',
      path: '/rest/cash-interest/v1/currency-rate-changes',
      response: z.record(z.string(), z.object({ startDate: z.number(), rate: z.number() }).optional()),
    },
    options: { retryAttempts: 2 },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
