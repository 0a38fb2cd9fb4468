import { z } from 'zod';
import { dispatch } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { lazy } from '@/core/layout/lazy';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { continuePress } from '@/core/util/unansweredPresses';
import { extendedMarketHoursSlice } from '@/features/instruments/extendedMarketHoursSlice';
import { registerInstrumentSections } from '@/features/instruments/instrumentSections';
import { registerIntent } from '@/store/intents/intentKinds';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { openCryptoTrade } from './cryptoTradeScreen';
import { equityTradeSlice } from './equityTradeSlice';
import { onExtendedMarketHoursPricesEnabledChanged, startFollowingExtendedHoursPrices } from './extendedHoursPrices';
import { instrumentCfdPositionsScreen, instrumentPendingOrdersScreen } from './pending-orders/instrumentOrderScreens';
import { orderSlice } from './place-order/orderMachine';

const equityTrade = () => import('./equity/equityTrade');

export const trading: Feature = {
  accountSlices: [equityTradeSlice, orderSlice],
  workflows: [
    createWorkflow({ on: equityTradeSlice.actions.open, policy: 'latest-other', load: async () => (await equityTrade()).onOpen }),
    createWorkflow({
      on: equityTradeSlice.actions.openWithSearch,
      policy: 'first-only',
      scope: 'app',
      load: async () => (await equityTrade()).onOpenWithSearch,
    }),
    createWorkflow({
      on: equityTradeSlice.actions.maybePrefetchRequiredData,
      policy: 'latest',
      scope: 'app',
      load: async () => (await equityTrade()).onMaybePrefetchRequiredData,
    }),
    createWorkflow({
      on: openCryptoTrade,
      policy: 'latest-other',
      load: async () => (await import('./crypto/cryptoTradeWorkflows')).onOpenCryptoTrade,
    }),
    createWorkflow({
      on: extendedMarketHoursSlice.actions.setIsTradingEnabled,
      policy: 'first-only',
      load: async () => (await import('./extendedHoursConsent')).onSetIsTradingEnabled,
    }),
  ],
  start() {
    const params = z.object({ ticker: z.string().min(1) });
    registerServiceTarget({
      name: instrumentPendingOrdersScreen.id,
      params,
      open: ({ ticker }, { sourceUI }) => instrumentPendingOrdersScreen.open({ ticker, instrumentSourceUI: sourceUI }),
    });
    registerServiceTarget({
      name: instrumentCfdPositionsScreen.id,
      params,
      open: async ({ ticker }, { sourceUI }) => (await continuePress(import('./openCfdPositions'))).openCfdPositions(ticker, sourceUI),
    });
    registerInstrumentSections({
      pendingOrders: lazy(() => import('./pending-orders/InstrumentOrderSections').then((module) => module.InstrumentPendingOrdersSection)),
      positions: lazy(() => import('./pending-orders/InstrumentOrderSections').then((module) => module.InstrumentCfdPositionsSection)),
    });
    registerIntent('order', () => import('./place-order/sentOrder'));
    onAfterLogIn(async () => (await import('./place-order/startFollowingOrders')).startFollowingOrders());
    startFollowingExtendedHoursPrices();
    onExtendedMarketHoursPricesEnabledChanged(() => {
      dispatch(extendedMarketHoursSlice.actions.onExtendedMarketHoursPricesEnabledChange());
      // Heard by an open ticket alone.
      dispatch(equityTradeSlice.actions.setExtendedMarketHoursTradingEnabled());
    });
  },
};
