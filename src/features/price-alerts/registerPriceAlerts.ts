import type { Feature } from '@/core/centralStore/feature';
import { lazy } from '@/core/layout/lazy';
import { addWebSocketStatusListener } from '@/core/socket/connection';
import { registerInstrumentSection } from '@/features/instruments/instrumentSections';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { ensureCanCreatePriceAlerts } from './ensureCanCreatePriceAlerts';
import { InjectedPriceAlertsMethods, InjectedVolatilityPriceAlertsMethods } from './injectedPriceAlertsMethods';
import './instrumentPriceAlertsScreen';
import './priceAlertScreen';
import './priceAlertsScreen';
import { startFollowingPriceAlerts } from './priceAlertsWsClient';

export const priceAlerts: Feature = {
  start() {
    InjectedPriceAlertsMethods.ensureCanCreatePriceAlerts = ensureCanCreatePriceAlerts;
    InjectedVolatilityPriceAlertsMethods.ensureCanCreatePriceAlerts = ensureCanCreatePriceAlerts;
    registerInstrumentSection(
      'priceAlerts',
      lazy(() => import('./screens/InstrumentPriceAlertsSection').then((module) => module.InstrumentPriceAlertsSection)),
    );
    startFollowingPriceAlerts();
    // What fired or came meanwhile wasn't told.
    addWebSocketStatusListener(async (status) => {
      if (status === 'connected') (await import('./priceAlertEndpoints')).useGetPriceAlertsEndpoint.invalidate(() => true);
    });
    // One that fires is told of by what is known of it.
    onAfterLogIn(async () => (await import('./priceAlertEndpoints')).useGetPriceAlertsEndpoint.execute({ query: {} }));
    onAfterLogIn(async () => (await import('./priceAlertPreferences')).useGetPriceAlertPreferences.execute({}));
  },
};
