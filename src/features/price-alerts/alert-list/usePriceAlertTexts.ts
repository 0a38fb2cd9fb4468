/*
 * Puts an alert into words for display. A price alert gives just its target price, while a percent
 * alert gives its deviation and the period it is measured over, or the reference price if it
 * counts from there.
 */
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import type { PriceAlert } from '../priceAlertSchemas';

/** What it waits for, and over which time a change counts: nothing for a price. */
export function usePriceAlertTexts(alert: PriceAlert): { target: string; period?: string } {
  const translate = useTranslate();
  const formatPrice = useInstrumentPriceFormatter(useInstrument(alert.instrumentCode));
  const formatChange = usePercentFormatter('range-precision', 0, 2);
  // This also narrows the type: the lines below use fields of the percent rules.
  if (alert.rule === 'target') return { target: formatPrice(alert.targetPrice) };
  return {
    target: formatChange(alert.deviation),
    period:
      alert.rule === 'since_current'
        ? translate('price-alert.rule.since_price_of_alert_creation', { price: formatPrice(alert.refPrice) })
        : translate(`price-alert.rule.${alert.rule}`),
  };
}
