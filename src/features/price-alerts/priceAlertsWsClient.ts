import { createDirectClient } from '@/core/socket/createDirectClient';
import { spawnSafe } from '@/core/util/spawnSafe';
import { PriceAlertEventSchema } from './priceAlertSchemas';
import { addPriceAlert, getPriceAlert, removePriceAlertById, updatePriceAlertRefPrice } from './priceAlertsStore';

export const priceAlertsWsClient = createDirectClient({ events: { incoming: { 'price-alert': { schema: PriceAlertEventSchema } } } });

export function startFollowingPriceAlerts(): void {
  priceAlertsWsClient.subscribe('price-alert', ({ payload: { priceAlertEventType, priceAlarm } }) => {
    if (priceAlertEventType === 'TRIGGERED') {
      const alert = getPriceAlert(priceAlarm.id);
      removePriceAlertById(priceAlarm.id);
      if (alert) spawnSafe('Fired price alert', async () => (await import('./tellOfFiredPriceAlert')).tellOfFiredPriceAlert(alert));
    } else if (priceAlertEventType === 'SYSTEM_ALERT_CREATED') addPriceAlert(priceAlarm);
    else updatePriceAlertRefPrice(priceAlarm.id, priceAlarm.refPrice);
  });
}
