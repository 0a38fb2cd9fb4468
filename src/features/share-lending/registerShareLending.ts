/*
 * Connects share lending to the rest of the app: workflows for the slice's actions, the opt-in
 * flow, the targets a service can open, and a step after log-in. Only the slice and the step table
 * are imported up front. The code that does the work sits behind dynamic imports and is fetched on
 * first use. A static import of one of those modules here would pull it into the initial load.
 */
import { z } from 'zod';
import { dispatch } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { continuePress } from '@/core/util/unansweredPresses';
import { registerFlow } from '@/features/flows/flowDefinitions';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { shareLendingSlice } from './opt-in/shareLendingSlice';
import { shareLendingSteps } from './opt-in/shareLendingSteps';

const { updateStatus, openOptInFlow, openOptInFlowOrDashboard, maybeStartShareLendingFlow } = shareLendingSlice.actions;
/**
 * Called by four loaders, but the module is evaluated once: later imports of the same path get the
 * one already loaded.
 */
const workflows = () => import('./opt-in/shareLending');

export const shareLending: Feature = {
  workflows: [
    createWorkflow({ on: updateStatus, policy: 'first-only', load: async () => (await workflows()).onUpdateShareLendingStatus }),
    createWorkflow({ on: openOptInFlow, policy: 'latest', load: async () => (await workflows()).onOpenShareLendingOptInFlow }),
    createWorkflow({
      on: openOptInFlowOrDashboard,
      policy: 'latest-other',
      load: async () => (await workflows()).onOpenShareLendingOptInFlowOrDashboard,
    }),
    createWorkflow({
      on: maybeStartShareLendingFlow,
      policy: 'latest',
      load: async () => (await workflows()).onMaybeStartShareLendingFlow,
    }),
  ],
  start() {
    registerFlow({
      ...shareLendingSteps.definition,
      // The step order is known from the definition right away; behaviour and steps follow
      // together when the flow is loaded.
      async load() {
        const { ShareLendingFlowBehaviour, shareLendingStepBehaviours } = await import('./opt-in/shareLendingFlow');
        return { behaviour: ShareLendingFlowBehaviour, steps: shareLendingStepBehaviours };
      },
    });
    // Both names lead to the same action, so the workflow decides between opt-in and dashboard,
    // not the target.
    for (const name of ['shareLending', 'shareLendingDashboardTab']) {
      registerServiceTarget({
        name,
        params: z.object({}),
        open: (_params, { sourceUI }) => dispatch(openOptInFlowOrDashboard({ sourceUI })),
      });
    }
    registerServiceTarget({
      name: 'shareLendingDailyPaymentDetails',
      params: z.object({ transactionId: z.string() }),
      // The screens module may still have to load after the press, so the import is wrapped in
      // continuePress before the screen opens.
      open: async ({ transactionId }, { sourceUI }) =>
        (await continuePress(import('./shareLendingScreens'))).shareLendingDailyPaymentDetailsScreen.open({ transactionId, sourceUI }),
    });
    onAfterLogIn(async () => {
      // Left out of web bundles. The fetch is deliberately not awaited: this step ends when the
      // module has loaded, not when the estimate has arrived.
      if (!__WEB_BUNDLE__) void (await import('./estimated-income/estimatedIncome')).maybeFetchShareLendingEstimatedIncome();
    });
  },
};
