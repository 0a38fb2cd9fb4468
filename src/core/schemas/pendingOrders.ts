import { z } from 'zod';
import { safeStringUnion } from './tolerant';

export const EquityPendingOrderTypeSchema = z.enum(['MARKET', 'LIMIT', 'STOP', 'STOP_LIMIT']);
const CryptoPendingOrderTypeSchema = z.enum(['MARKET', 'LIMIT']);
/** Of equity and crypto orders alike. */
export const EquityOrderTimeValiditySchema = z.enum(['DAY', 'GOOD_TILL_CANCEL']);
export type EquityOrderTimeValidity = z.infer<typeof EquityOrderTimeValiditySchema>;

// In all of them the sign of the quantity or value is the direction.

const CfdPendingOrderSchema = z.object({
  /** The ticker. */
  code: z.string(),
  created: z.string().nullish(),
  orderId: z.string(),
  humanId: z.string(),
  quantity: z.number().nullish(),
  value: z.number().nullish(),
  /** At which it executes. */
  targetPrice: z.number(),
});

type CfdAmounts = { value?: number | null; quantity?: number | null };

const hasAmount = ({ value, quantity }: CfdAmounts) => typeof value === 'number' || typeof quantity === 'number';
const noAmount = "Either 'value' or 'quantity' must be provided.";

/** An order with both numbers is a value order that still shows its quantity. */
const getAmounts = ({ value, quantity }: CfdAmounts) => ({
  value: value ?? undefined,
  quantity: quantity ?? undefined,
  isValueOrder: typeof value === 'number',
});

export const LimitStopPendingOrderSchema = CfdPendingOrderSchema.extend({ type: z.enum(['LIMIT', 'STOP']) })
  .refine(hasAmount, noAmount)
  .transform((order) => ({ ...order, ...getAmounts(order), category: 'limit-stop' as const }));
export type LimitStopPendingOrder = z.output<typeof LimitStopPendingOrderSchema>;

/** A protective order that follows once the order has executed. */
const LegSchema = z.object({ humanId: z.string(), quantity: z.number().nullish(), targetPrice: z.number() }).nullish();

export const IfThenPendingOrderSchema = CfdPendingOrderSchema.extend({
  type: z.enum(['TRIGGER-LIMIT', 'TRIGGER-STOP']),
  limit: LegSchema,
  stop: LegSchema,
  trailingStop: LegSchema,
})
  .refine(hasAmount, noAmount)
  .transform((order) => ({ ...order, ...getAmounts(order), category: 'if-then' as const }));
export type IfThenPendingOrder = z.output<typeof IfThenPendingOrderSchema>;

const AssetPendingOrderSchema = z.object({
  orderId: z.string(),
  /** The ticker. */
  code: z.string(),
  created: z.string().nullish(),
  status: z.string().nullish(),
  /** Delivers a free share. */
  free: z.boolean().default(false),
});
/** `currencyCode` is what it is paid in. */
const quantityFields = { quantity: z.number(), filledQuantity: z.number(), currencyCode: z.string().optional().catch(undefined) };
/** In the currency of `currencyCode`. */
const valueFields = { value: z.number(), filledValue: z.number(), currencyCode: z.string() };

const EquityPendingOrderSchema = AssetPendingOrderSchema.extend({
  /** One that only newer versions know can be seen and cancelled. */
  type: safeStringUnion(EquityPendingOrderTypeSchema.options),
  /** The client that placed it. */
  frontend: z.string().nullish(),
  enabledExtendedMarketHours: z.boolean().default(false),
});

export const EquityQuantityPendingOrderSchema = EquityPendingOrderSchema.extend({
  ...quantityFields,
  limitPrice: z.number().nullish(),
  stopPrice: z.number().nullish(),
  timeValidity: EquityOrderTimeValiditySchema.optional(),
}).transform((order) => ({ ...order, category: 'equity-by-quantity' as const, isValueOrder: false as const }));
export type EquityQuantityPendingOrder = z.output<typeof EquityQuantityPendingOrderSchema>;

export const EquityValuePendingOrderSchema = EquityPendingOrderSchema.extend(valueFields).transform((order) => ({
  ...order,
  category: 'equity-by-value' as const,
  isValueOrder: true as const,
}));
export type EquityValuePendingOrder = z.output<typeof EquityValuePendingOrderSchema>;

const CryptoPendingOrderSchema = AssetPendingOrderSchema.extend({
  type: safeStringUnion(CryptoPendingOrderTypeSchema.options),
  limitPrice: z.number().nullish(),
  timeValidity: EquityOrderTimeValiditySchema.optional(),
});

export const CryptoQuantityPendingOrderSchema = CryptoPendingOrderSchema.extend(quantityFields).transform((order) => ({
  ...order,
  category: 'crypto-by-quantity' as const,
  isValueOrder: false as const,
}));
export type CryptoQuantityPendingOrder = z.output<typeof CryptoQuantityPendingOrderSchema>;

export const CryptoValuePendingOrderSchema = CryptoPendingOrderSchema.extend(valueFields).transform((order) => ({
  ...order,
  category: 'crypto-by-value' as const,
  isValueOrder: true as const,
}));
export type CryptoValuePendingOrder = z.output<typeof CryptoValuePendingOrderSchema>;
