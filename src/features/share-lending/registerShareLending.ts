import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { shareLendingSlice } from './shareLendingSlice';

const { updateStatus, openOptInFlow, openOptInFlowOrDashboard, maybeStartShareLendingFlow } = shareLendingSlice.actions;
const workflows = () => import('./workflows/shareLending');

export const shareLending: Feature = {
  workflows: [
    createWorkflow({ on: updateStatus, policy: 'first-only', load: async () => (await workflows()).onUpdateShareLendingStatus }),
    createWorkflow({ on: openOptInFlow, policy: 'latest', load: async () => (await workflows()).onOpenShareLendingOptInFlow }),
    createWorkflow({
      on: openOptInFlowOrDashboard,
      policy: 'latest',
      load: async () => (await workflows()).onOpenShareLendingOptInFlowOrDashboard,
    }),
    createWorkflow({
      on: maybeStartShareLendingFlow,
      policy: 'latest',
      load: async () => (await workflows()).onMaybeStartShareLendingFlow,
    }),
  ],
};
