import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { useEquityPortfolioTabStore } from './equityPortfolioTabStore';

/** What instruments last traded at, for those that no quotes are followed of. */
export const useGetInstrumentsPrice = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentsPrice',
      method: 'POST',
      path: '/instrumentarium/v1/prices/last-trade',
      payload: { body: z.object({ tickers: z.array(z.string()), extended: z.boolean() }) },
      response: z.record(z.string(), z.number()),
    },
  },
  writeTo(prices) {
    if (Object.keys(prices).length > 0) useEquityPortfolioTabStore.getState().setAllocationPrices(prices);
  },
});
