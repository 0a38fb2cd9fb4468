import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { registerFlow } from '@/features/flows/flowDefinitions';
import { type IdentityCheckOutcome, setIdentityCheckStandIn } from '@/platform/identityCheck';
import { Customer, customerActions } from '@/store/customer/customerActions';
import { setCustomerHooks } from '@/store/customer/customerHooks';
import { customerWsClient } from '@/store/customer/customerWsClient';
import { identityCheckStandInScreen } from './identityCheckScreens';
import { getIsIdentityVerificationFlowSuspended } from './identityVerificationSuspension';
import { startIdentityVerification } from './startIdentityVerification';
import { verificationSteps } from './verificationSteps';

export const verification: Feature = {
  workflows: [
    createWorkflow({
      on: customerActions.fetchAndConsumeCustomerDueDiligenceInfo,
      policy: 'latest',
      load: async () => (await import('./workflows')).onDueDiligenceRequested,
    }),
  ],
  start() {
    setCustomerHooks({ getIsIdentityVerificationSuspended: getIsIdentityVerificationFlowSuspended, startIdentityVerification });
    registerFlow({
      ...verificationSteps.definition,
      async load() {
        const { VerificationFlowBehaviour, verificationStepBehaviours } = await import('./verificationFlow');
        return { behaviour: VerificationFlowBehaviour, steps: verificationStepBehaviours };
      },
    });
    customerWsClient.subscribe('due-diligence-update', async ({ payload }) => {
      const stamp = getSessionStamp();
      const { useGetCustomerDueDiligenceInfo } = await import('./dueDiligence');
      if (!isCurrentSession(stamp)) return;
      useGetCustomerDueDiligenceInfo.setData({}, payload);
      Customer.actions.fetchAndConsumeCustomerDueDiligenceInfo({ trigger: 'socket-update' });
    });
    setIdentityCheckStandIn(async (check) => {
      let outcome: IdentityCheckOutcome = 'left';
      await identityCheckStandInScreen.openAndWait({ check, onResult: (chosen) => (outcome = chosen) }, { strategy: 'modal' });
      return outcome;
    });
  },
};
