import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerIntent } from '@/store/intents/intentKinds';
import { openCfdTrade } from './openCfdTradeScreen';

export const cfdTrading: Feature = {
  workflows: [
    createWorkflow({
      on: openCfdTrade,
      policy: 'latest-other',
      load: async () => (await import('./ticket/openCfdTrade')).onOpenCfdTrade,
    }),
  ],
  start() {
    registerIntent('cfd-order', () => import('./place-order/placeCfdOrder'));
    registerIntent('cfd-order-change', () => import('./pending-orders/cfdLimitStopOrders'));
    registerIntent('cfd-protection', () => import('./associatedOrders'));
  },
};
