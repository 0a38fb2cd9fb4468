import { z } from 'zod';
import type { Feature } from '@/core/centralStore/feature';
import { lazy } from '@/core/layout/lazy';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { addWebSocketStatusListener } from '@/core/socket/connection';
import { setChartPriceAlerts } from '@/features/charts/chartPriceAlerts';
import { registerInstrumentSections } from '@/features/instruments/instrumentSections';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { instrumentPriceAlertsScreen } from './instrument-alerts/instrumentPriceAlertsScreen';
import './priceAlertScreen';
import './priceAlertsScreen';
import { startFollowingPriceAlerts } from './priceAlertsWsClient';

export const priceAlerts: Feature = {
  start() {
    registerInstrumentSections({
      priceAlerts: lazy(() =>
        import('./instrument-alerts/InstrumentPriceAlertsSection').then((module) => module.InstrumentPriceAlertsSection),
      ),
    });
    setChartPriceAlerts({
      Listener: lazy(() => import('./instrument-alerts/chartPriceAlerts').then((module) => module.AdvancedChartPriceAlertUpdatesListener)),
      onMessage: async (message) => (await import('./instrument-alerts/chartPriceAlerts')).onPriceAlertMessage(message),
    });
    registerServiceTarget({
      name: instrumentPriceAlertsScreen.id,
      params: z.object({ ticker: z.string().min(1) }),
      open: ({ ticker }, { sourceUI }) => instrumentPriceAlertsScreen.open({ ticker, instrumentSourceUI: sourceUI }),
    });
    startFollowingPriceAlerts();
    // What fired or came meanwhile wasn't told.
    addWebSocketStatusListener(async (status) => {
      if (status === 'connected') (await import('./priceAlertEndpoints')).useGetPriceAlertsEndpoint.invalidate(() => true);
    });
    onAfterLogIn(async () => (await import('./priceAlertPreferences')).useGetPriceAlertPreferences.execute({}));
  },
};
