import { z } from 'zod';
import { AccountResponseCfdSchema, AccountResponseEquitySchema } from './accountSummaries';
import { EquityOrderTimeValiditySchema } from './pendingOrders';
import { safeStringUnion } from './tolerant';
import { type TradingDirection, TradingDirectionSchema } from './tradingDirection';

/** @public */
export const AllTradingDirections = ['buy', 'sell'] as const satisfies TradingDirection[];
/** As requests for crypto name it. */
export const TradingDirectionUpperCasedSchema = TradingDirectionSchema.transform(
  (direction) => direction.toUpperCase() as Uppercase<TradingDirection>,
);

export const CryptoOrderTypeSchema = z.enum(['MARKET', 'LIMIT']);
/** Which every market order carries. */
export const EquityMarketOrderTimeValidity = 'GOOD_TILL_CANCEL';

// What an order may come to

/** Numbers of shares: what funds or holding allow, what may be opened at all, and the least. */
export const InstrumentSettingsSchema = z.object({
  code: z.string(),
  maxBuy: z.number(),
  maxSell: z.number(),
  maxOpenBuy: z.number(),
  maxMarketOrderBuy: z.number().optional(),
  maxOpenSell: z.number(),
  minTrade: z.number(),
});
export type InstrumentSettings = z.infer<typeof InstrumentSettingsSchema>;

export const CryptoInstrumentSettingsSchema = InstrumentSettingsSchema.omit({ code: true, maxMarketOrderBuy: true });
export type CryptoInstrumentSettings = z.infer<typeof CryptoInstrumentSettingsSchema>;

export const CfdInstrumentSettingsSchema = InstrumentSettingsSchema.extend({
  maxBuyValue: z.number(),
  maxOpenBuyValue: z.number(),
  maxSellValue: z.number(),
  maxOpenSellValue: z.number(),
  minTradeValue: z.number(),
});
export type CfdInstrumentSettings = z.infer<typeof CfdInstrumentSettingsSchema>;

export const InstrumentLockedQuantitySchema = z.object({
  reason: safeStringUnion(['PORTFOLIO_TRANSFER', 'BONUS_SHARES', 'PENDING_ORDERS']),
  quantity: z.number(),
  lockedUntil: z.string().optional(),
});

// What becomes of an order

const optionalNumber = z
  .number()
  .nullish()
  .transform((value) => value ?? undefined)
  .optional();

export const AssetOrderProgressSchema = z.object({
  orderId: z.string(),
  orderStatus: safeStringUnion(['FILLED', 'PARTIALLY_FILLED', 'CANCELLED', 'REJECTED', 'PLACED', 'UNVERIFIED']),
  filledQuantity: optionalNumber,
  /** From 0 to 1. */
  progress: optionalNumber,
  price: optionalNumber,
  filledValue: optionalNumber,
});
export type AssetOrderProgress = z.infer<typeof AssetOrderProgressSchema>;

export const CfdOrderResponseSchema = z.object({ account: AccountResponseCfdSchema });
/** Not every service names the order, and none of that may hide that it was placed. */
export const CreatedOrderIdSchema = z.string().nullish().catch(undefined);
/** Some services don't wrap the summary. */
export const EquityCreateOrderResponseSchema = z.union([
  z.object({ account: AccountResponseEquitySchema, orderId: CreatedOrderIdSchema }),
  AccountResponseEquitySchema.transform((account) => ({ account, orderId: undefined })),
]);

const cryptoOrderFields = {
  ticker: z.string(),
  orderType: CryptoOrderTypeSchema,
  /** In which it is paid or credited. */
  currencyCode: z.string(),
  limitPrice: z.number().optional(),
  timeValidity: EquityOrderTimeValiditySchema,
};
export const CryptoCreateQuantityOrderPayloadSchema = z.object({ ...cryptoOrderFields, quantity: z.number() });
export const CryptoCreateValueOrderPayloadSchema = z.object({ ...cryptoOrderFields, value: z.number() });

export const CryptoOrderSuggestedAmountSchema = z.discriminatedUnion('type', [
  z.object({ type: z.literal('VALUE'), amount: z.number() }),
  z.object({ type: z.literal('PERCENTAGE'), amount: z.number() }),
  z.object({ type: z.literal('MAX') }),
]);
export type CryptoOrderSuggestedAmount = z.infer<typeof CryptoOrderSuggestedAmountSchema>;
