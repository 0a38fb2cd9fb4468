import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { Time } from '@/core/util/time';

/** By ticker, how many in a hundred hold a position that gains when the price falls. */
export const InstrumentsSellersPercentSchema = z.record(z.string(), z.number());

export const useGetSellersPercent = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSellersPercent',
      method: 'POST',
      path: '/rest/cfd/v1/get-sentiments',
      payload: { body: z.array(z.string()) },
      response: InstrumentsSellersPercentSchema,
    },
  },
  options: { staleAfterMs: Time.MINUTE },
});
