/*
 * Zod schemas for the costs and the limits of an order, with the types inferred from them, so that
 * check and type can't drift apart.
 */
import { z } from 'zod';

export const ExchangeRateSchema = z.object({ fromCurrency: z.string(), rate: z.number(), toCurrency: z.string() });
export type ExchangeRate = z.infer<typeof ExchangeRateSchema>;

/**
 * What both kinds of order share. `exchangeRate` may be null, but a response that leaves it out
 * fails to parse.
 */
const CostsSchema = z.object({
  /** By the name of the cost. */
  costs: z.record(z.string(), z.number()),
  exchangeRate: ExchangeRateSchema.nullable(),
  total: z.number(),
});

export const EquityQuantityOrderCostsSchema = CostsSchema.extend({ orderValue: z.number() });

export const EquityValueOrderCostsSchema = CostsSchema.extend({ sharesValue: z.number(), orderQuantity: z.number() });

export const EquityValueOrderLimitsSchema = z.object({
  maxBuy: z.number(),
  maxSell: z.number(),
  maxSellQuantity: z.number(),
  minBuy: z.number(),
  minSell: z.number(),
  sellThreshold: z.number(),
});
export type EquityValueOrderLimits = z.infer<typeof EquityValueOrderLimitsSchema>;
