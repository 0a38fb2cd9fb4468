import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { useEquityPortfolioTabStore } from './equityPortfolioTabStore';

/** Without those that have no price: one of them would cost all the others. */
const PricesSchema = z
  .record(z.string(), z.number().nullable().catch(null))
  .transform((prices) => Object.fromEntries(Object.entries(prices).filter((entry): entry is [string, number] => entry[1] !== null)));

/** What instruments last traded at, for those that no quotes are followed of. */
export const useGetInstrumentsPrice = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentsPrice',
      method: 'POST',
      path: '/instrumentarium/v1/prices/last-trade',
      payload: { body: z.object({ tickers: z.array(z.string()), extended: z.boolean() }) },
      response: PricesSchema,
    },
  },
  writeTo(prices) {
    if (Object.keys(prices).length > 0) useEquityPortfolioTabStore.getState().setAllocationPrices(prices);
  },
});
