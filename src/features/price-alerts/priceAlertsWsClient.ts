import { createDirectClient } from '@/core/socket/createDirectClient';
import { PriceAlertEventSchema } from './priceAlertSchemas';
import { addPriceAlert, removePriceAlertById, updatePriceAlertRefPrice } from './priceAlertsStore';

export const priceAlertsWsClient = createDirectClient({ events: { incoming: { 'price-alert': { schema: PriceAlertEventSchema } } } });

export function startFollowingPriceAlerts(): void {
  priceAlertsWsClient.subscribe('price-alert', async ({ payload: { priceAlertEventType, priceAlarm } }) => {
    // The customer is told of it by a message.
    if (priceAlertEventType === 'TRIGGERED') removePriceAlertById(priceAlarm.id);
    else if (priceAlertEventType === 'SYSTEM_ALERT_CREATED') addPriceAlert(priceAlarm);
    else updatePriceAlertRefPrice(priceAlarm.id, priceAlarm.refPrice);
    (await import('./priceAlertEndpoints')).outdatePriceAlertReads();
  });
}
