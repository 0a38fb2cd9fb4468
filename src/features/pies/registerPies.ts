import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { setCustomerHooks } from '@/store/customer/customerHooks';
import './piePlanScreens';
import { pieInvestWithdrawSlice } from './pieInvestWithdrawSlice';
import { getIsBecomingReadyToTradeThroughPie, piesSlice } from './piesSlice';

const { openInvest, openWithdraw, setIsBecomingReadyToTradeThroughPie } = piesSlice.actions;

function takeIsReadyThroughPie(): boolean {
  const isReady = getReduxState(getIsBecomingReadyToTradeThroughPie);
  if (isReady) dispatch(setIsBecomingReadyToTradeThroughPie(false));
  return isReady;
}

export const pies: Feature = {
  accountSlices: [piesSlice, pieInvestWithdrawSlice],
  workflows: [
    createWorkflow({
      on: [openInvest, openWithdraw],
      policy: 'first-only',
      load: async () => (await import('./invest/investWithdrawWorkflow')).onOpenPieInvestWithdraw,
    }),
  ],
  start() {
    setCustomerHooks({ takeIsReadyThroughPie });
  },
};
