/*
 * Describes two requests for automated lists, one by `id` and one for the featured list. Both
 * answer with a list and the data computed for it. The featured answer also goes into stores: one
 * flag tells whether there is such a list, and the list itself is passed to
 * `storeAutomatedListWithPrices`.
 */
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { AutomatedInstrumentsListSchema, AutomatedListComputedDataSchema } from '@/core/schemas/instrumentLists';
import { createAccountStore } from '@/core/util/stores';
import { storeAutomatedListWithPrices } from './automatedLists';

const ListWithPricesSchema = z.object({ data: AutomatedInstrumentsListSchema, computedData: AutomatedListComputedDataSchema });

export const getAutomatedListById = createEndpoint({
  access: 'read',
  route: {
    name: 'getAutomatedListById',
    method: 'GET',
    path: '/rest/watchlists/v6/automated-lists/:id',
    payload: { path: { id: z.number() } },
    response: ListWithPricesSchema,
  },
});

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
      response: ListWithPricesSchema.nullable(),
    },
  },
  // Null is a valid answer and lowers the flag. The flag is set at once, while storing the list
  // waits for its instruments and isn't awaited, so the flag can be true before the list is there.
  writeTo(answer) {
    useFeaturedListStore.setState({ hasFeaturedList: answer !== null });
    if (answer) void storeAutomatedListWithPrices(answer);
  },
});
