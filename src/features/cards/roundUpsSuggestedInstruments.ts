import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { AutomatedListComputedDataSchema } from '@/core/schemas/instrumentLists';
import { setAutomatedListComputedData } from '@/features/search/automatedLists';

export const useGetCardsRoundUpsSuggestedInstruments = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardsRoundUpsSuggestedInstruments',
      method: 'GET',
      path: '/rest/watchlists/v1/spare-change-suggested-instruments',
      response: z.object({ data: z.object({ tickers: z.array(z.string()) }), computedData: AutomatedListComputedDataSchema }),
    },
  },
  writeTo: ({ computedData }) => setAutomatedListComputedData(computedData),
});
