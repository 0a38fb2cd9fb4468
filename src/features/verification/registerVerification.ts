/*
 * Connects identity verification to the rest of the app when the feature starts: its workflow, its
 * flow, two socket messages, the session events and the service targets. Much of the code behind
 * these is imported only when it is called for, which keeps it out of the start. An import takes
 * time, so the socket handlers check afterwards that the session is still the one in which the
 * message came.
 */
import { z } from 'zod';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { continuePress } from '@/core/util/unansweredPresses';
import { registerFlow } from '@/features/flows/flowDefinitions';
import { setIdentityCheckStandIn } from '@/platform/identityCheck';
import { Customer, customerActions } from '@/store/customer/customerActions';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { customerWsClient } from '@/store/customer/customerWsClient';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import { getIsIdentityVerificationFlowSuspended } from './identityVerificationSuspension';
import { startIdentityVerification } from './verification-flow/startIdentityVerification';
import { verificationSteps } from './verification-flow/verificationSteps';

export const verification: Feature = {
  workflows: [
    createWorkflow({
      on: customerActions.fetchAndConsumeCustomerDueDiligenceInfo,
      policy: 'latest',
      load: async () => (await import('./workflows')).onDueDiligenceRequested,
    }),
  ],
  start() {
    setCustomerCallbacks({
      getIsIdentityVerificationSuspended: getIsIdentityVerificationFlowSuspended,
      startIdentityVerification,
      startVerificationRecheck: async () => (await import('./dueDiligence')).handleKycRecheckRestriction({ handleError: true }),
    });
    registerFlow({
      ...verificationSteps.definition,
      // The definition is registered at once, while the behaviours of the flow and its steps are
      // imported only when the flow is loaded.
      async load() {
        const { VerificationFlowBehaviour, verificationStepBehaviours } = await import('./verification-flow/verificationFlow');
        return { behaviour: VerificationFlowBehaviour, steps: verificationStepBehaviours };
      },
    });
    customerWsClient.subscribe('due-diligence-update', async ({ payload }) => {
      // The payload belongs to whoever is logged in when it arrives, so the stamp is taken before
      // the import and not after it.
      const stamp = getSessionStamp();
      const { useGetCustomerDueDiligenceInfo } = await import('./dueDiligence');
      if (!isCurrentSession(stamp)) return;
      // Stored before the action is sent, so that the workflow it starts can find the new data.
      useGetCustomerDueDiligenceInfo.setData({}, payload);
      Customer.actions.fetchAndConsumeCustomerDueDiligenceInfo({ trigger: 'socket-update' });
    });
    customerWsClient.subscribe('autofill-response-received', async ({ payload: { mismatch } }) => {
      const stamp = getSessionStamp();
      const { useGetAutofillData } = await import('./identityCheckEndpoints');
      if (!isCurrentSession(stamp)) return;
      // A mismatch needs details that aren't taken from the message, so the data is fetched again.
      // Otherwise the status is written directly, without a request.
      if (mismatch) await useGetAutofillData.execute({}, { staleAfterMs: 0 });
      else useGetAutofillData.setData({}, { status: 'completed' });
    });
    // Lives as long as the app and not the session: the handler below may run for several logins,
    // but the listeners must be added once.
    let isFollowing = false;
    onAfterLogIn(async () => {
      const [{ refreshCheckedPaymentMethods, startFollowingOwnershipProofs }, { startExplainingInvalidFiles }] = await Promise.all([
        import('./ownership/paymentMethodStatus'),
        import('./documents/InvalidFile'),
      ]);
      if (!isFollowing) {
        // Set before the `await`, so that another login during the loading doesn't add the
        // listeners a second time.
        isFollowing = true;
        startExplainingInvalidFiles();
        await startFollowingOwnershipProofs();
      }
      // Runs after every login. On the first one it comes after the listeners are in place, so
      // that the lists it fetches are followed.
      refreshCheckedPaymentMethods();
    });
    onReturnToApp(async () => (await import('./ownership/paymentMethodStatus')).refreshCheckedPaymentMethods());
    registerServiceTarget({
      name: 'cardIdentityVerification',
      params: z.object({}),
      open: async () => (await continuePress(import('@/store/onboarding/readyToTrade'))).openIdentityVerification('cards'),
    });
    // The service alone knows when it wants more of a customer.
    registerServiceTarget({
      name: 'verifyCardOwnershipVerificationRequestedScreen',
      params: z.object({}),
      open: async () => (await continuePress(import('./ownershipScreens'))).verifyCardOwnershipVerificationRequestedScreen.open(),
    });
    registerServiceTarget({
      name: 'identityVerificationAdditionalInformationRequired',
      params: z.object({}),
      open: async () => (await continuePress(import('./ownershipScreens'))).identityVerificationAdditionalInformationRequiredScreen.open(),
    });
    setIdentityCheckStandIn(async (check) => (await import('./identityCheckStandIn')).runStandInCheck(check));
  },
};
