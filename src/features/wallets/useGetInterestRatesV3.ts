import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { DealerSchema, TradingTypeSchema } from '@/core/schemas/accountKinds';

/** What uninvested cash earns at best, by currency. */
export const useGetInterestRatesV3 = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInterestRates',
      method: 'GET',
      path: '/rest/cash-interest/v3/interest/rates',
      payload: { query: { dealer: DealerSchema, tradingType: TradingTypeSchema } },
      /** `higherPercentage` 4.1 is 4.1 %. */
      response: z.array(z.object({ higherPercentage: z.number(), currency: z.string() })),
    },
    options: { retryAttempts: 2 },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
