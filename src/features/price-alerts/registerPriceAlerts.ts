import type { Feature } from '@/core/centralStore/feature';
import { addWebSocketStatusListener } from '@/core/socket/connection';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { ensureCanCreatePriceAlerts } from './ensureCanCreatePriceAlerts';
import { InjectedPriceAlertsMethods, InjectedVolatilityPriceAlertsMethods } from './injectedPriceAlertsMethods';
import { startFollowingPriceAlerts } from './priceAlertsWsClient';

export const priceAlerts: Feature = {
  start() {
    InjectedPriceAlertsMethods.ensureCanCreatePriceAlerts = ensureCanCreatePriceAlerts;
    InjectedVolatilityPriceAlertsMethods.ensureCanCreatePriceAlerts = ensureCanCreatePriceAlerts;
    startFollowingPriceAlerts();
    // What fired or came meanwhile wasn't told.
    addWebSocketStatusListener(async (status) => {
      if (status === 'connected') (await import('./priceAlertEndpoints')).useGetPriceAlertsEndpoint.invalidate(() => true);
    });
    onAfterLogIn(async () => (await import('./priceAlertPreferences')).useGetPriceAlertPreferences.execute({}));
  },
};
