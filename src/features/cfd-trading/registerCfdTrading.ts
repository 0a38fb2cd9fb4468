import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerIntent } from '@/store/intents/intentKinds';
import { openCfdTrade } from './openCfdTradeScreen';

export const cfdTrading: Feature = {
  workflows: [
    createWorkflow({
      on: openCfdTrade,
      policy: 'latest-other',
      load: async () => (await import('./workflows/openCfdTrade')).onOpenCfdTrade,
    }),
  ],
  start() {
    registerIntent('cfd-order', () => import('./workflows/placeCfdOrder'));
    registerIntent('cfd-order-change', () => import('./workflows/cfdLimitStopOrders'));
    registerIntent('cfd-protection', () => import('./associatedOrders'));
  },
};
