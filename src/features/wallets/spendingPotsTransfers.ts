import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { noteForAccount } from './cardsLocalStorage';

const SpendingPotSchema = z.enum(['SPENDING', 'INVEST']);

/** Cash that went from one pot of an account to the other. */
export const SpendingPotsTransferSchema = z.object({
  id: z.number(),
  fromPot: SpendingPotSchema,
  toPot: SpendingPotSchema,
  amount: z.number(),
  currencyCode: z.string(),
  timeCreated: z.string(),
  clientReferenceId: z.string(),
});
export type SpendingPotsTransfer = z.infer<typeof SpendingPotsTransferSchema>;

const PAGE_SIZE = 20;

/** The newest first; of all currencies without one. */
export const useGetSpendingPotsTransfers = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getSpendingPotsTransfers',
      method: 'GET',
      path: '/rest/spending-pots/v1/transfers',
      payload: {
        pagination: { query: { pageSize: z.number(), cursorId: z.number().optional() } },
        meta: { query: { currencyCode: z.string().optional() } },
      },
      response: z.array(SpendingPotsTransferSchema),
    },
  },
  pagination: {
    firstPagePayload: { query: { pageSize: PAGE_SIZE } },
    getNextPagePayload: (page) => (page.length < PAGE_SIZE ? null : { query: { pageSize: PAGE_SIZE, cursorId: page.at(-1)?.id } }),
  },
  entities: { extractEntitiesFromResponse: (transfers) => transfers, extractEntityId: ({ id }) => id },
});

/** After transfers that nobody heard of. A list on display stays until the new one has come. */
export function refetchSpendingPotsTransfers(): void {
  const all = { query: {} };
  useGetSpendingPotsTransfers.invalidate(() => true);
  if (useGetSpendingPotsTransfers.getEntities(all)) void useGetSpendingPotsTransfers.prefetchFirstPage(all);
}

/** Moves cash from one pot of the account to the other. */
export const useCreateSpendingPotsTransfer = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createSpendingPotsTransfer',
      method: 'POST',
      path: '/rest/spending-pots/v1/transfers',
      payload: {
        body: z.object({ fromPot: SpendingPotSchema, toPot: SpendingPotSchema, amount: z.number(), currencyCode: z.string() }),
      },
    },
  },
  onDidExecute: (_answer, { body: { currencyCode } }) => noteMovedMoney({ currencies: [currencyCode] }),
});

/** @public */
export const useGetHasEverMadeSpendingPotTransfer = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getHasEverMadeSpendingPotTransfer',
      method: 'GET',
      path: '/rest/spending-pots/v1/has-transfers',
      response: z.boolean(),
    },
  },
  writeTo: (has) => noteForAccount('hasEverMadeSpendingPotTransferByAccountId', has === true),
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** Those that there are transfers in. */
export const useGetSpendingPotsTransfersCurrencies = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSpendingPotsTransfersCurrencies',
      method: 'GET',
      path: '/rest/spending-pots/v1/transfers/currencies',
      response: z.array(z.string()),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
