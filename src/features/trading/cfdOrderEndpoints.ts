import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import type { EndpointDescription, PayloadSchemas } from '@/core/api/endpointTypes';
import { CfdOrderResponseSchema } from '@/core/schemas/orders';
import { setAccountTradingData } from '@/store/account/accountTradingData';

const refusal = <Type extends string>(type: Type) => ({
  schema: z.object({
    code: z.literal('BusinessException'),
    context: z.object({ type: z.literal(type), min: z.number().nullish(), max: z.number().nullish() }),
  }),
});

/** Why the service doesn't take an order. */
export const CfdEndpointErrorDescriptors = {
  InsufficientFunds: refusal('InsufficientFunds'),
  MinQuantityNotReached: refusal('MinQuantityNotReached'),
  MaxQuantityExceeded: refusal('MaxQuantityExceeded'),
  InvalidProtectivePrice: refusal('InvalidProtectivePrice'),
  MarketClosed: refusal('MarketClosed'),
};
const errors = CfdEndpointErrorDescriptors;

/** Every answer tells what the account looks like now. */
const createOrderEndpoint = <Payload extends PayloadSchemas, Response extends typeof CfdOrderResponseSchema>(
  route: EndpointDescription<Payload, Response>['route'],
) =>
  createUseMutationEndpoint({
    endpoint: { route: { ...route, errors } },
    onDidExecute: ({ account }) => setAccountTradingData(account),
  });

const distance = z.number().optional();
const price = z.number().optional();
/** Beside the amount, which is negative to sell. `targetPrice` is the price that the customer saw. */
const marketOrderFields = { limitDistance: distance, stopDistance: distance, trailingStopDistance: distance, targetPrice: z.number() };
/** The same of an order that waits for its `targetPrice`. */
const pendingOrderFields = { stopLoss: price, takeProfit: price, trailingStopDistance: distance, targetPrice: z.number() };

export const useCreateCfdMarketQuantityOrder = createOrderEndpoint({
  name: 'createCfdMarketQuantityOrder',
  method: 'POST',
  path: '/rest/v2/trading/open-positions',
  payload: { body: z.object({ instrumentCode: z.string(), quantity: z.number(), ...marketOrderFields }) },
  response: CfdOrderResponseSchema.extend({ positionId: z.string(), executedPrice: z.number() }),
});

export const useCreateCfdMarketValueOrder = createOrderEndpoint({
  name: 'createCfdMarketValueOrder',
  method: 'POST',
  path: '/rest/v2/cfd-trading/orders/market/value',
  payload: { body: z.object({ ticker: z.string(), value: z.number(), ...marketOrderFields }) },
  response: CfdOrderResponseSchema.extend({ positionId: z.string(), executedPrice: z.number(), quantity: z.number() }),
});

/** By how much the position changes, not what it is to be. */
export const useModifyCfdPositionQuantity = createOrderEndpoint({
  name: 'modifyCfdPositionQuantity',
  method: 'POST',
  path: '/rest/v2/trading/open-positions/:id',
  payload: { path: { id: z.string() }, body: z.object({ quantity: z.number(), targetPrice: z.number() }) },
  response: CfdOrderResponseSchema.extend({ executedPrice: z.number() }),
});

/** The same by value. Takes the position's `humanId`. */
export const useModifyCfdPositionValue = createOrderEndpoint({
  name: 'modifyCfdPositionValue',
  method: 'POST',
  path: '/rest/v2/cfd-trading/orders/market/value/open-positions/:humanId',
  payload: { path: { humanId: z.string() }, body: z.object({ value: z.number(), targetPrice: z.number() }) },
  response: CfdOrderResponseSchema.extend({ executedPrice: z.number() }),
});

export const useCreateCfdLimitStopQuantityOrder = createOrderEndpoint({
  name: 'createCfdLimitStopQuantityOrder',
  method: 'POST',
  path: '/rest/v3/cfd/pending-orders/entry-dep-limit-stop',
  payload: { body: z.object({ ticker: z.string(), quantity: z.number(), ...pendingOrderFields }) },
  response: CfdOrderResponseSchema,
});

export const useCreateCfdLimitStopValueOrder = createOrderEndpoint({
  name: 'createCfdLimitStopValueOrder',
  method: 'POST',
  path: '/rest/v2/cfd-trading/orders/pending/value',
  payload: { body: z.object({ ticker: z.string(), value: z.number(), ...pendingOrderFields }) },
  response: CfdOrderResponseSchema,
});

export const useModifyCfdLimitStopQuantityOrder = createOrderEndpoint({
  name: 'modifyCfdLimitStopQuantityOrder',
  method: 'PUT',
  path: '/rest/v2/pending-orders/entry-dep-limit-stop/:orderId',
  payload: { path: { orderId: z.string() }, body: z.object({ quantity: z.number(), ...pendingOrderFields }) },
  response: CfdOrderResponseSchema,
});

/** Takes the order's `humanId`. */
export const useModifyCfdLimitStopValueOrder = createOrderEndpoint({
  name: 'modifyCfdLimitStopValueOrder',
  method: 'PUT',
  path: '/rest/v2/cfd-trading/orders/pending/value/:humanId',
  payload: { path: { humanId: z.string() }, body: z.object({ value: z.number(), ...pendingOrderFields }) },
  response: CfdOrderResponseSchema,
});

const associatedOrders = '/rest/v2/pending-orders/associated/:id';

export const useCancelCfdAssociatedOrdersForPosition = createOrderEndpoint({
  name: 'cancelCfdAssociatedOrdersForPosition',
  method: 'DELETE',
  path: associatedOrders,
  payload: { path: { id: z.string() } },
  response: CfdOrderResponseSchema,
});

/** What is left out is removed. */
export const AssociatedOrdersSchema = z.object({
  tp_sl: z.object({ stopLoss: price, takeProfit: price }).optional(),
  ts: z.object({ distance: z.number() }).optional(),
});

export const useModifyCfdAssociatedOrdersForPosition = createOrderEndpoint({
  name: 'modifyCfdAssociatedOrdersForPosition',
  method: 'PUT',
  path: associatedOrders,
  payload: { path: { id: z.string() }, body: AssociatedOrdersSchema },
  response: CfdOrderResponseSchema,
});

export const useCloseCfdPosition = createOrderEndpoint({
  name: 'closeCfdPosition',
  method: 'DELETE',
  path: '/rest/v2/trading/open-positions/close/:id',
  payload: { path: { id: z.string() } },
  response: CfdOrderResponseSchema.extend({ quantity: z.number(), executedPrice: z.number() }),
});

/** Closes the positions of the list. The answer names those that stayed open. */
export const useCloseAllCfdOpenPositions = createOrderEndpoint({
  name: 'closeAllCfdOpenPositions',
  method: 'POST',
  path: '/rest/v1/cfd-trading/orders/bulk/open-positions/close',
  payload: { body: z.object({ positionIds: z.array(z.string()) }) },
  response: CfdOrderResponseSchema.extend({ failedClosures: z.array(z.string()) }),
});

export const useCancelCfdPendingOrder = createOrderEndpoint({
  name: 'cancelCfdPendingOrder',
  method: 'DELETE',
  path: '/rest/v2/pending-orders/entry/:id',
  payload: { path: { id: z.string() } },
  response: CfdOrderResponseSchema,
});

/** Every order that the account has. For chosen ones there is `useCancelChosenCfdOrders`. */
export const useCancelAllCfdPendingOrders = createOrderEndpoint({
  name: 'cancelAllCfdPendingOrders',
  method: 'DELETE',
  path: '/rest/v2/pending-orders/cancel',
  response: CfdOrderResponseSchema,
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
      errors,
    },
  },
});
