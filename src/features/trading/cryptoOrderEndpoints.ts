/*
 * Declares the requests of crypto trading: limits, reviews, validation, creation and cancelling of
 * orders, suggested amounts and locked quantities. Most steps of an order exist twice, by quantity
 * and by value, and the two must not be mixed, since their payloads and some answers differ. An
 * order passes through them in turn: limits and reviews feed the ticket, validation checks the
 * final body, and creation posts that same body. Validation and creation share one set of error
 * descriptors, so one handler can serve both.
 */
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { AccountResponseCryptoSchema } from '@/core/schemas/accountSummaries';
import {
  CreatedOrderIdSchema,
  CryptoCreateQuantityOrderPayloadSchema,
  CryptoCreateValueOrderPayloadSchema,
  CryptoInstrumentSettingsSchema,
  CryptoOrderSuggestedAmountSchema,
  CryptoOrderTypeSchema,
  InstrumentLockedQuantitySchema,
  TradingDirectionUpperCasedSchema,
} from '@/core/schemas/orders';
import { tolerantArray } from '@/core/schemas/tolerant';

const root = '/rest/crypto/v1';

/**
 * Serves both kinds of limits. A market order leaves `limitPrice` out, and closing the ticket
 * relies on that to tell which cached answers to drop.
 */
export const CryptoOrderLimitsRequestSchema = z.object({
  ticker: z.string(),
  currencyCode: z.string(),
  orderType: CryptoOrderTypeSchema,
  direction: TradingDirectionUpperCasedSchema,
  limitPrice: z.number().optional(),
});
export type CryptoOrderLimitsRequest = z.input<typeof CryptoOrderLimitsRequestSchema>;

/** In the order's currency. `maxSellQuantity` is what `maxSell` stands for. */
const CryptoValueOrderLimitsSchema = z.object({
  maxBuy: z.number(),
  maxSell: z.number(),
  maxSellQuantity: z.number(),
  minBuy: z.number(),
  minSell: z.number(),
});
export type CryptoValueOrderLimits = z.infer<typeof CryptoValueOrderLimitsSchema>;

// In both, a negative amount sells; the totals have its sign.
export const CryptoQuantityOrderReviewPayloadSchema = CryptoCreateQuantityOrderPayloadSchema.omit({ timeValidity: true });
/**
 * Like the one above, derived from the payload for creation, so a field added there is expected
 * here too. Only `timeValidity` is left out.
 */
export const CryptoValueOrderReviewPayloadSchema = CryptoCreateValueOrderPayloadSchema.omit({ timeValidity: true });
export const CryptoQuantityOrderReviewResponseSchema = z.object({ total: z.number(), instrumentPrice: z.number() });
/**
 * `orderQuantity` is what the money comes to in coins. `submitLimitPrice` needs it to turn a
 * ticket entered by value into a limit order by quantity, and takes it without its sign.
 */
export const CryptoValueOrderReviewResponseSchema = CryptoQuantityOrderReviewResponseSchema.extend({ orderQuantity: z.number() });

/**
 * Accepts a number, null or no field at all, so an error without its amount is still recognised;
 * whoever reads it must handle all three.
 */
const optionalNumber = z.number().nullish();
/**
 * The `code` is the same for all of these errors, so it is the literal `type` inside `context`
 * that tells one from another.
 */
const exception = <Context extends z.ZodType>(context: Context) => ({
  schema: z.object({ code: z.literal('BusinessException'), context }),
});

/**
 * Four refusals share this shape. Neither amount is certain to be there, whichever `type` it is.
 */
export const OrderValueValidationExceptionSchema = z.object({
  type: z.enum(['InsufficientFreeForStocksBuyValue', 'InsufficientValueForStocksSell', 'MinOpenedPositionExceeded', 'MinValueExceeded']),
  value: optionalNumber,
  minValue: optionalNumber,
});
export const InstrumentNotAvailableForDealerExceptionSchema = z.object({ type: z.literal('NotAvailableForDealer') });

/** Why the service doesn't take an order. */
export const CryptoEndpointErrorDescriptors = {
  InsufficientFreeForStocksBuy: exception(z.object({ type: z.literal('InsufficientFreeForStocksBuy'), depositAmount: optionalNumber })),
  InsufficientFreeForStocksBuyLimitOrder: exception(
    z.object({
      type: z.literal('InsufficientFreeForStocksBuyLimitOrder'),
      limitPrice: z.number(),
      instrumentCurrency: z.string(),
      pricePrecision: z.number(),
    }),
  ),
  QuantityPrecisionMismatch: exception(
    z.object({ type: z.literal('QuantityPrecisionMismatch'), significantQuantityPrecision: optionalNumber }),
  ),
  OrderValueValidation: exception(OrderValueValidationExceptionSchema),
  InstrumentNotAvailableForDealer: exception(InstrumentNotAvailableForDealerExceptionSchema),
};

/**
 * Kept until it is reset: `onCryptoTradeScreenClosed` drops the answers for single limit prices,
 * which would otherwise pile up.
 */
export const useGetCryptoQuantityOrderLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCryptoQuantityOrderLimits',
      method: 'POST',
      path: `${root}/quantity-order/limits`,
      payload: { body: CryptoOrderLimitsRequestSchema },
      response: CryptoInstrumentSettingsSchema,
    },
  },
  options: { garbageCollectAfterMs: 'never' },
});
/**
 * Takes the same request as the limits by quantity but answers in money, so a check has to know
 * which of the two it was given.
 */
export const useGetCryptoValueOrderLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCryptoValueOrderLimits',
      method: 'POST',
      path: `${root}/value-order/limits`,
      payload: { body: CryptoOrderLimitsRequestSchema },
      response: CryptoValueOrderLimitsSchema,
    },
  },
  options: { garbageCollectAfterMs: 'never' },
});

/**
 * An answer is stale at once, because the same body is asked for again while the customer reads
 * and the price moves.
 */
export const useGetCryptoQuantityOrderReview = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCryptoQuantityOrderReview',
      method: 'POST',
      path: `${root}/order/review`,
      payload: { body: CryptoQuantityOrderReviewPayloadSchema },
      response: CryptoQuantityOrderReviewResponseSchema,
    },
  },
  options: { staleAfterMs: 0 },
});
/**
 * Also asked by `submitLimitPrice`, which waits three seconds for it at most and then goes on
 * without a quantity.
 */
export const useGetCryptoValueOrderReview = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCryptoValueOrderReview',
      method: 'POST',
      path: `${root}/value-order/review`,
      payload: { body: CryptoValueOrderReviewPayloadSchema },
      response: CryptoValueOrderReviewResponseSchema,
    },
  },
  options: { staleAfterMs: 0 },
});

// They change nothing, so one without an answer may be sent again.
export const useValidateCryptoQuantityOrder = createEndpoint({
  access: 'read',
  route: {
    name: 'validateCryptoQuantityOrder',
    method: 'POST',
    path: `${root}/quantity-order/validate`,
    payload: { body: CryptoCreateQuantityOrderPayloadSchema },
    errors: CryptoEndpointErrorDescriptors,
  },
});
/**
 * Takes the same body as creation, so what passes here is exactly what can be posted next. No
 * response is declared: `prepareOrder` looks only at whether it went well and at the error.
 */
export const useValidateCryptoValueOrder = createEndpoint({
  access: 'read',
  route: {
    name: 'validateCryptoValueOrder',
    method: 'POST',
    path: `${root}/value-order/validate`,
    payload: { body: CryptoCreateValueOrderPayloadSchema },
    errors: CryptoEndpointErrorDescriptors,
  },
});

/**
 * One answer has to satisfy both schemas: it brings the account after the order together with the
 * order's id.
 */
const CryptoCreateOrderResponseSchema = z.intersection(AccountResponseCryptoSchema, z.object({ orderId: CreatedOrderIdSchema }));

/**
 * Unlike validation, this changes the account. An order whose answer got lost may still have been
 * placed, so sending it again could buy or sell twice.
 */
export const useCreateCryptoQuantityOrder = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createCryptoQuantityOrder',
      method: 'POST',
      path: `${root}/quantity-order`,
      payload: { body: CryptoCreateQuantityOrderPayloadSchema },
      response: CryptoCreateOrderResponseSchema,
      errors: CryptoEndpointErrorDescriptors,
    },
  },
});
/**
 * Declares the same errors as its validation, since funds and prices can change between the two
 * and an order that passed may still be refused.
 */
export const useCreateCryptoValueOrder = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createCryptoValueOrder',
      method: 'POST',
      path: `${root}/value-order`,
      payload: { body: CryptoCreateValueOrderPayloadSchema },
      response: CryptoCreateOrderResponseSchema,
      errors: CryptoEndpointErrorDescriptors,
    },
  },
});

/**
 * The id goes into the path and there is no body. The answer is the account alone, without the
 * `orderId` that creation adds.
 */
export const useCancelCryptoPendingOrder = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'cancelCryptoPendingOrder',
      method: 'POST',
      path: `${root}/order/:id/cancel`,
      payload: { path: { id: z.string() } },
      response: AccountResponseCryptoSchema,
    },
  },
});

/**
 * Reading changes nothing, so a failed attempt may be repeated. `type` separates the amounts for
 * an order from those for setting a limit.
 */
export const useGetCryptoOrderSuggestedAmounts = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCryptoOrderSuggestedAmounts',
      method: 'GET',
      path: `${root}/order/suggested-amounts`,
      payload: {
        query: { type: z.enum(['ORDER', 'SET_LIMIT']), direction: TradingDirectionUpperCasedSchema, currency: z.string().optional() },
      },
      response: tolerantArray(CryptoOrderSuggestedAmountSchema),
    },
    options: { retryAttempts: 2 },
  },
  options: { garbageCollectAfterMs: 'never' },
});

/** Why a part of a holding can't be sold now. */
export const useGetCryptoInstrumentLockedQuantities = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCryptoInstrumentLockedQuantities',
      method: 'GET',
      path: `${root}/locked-quantities/breakdown`,
      payload: { query: { ticker: z.string() } },
      response: z.array(InstrumentLockedQuantitySchema),
    },
  },
});
