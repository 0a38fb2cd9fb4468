import { z } from 'zod';

export const TradeHintIdSchema = z.enum([
  'equity-market-order',
  'equity-limit-order-buy-share',
  'equity-limit-order-sell-share',
  'equity-limit-order-buy-unit',
  'equity-limit-order-sell-unit',
  'equity-limit-order-buy-warrant',
  'equity-limit-order-sell-warrant',
  'equity-stop-order-buy',
  'equity-stop-order-sell',
  'equity-stop-limit-order-stop-price-sell',
  'equity-stop-limit-order-stop-price-buy',
  'equity-stop-limit-order-limit-price-buy-unit',
  'equity-stop-limit-order-limit-price-sell-unit',
  'equity-stop-limit-order-limit-price-buy-share',
  'equity-stop-limit-order-limit-price-sell-share',
  'equity-stop-limit-order-limit-price-buy-warrant',
  'equity-stop-limit-order-limit-price-sell-warrant',
]);

/** The hints that the customer has hidden. */
export const HintsSchema = z.object({
  trade: z.partialRecord(TradeHintIdSchema, z.boolean().optional()).optional(),
  pie: z.object({ rebalance: z.boolean().optional() }).optional(),
});
export type Hints = z.infer<typeof HintsSchema>;
