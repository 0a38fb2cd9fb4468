import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { pieInvestWithdrawSlice } from './pieInvestWithdrawSlice';
import { piesSlice } from './piesSlice';

const { openInvest, openWithdraw } = piesSlice.actions;

export const pies: Feature = {
  accountSlices: [piesSlice, pieInvestWithdrawSlice],
  workflows: [
    createWorkflow({
      on: [openInvest, openWithdraw],
      policy: 'first-only',
      load: async () => (await import('./invest/investWithdrawWorkflow')).onOpenPieInvestWithdraw,
    }),
  ],
};
