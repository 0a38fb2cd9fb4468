import { z } from 'zod';
import { TradingDirectionSchema } from '@/core/schemas/tradingDirection';

export const PriceAlertBaseSchema = z.object({
  id: z.string(),
  instrumentCode: z.string(),
  timeCreated: z.string(),
  note: z.string().optional(),
  isRecurring: z.boolean(),
  /** "buy" watches what a customer who buys pays, "sell" what one who sells gets. */
  direction: TradingDirectionSchema,
  /** The service made it by itself. */
  isSystem: z.boolean(),
});

export const PriceTargetPriceAlertSchema = PriceAlertBaseSchema.extend({ rule: z.literal('target'), targetPrice: z.number() });

export const PercentChangeRuleSchema = z.enum(['within_one_hour', 'within_one_week', 'within_one_day', 'since_current']);
export type PercentChangeRule = z.infer<typeof PercentChangeRuleSchema>;

export const PercentChangePriceAlertSchema = PriceAlertBaseSchema.extend({
  rule: PercentChangeRuleSchema,
  refPrice: z.number(),
  /** 0.05 is five per cent. */
  deviation: z.number(),
});

export const PriceAlertSchema = z.union([PriceTargetPriceAlertSchema, PercentChangePriceAlertSchema]);
export type PriceAlert = z.infer<typeof PriceAlertSchema>;

export const PriceAlertRuleSchema = z.enum(['target', ...PercentChangeRuleSchema.options]);

export const PriceAlertEventSchema = z.discriminatedUnion('priceAlertEventType', [
  z.object({ priceAlertEventType: z.literal('TRIGGERED'), priceAlarm: z.object({ id: z.string() }) }),
  z.object({ priceAlertEventType: z.literal('SYSTEM_ALERT_CREATED'), priceAlarm: PriceAlertSchema }),
  z.object({ priceAlertEventType: z.literal('REF_PRICE_CHANGED'), priceAlarm: z.object({ id: z.string(), refPrice: z.number() }) }),
]);

export const PriceAlertsPreferencesSchema = z.object({
  /** 0.05 is five per cent. */
  threshold: z.number(),
  predefinedThresholds: z.array(z.number()),
  volatilityAlertsEnabled: z.boolean(),
  showPreferences: z.boolean().default(true),
});
export type PriceAlertsPreferences = z.infer<typeof PriceAlertsPreferencesSchema>;
