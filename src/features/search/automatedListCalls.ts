import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { declareApiCall } from '@/core/api/declareApiCall';
import { AutomatedInstrumentsListSchema, AutomatedListComputedDataSchema } from '@/core/schemas/instrumentLists';
import { createAccountStore } from '@/core/util/stores';
import { storeAutomatedListWithPrices } from './automatedLists';

const ListWithPricesSchema = z.object({ data: AutomatedInstrumentsListSchema, computedData: AutomatedListComputedDataSchema });

export const getAutomatedListById = declareApiCall({
  access: 'read',
  route: {
    name: 'getAutomatedListById',
    method: 'GET',
    path: '/rest/watchlists/v6/automated-lists/:id',
    payload: { path: { id: z.number() } },
    response: ListWithPricesSchema,
  },
});

declare module '@/core/api/declareApiCall' {
  interface ApiCalls {
    getAutomatedListById: typeof getAutomatedListById;
  }
}

const useFeaturedListStore = createAccountStore(() => ({ hasFeaturedList: true }));

/** True until the service says otherwise. */
export const getHasFeaturedList = (): boolean => useFeaturedListStore.getState().hasFeaturedList;

/** The one list that stands above all others. There may be none. */
export const useGetFeaturedListEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getFeaturedList',
      method: 'GET',
      path: '/rest/watchlists/v6/automated-lists/featured',
      payload: {},
      response: ListWithPricesSchema.nullable(),
    },
  },
  writeTo(answer) {
    useFeaturedListStore.setState({ hasFeaturedList: answer !== null });
    if (answer) void storeAutomatedListWithPrices(answer);
  },
});
