/*
 * Declares the requests for equity orders and the figures around them, with zod schemas for what
 * goes out and comes back. Orders come in two families, by quantity and by value, each with its
 * own body schema that its create, validate and costs requests share. The cancel requests share
 * one description of path and response. Limits, fees and locked quantities are lookups, some of
 * which are kept in the cache without expiry.
 */
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { AccountResponseEquitySchema } from '@/core/schemas/accountSummaries';
import { EquityCreateOrderResponseSchema, InstrumentLockedQuantitySchema, InstrumentSettingsSchema } from '@/core/schemas/orders';
import { EquityOrderTimeValiditySchema, EquityPendingOrderTypeSchema } from '@/core/schemas/pendingOrders';
import { PotsMoveFundsLimitsSchema } from '@/core/schemas/wallets';
import { EquityQuantityOrderCostsSchema, EquityValueOrderCostsSchema, EquityValueOrderLimitsSchema } from './equity/equityOrderCosts';

/**
 * The create, validate, costs and cancel paths of quantity orders build on this; their limits have
 * a separate path, written out below.
 */
const byQuantity = '/rest/public/v2/equity/order';
/**
 * The value family also builds its limits path on this one, so a change here moves them too.
 */
const byValue = '/rest/v1/equity/value-order';

// In both, a negative amount sells.
const EquityQuantityOrderPayloadSchema = z.object({
  instrumentCode: z.string(),
  currencyCode: z.string(),
  orderType: EquityPendingOrderTypeSchema,
  quantity: z.number(),
  limitPrice: z.number().optional(),
  stopPrice: z.number().optional(),
  timeValidity: EquityOrderTimeValiditySchema,
  enabledExtendedMarketHours: z.boolean(),
});
/**
 * Inferred from the schema, so a field changed there changes the type as well. Both prices may be
 * undefined but not null.
 */
export type EquityQuantityOrderPayload = z.infer<typeof EquityQuantityOrderPayloadSchema>;
/**
 * Only market orders can be placed by value, hence the literal and the lack of price fields. The
 * currency field is called currency here but currencyCode in the quantity body, so the two
 * payloads aren't interchangeable.
 */
const EquityValueOrderPayloadSchema = z.object({
  instrumentCode: z.string(),
  currency: z.string(),
  orderType: z.literal('MARKET'),
  value: z.number(),
  timeValidity: EquityOrderTimeValiditySchema,
  enabledExtendedMarketHours: z.boolean(),
});
export type EquityValueOrderPayload = z.infer<typeof EquityValueOrderPayloadSchema>;

/**
 * Selling 3 shares goes out as quantity -3; the sign is the only thing in the body that tells the
 * direction.
 */
export const createEquityQuantityOrder = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createEquityQuantityOrder',
      method: 'POST',
      path: byQuantity,
      payload: { body: EquityQuantityOrderPayloadSchema },
      response: EquityCreateOrderResponseSchema,
    },
  },
});
export const createEquityValueOrder = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createEquityValueOrder',
      method: 'POST',
      path: byValue,
      payload: { body: EquityValueOrderPayloadSchema },
      response: EquityCreateOrderResponseSchema,
    },
  },
});

/** A refusal says what is wrong with it. */
export const validateEquityQuantityOrder = createEndpoint({
  access: 'read',
  route: {
    name: 'validateEquityQuantityOrder',
    method: 'POST',
    path: `${byQuantity}/validate`,
    payload: { body: EquityQuantityOrderPayloadSchema },
  },
});
/**
 * Takes the same body as createEquityValueOrder, so one payload can be checked and then placed
 * unchanged.
 */
export const validateEquityValueOrder = createEndpoint({
  access: 'read',
  route: {
    name: 'validateEquityValueOrder',
    method: 'POST',
    path: `${byValue}/validate`,
    payload: { body: EquityValueOrderPayloadSchema },
  },
});

/**
 * A POST because the order travels in the body, yet marked as a read since it places nothing. The
 * ticket also calls it with a nominal quantity of one share to get an estimate before an amount is
 * entered.
 */
export const getEquityQuantityOrderCosts = createEndpoint({
  access: 'read',
  route: {
    name: 'getEquityQuantityOrderCosts',
    method: 'POST',
    path: `${byQuantity}/costs`,
    payload: { body: EquityQuantityOrderPayloadSchema },
    response: EquityQuantityOrderCostsSchema,
  },
});
/**
 * Its answer includes the order quantity, which is how the ticket learns how many shares all free
 * funds would buy.
 */
export const getEquityValueOrderCosts = createEndpoint({
  access: 'read',
  route: {
    name: 'getEquityValueOrderCosts',
    method: 'POST',
    path: `${byValue}/costs`,
    payload: { body: EquityValueOrderPayloadSchema },
    response: EquityValueOrderCostsSchema,
  },
});

/**
 * Spread into both cancel routes. The union tries the bare summary first, then the wrapped one,
 * whose transform takes the account out, so callers get the same shape either way.
 */
const cancelling = {
  payload: { path: { id: z.string() } },
  /** Some services wrap the summary. */
  response: z.union([AccountResponseEquitySchema, z.object({ account: AccountResponseEquitySchema }).transform(({ account }) => account)]),
};

export const useCancelEquityQuantityPendingOrder = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'cancelEquityQuantityPendingOrder', method: 'DELETE', path: `${byQuantity}/:id`, ...cancelling },
  },
});
export const useCancelEquityValuePendingOrder = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'cancelEquityValuePendingOrder', method: 'DELETE', path: `${byValue}/:id`, ...cancelling },
  },
});

/**
 * The target price is part of the body, so limits belong to one price; the ticket drops an answer
 * if its price has changed meanwhile. Cached answers are never collected, so a reopened ticket can
 * start from them.
 */
export const useGetEquityQuantityOrderLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getEquityQuantityOrderLimits',
      method: 'POST',
      path: '/rest/v1/equity/order/instruments/settings',
      payload: {
        body: z.object({
          ticker: z.string(),
          currencyCode: z.string(),
          orderType: EquityPendingOrderTypeSchema,
          targetPrice: z.number().optional(),
        }),
      },
      response: InstrumentSettingsSchema,
    },
  },
  options: { garbageCollectAfterMs: 'never' },
});
/**
 * Asks by instrument and currency alone, so unlike the quantity limits these don't depend on order
 * type or price.
 */
export const useGetEquityValueOrderLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getEquityValueOrderLimits',
      method: 'GET',
      path: `${byValue}/min-max`,
      payload: { query: { instrumentCode: z.string(), currencyCode: z.string() } },
      response: EquityValueOrderLimitsSchema,
    },
  },
  options: { garbageCollectAfterMs: 'never' },
});

/**
 * An entry can be present and still be null or undefined, so check it before reading its value or
 * schedule ids.
 */
export const useGetOrderFees = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getGetOrderFees',
      method: 'GET',
      path: '/instrumentarium/v1/global-transaction-fees/per-quantity',
      response: z.record(z.string(), z.object({ value: z.number(), workingScheduleIds: z.array(z.int()) }).nullish()),
    },
  },
  options: { garbageCollectAfterMs: 'never' },
});

/** How much each wallet can give from one pot to the other. @public */
export const useGetPotsMoveFundsLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPotsMoveFundsLimits',
      method: 'GET',
      path: '/rest/trading/v1/spending-pots/move-funds/limits',
      response: PotsMoveFundsLimitsSchema,
    },
  },
});

/** Why a part of a holding can't be sold now. */
export const useGetEquityInstrumentLockedQuantities = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentLockedQuantities',
      method: 'GET',
      path: '/rest/trading/v1/locked-shares/breakdown',
      payload: { query: { ticker: z.string() } },
      response: z.array(InstrumentLockedQuantitySchema),
    },
  },
});
