import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { CfdOrderResponseSchema } from '@/core/schemas/orders';
import { setAccountTradingData } from '@/store/account/accountTradingData';

/** Every answer tells what the account looks like now. */
const update = ({ account }: z.output<typeof CfdOrderResponseSchema>): void => setAccountTradingData(account);

export const useCloseCfdPosition = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'closeCfdPosition',
      method: 'DELETE',
      path: '/rest/v2/trading/open-positions/close/:id',
      payload: { path: { id: z.string() } },
      response: CfdOrderResponseSchema.extend({ quantity: z.number(), executedPrice: z.number() }),
    },
  },
  onDidExecute: update,
});

/** Those of the list; the answer names the ones that stayed open. */
export const useCloseAllCfdOpenPositions = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'closeAllCfdOpenPositions',
      method: 'POST',
      path: '/rest/v1/cfd-trading/orders/bulk/open-positions/close',
      payload: { body: z.object({ positionIds: z.array(z.string()) }) },
      response: CfdOrderResponseSchema.extend({ failedClosures: z.array(z.string()) }),
    },
  },
  onDidExecute: update,
});

export const useCancelCfdPendingOrder = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'cancelCfdPendingOrder',
      method: 'DELETE',
      path: '/rest/v2/pending-orders/entry/:id',
      payload: { path: { id: z.string() } },
      response: CfdOrderResponseSchema,
    },
  },
  onDidExecute: update,
});

/** Every order that the account has. For chosen ones there is `useCancelChosenCfdOrders`. */
export const useCancelAllCfdPendingOrders = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'cancelAllCfdPendingOrders',
      method: 'DELETE',
      path: '/rest/v2/pending-orders/cancel',
      payload: {},
      response: CfdOrderResponseSchema,
    },
  },
  onDidExecute: update,
});

/** Whoever asks reads the cancelled orders from the store afterwards, and hands the account on then. */
export const useCancelCfdPendingOrders = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'cancelCfdPendingOrders',
      method: 'POST',
      path: '/rest/v1/cfd-trading/orders/bulk/cancel',
      payload: { body: z.object({ orderIds: z.array(z.string()) }) },
      response: CfdOrderResponseSchema.extend({ failedToCancelOrderIds: z.array(z.string()) }),
    },
  },
});
