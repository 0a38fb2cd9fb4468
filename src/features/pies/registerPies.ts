import { z } from 'zod';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { continuePress } from '@/core/util/unansweredPresses';
import { setFetchPiesOfRecurringPayments } from '@/features/payments/recurringPaymentPies';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { registerIntent } from '@/store/intents/intentKinds';
import { prefetchWithTab } from '@/store/session/prefetchSelectedMainTabRelatedData';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import './piePlanScreens';
import { pieInvestWithdrawSlice } from './invest-withdraw/pieInvestWithdrawSlice';
import { getIsBecomingReadyToTradeThroughPie, piesSlice } from './piesSlice';

const { openInvest, openWithdraw, saveToCSV, setIsBecomingReadyToTradeThroughPie } = piesSlice.actions;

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
      policy: 'latest-other',
      load: async () => (await import('./invest-withdraw/investWithdrawWorkflow')).onOpenPieInvestWithdraw,
    }),
    createWorkflow({ on: saveToCSV, policy: 'latest', load: async () => (await import('./menu/savePieToCsv')).onSavePieToCsv }),
  ],
  start() {
    registerIntent('pie-action', () => import('./sendPieAction'));
    setCustomerCallbacks({ takeIsReadyThroughPie });
    registerIntent('pie-initial-deposit', () => import('./deposit/payInitialDeposit'));
    registerIntent('pie-plan', () => import('./auto-invest/planChanges'));
    setFetchPiesOfRecurringPayments(async () => (await import('./fetchPies')).fetchPiesByPaymentId());
    registerServiceTarget({
      name: 'pie',
      params: z.object({ pieId: z.number() }),
      open: async ({ pieId }, { sourceUI }) => (await continuePress(import('./pieScreen'))).pieScreen.open({ pieId, sourceUI }),
    });
    onAfterLogIn(async () => (await import('./updates/followPies')).startFollowingPies());
    onAfterLogIn(async () => {
      const { getIsAccountEligibleForPies } = await import('@/features/instruments/pieEligibility');
      if (await getIsAccountEligibleForPies())
        await (await import('@/features/instruments/pieCreationLimits')).useGetPieCreationLimits.execute({});
    });
    prefetchWithTab('equityPortfolio', async () => (await import('./fetchPies')).fetchAllPies(false));
    prefetchWithTab('equityPortfolio', async () => (await import('./institutionalPieEndpoints')).maybePrefetchStartInvestingWithPiesData());
    onReturnToApp(async () => {
      (await import('./updates/followPies')).fetchBusyPies();
      (await import('./pieEndpoints')).useGetAllPies.invalidate({});
    });
  },
};
