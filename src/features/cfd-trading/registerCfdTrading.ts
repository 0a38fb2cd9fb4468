import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { openCfdTrade } from './openCfdTradeScreen';

export const cfdTrading: Feature = {
  workflows: [
    createWorkflow({
      on: openCfdTrade,
      policy: 'latest-other',
      load: async () => (await import('./workflows/openCfdTrade')).onOpenCfdTrade,
    }),
  ],
};
