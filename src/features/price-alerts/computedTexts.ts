/*
 * Lists what can fill the braces of text keys that are put together at run time.
 */
import { PriceAlertTabs } from './editing/createOrEditPriceAlertPayload';
import { PercentChangeRuleSchema } from './priceAlertSchemas';

/**
 * The rule texts leave out 'since_current', as usePriceAlertTexts has a separate key with a price
 * for it.
 */
export const computedTexts = {
  'price-alert.tab.{}': PriceAlertTabs,
  'price-alerts.recurring.{}.description': ['price-target', 'percent-change'],
  'price-alert.rule.{}': PercentChangeRuleSchema.exclude(['since_current']).options,
  'price-alert.period.{}': PercentChangeRuleSchema.options,
};
