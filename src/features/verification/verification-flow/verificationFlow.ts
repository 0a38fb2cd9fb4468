/*
 * Describes how the identity verification as a whole behaves and gathers the behaviour of its
 * steps from the folders that own them. Photos are deleted both when a run starts and when one
 * closes. After closing, the activation state kept in the flow decides what the customer sees
 * next: more steps, a toast, or nothing.
 */
import { translate } from '@/core/l10n/translate';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { showToast } from '@/core/ui/components/showToast';
import { reportError } from '@/core/util/reportError';
import type { FlowBehaviour, FlowStepBehaviour, FlowStepBehaviours } from '@/features/flows/flowBehaviour';
import { maybeStartIdentityVerificationFlowOrOpenAccountProgress } from '@/store/onboarding/activationState';
import { bankSteps } from '../bank-account/bankSteps';
import { declarationSteps } from '../declarations/declarationSteps';
import { documentSteps } from '../documents/documentSteps';
import { checkSteps } from '../provider-checks/checkSteps';
import { webIdSteps } from '../provider-checks/webIdSteps';
import { financialSteps } from '../source-of-wealth/financialSteps';
import { proofSteps } from '../source-of-wealth/proofSteps';
import { getWantedDocuments } from '../verificationStart';
import { noticeSteps } from './noticeSteps';
import { type VerificationStepName, verificationSteps } from './verificationSteps';
import { waitSteps } from './waitSteps';

/** Of this run, or of one that ended with the app. */
const deletePhotos = () =>
  void PrivateFiles.deleteAll('identity-verification').catch((error) => reportError(error, 'Deleting photos of documents'));

export const VerificationFlowBehaviour: FlowBehaviour = {
  willStart: deletePhotos,
  endsWithoutNextStep: true,
  // Its photos are gone with it, so there is nothing to come back to.
  shouldClose: () => 'close',
  onDidClose(state) {
    // Stands before the early returns, so the photos go even when the flow has no activation
    // state.
    deletePhotos();
    if (state.flow !== 'identity-verification') return;
    const { activationState, startedWith } = state.customFlowData;
    if (!activationState) return;
    // Outputs have no common type, hence the cast. A last step that gave no output counts as
    // having no news.
    const { hasNews } = (state.visitedSteps[state.lastStep]?.output ?? {}) as { hasNews?: boolean };
    // Documents that are still wanted, or a rejection, rule out the toast even for an active
    // customer. Without news nothing opens again.
    if (getWantedDocuments(activationState).length > 0 || activationState.status === 'REJECTED') {
      // While the flow was open, what the service told started no other.
      if (hasNews) maybeStartIdentityVerificationFlowOrOpenAccountProgress({ trigger: 'user-action' }, state.sourceUI);
    } else if (activationState.status === 'ACTIVE' && startedWith?.status !== 'ACTIVE') {
      // Going from PENDING_ACTIVATION to ACTIVE shows this; a customer who was active at the start
      // sees nothing. A missing `startedWith` counts as not active.
      showToast(translate('identity-verification.pending.done'));
    }
  },
};

/**
 * The Record type makes a step without a behaviour a compile error. If two groups gave the same
 * name, the later spread would win.
 */
const steps: Record<VerificationStepName, FlowStepBehaviour> = {
  ...financialSteps,
  ...proofSteps,
  ...bankSteps,
  ...checkSteps,
  ...webIdSteps,
  ...documentSteps,
  ...declarationSteps,
  ...noticeSteps,
  ...waitSteps,
};

/**
 * The groups are keyed by plain names, so the keys are turned into step ids here, the same ids
 * under which visited steps are stored.
 */
export const verificationStepBehaviours: FlowStepBehaviours = Object.fromEntries(
  verificationSteps.names.map((name) => [verificationSteps.toStepId(name), steps[name]]),
);
