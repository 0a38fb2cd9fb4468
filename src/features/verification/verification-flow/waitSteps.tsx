/*
 * Builds the steps on which the customer waits for the activation state to change. `createWait`
 * supplies what they share, from the input of the screen to the trimming of the way back, and each
 * wait adds its own rule, `isOver`. The rule only says when the wait ends; where the flow goes
 * then is decided by the step table. The bank transfer also brings its own screen, which wraps the
 * common one.
 */
import { useEffect } from 'react';
import { dispatch } from '@/core/centralStore/centralStore';
import { spawn } from '@/core/centralStore/effects';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { assertIsFlow, flowsSlice } from '@/features/flows/flowsSlice';
import { removeAllButLastStepFromGraphPathAfterNextPush } from '@/features/flows/trimGraphPath';
import { getIsBankAccountVerificationActive, transferTerms } from '../bank-account/bankAccountVerification';
import { identityVerificationBankDetailsFlyout } from '../bank-account/identityVerificationBankDetailsFlyout';
import { getIsIdentityAwaited, getIsIdentityVerified } from '../documents/getIdUploadDocument';
import { createVerificationStep, logVerificationStep } from './createVerificationStep';
import { getVerificationAnswers } from './verificationFacts';
import { type VerificationStepName, verificationSteps } from './verificationSteps';
import { type Wait, type WaitStepInput, WaitStepScreenContent } from './WaitStepScreenContent';

/**
 * Without a `screenComponent` the common screen gets `wait` as props. A component passed in isn't
 * given `wait`, so it has to spread the same object itself, as the one for the bank transfer does.
 */
const createWait = (name: VerificationStepName, wait: Wait, screenComponent?: FlowStepBehaviour['screenComponent']): FlowStepBehaviour => {
  const step = verificationSteps.toStepId(name);
  return createVerificationStep(name, {
    screenComponent: screenComponent ?? ((props: FlowStepScreenProps<WaitStepInput>) => <WaitStepScreenContent {...props} {...wait} />),
    // The state at the start of the flow is what a wait compares with. If none was kept, the
    // current one takes its place, and an error is thrown when both are missing. `isAutofilled`
    // can be true only for `pending-documents`, after an Onfido check with autofill enabled.
    prepareData(state) {
      assertIsFlow(state, 'identity-verification', name);
      const { activationState, startedWith = activationState } = state.customFlowData;
      if (!startedWith) throw new Error('The identity verification has no activation state');
      const isAutofilled = name === 'pending-documents' && getVerificationAnswers(state).onfido?.autofillEnabled === true;
      return { step, input: { startedWith, isAutofilled } satisfies WaitStepInput, state: {} };
    },
    *getOutputFromInputAndState({ state }: { state: object }) {
      // Nothing leads back to a check that is done, nor to the wait for it.
      yield* spawn(removeAllButLastStepFromGraphPathAfterNextPush());
      // The state of the screen becomes the output as it is, so what the screen keeps there,
      // `onDidClose` can read when this step was the last.
      return { step, output: state };
    },
    onWillAppear(state) {
      logVerificationStep(name, state);
      // Whoever comes back to a wait finds on the way back what they wait for.
      if (state.stepsToBackfill.length > 0) dispatch(flowsSlice.actions.backfillSteps());
    },
  });
};

/**
 * Kept as a constant because both the step and its screen need it. The wait is over as soon as the
 * verification of the bank account is no longer active, whatever the overall status says.
 */
const transfer: Wait = { isShort: false, isNeededNext: true, isOver: (now) => !getIsBankAccountVerificationActive(now) };

/**
 * Adds a title, a description and a button that shows the transfer details again. The effect hands
 * over `closeAll` as its cleanup, so it runs when the screen goes away, not when it appears.
 */
function PendingBankTransferStepScreenContent(props: FlowStepScreenProps<WaitStepInput>) {
  const translate = useTranslate();
  // What has arrived isn't sent again.
  useEffect(() => identityVerificationBankDetailsFlyout.closeAll, []);
  return (
    <WaitStepScreenContent
      {...props}
      {...transfer}
      title={translate('identity-verification.pending-bank-transfer.title')}
      description={translate('identity-verification.pending-bank-transfer.description')}
    >
      <CoreButton.TextMedium
        text={translate('identity-verification.pending-bank-transfer.details')}
        onPress={identityVerificationBankDetailsFlyout.useOpen(() => transferTerms)}
      />
    </WaitStepScreenContent>
  );
}

/**
 * `satisfies` checks the names but keeps the exact keys, so the steps built here remain known to
 * whoever spreads them.
 */
export const waitSteps = {
  'pending-documents': createWait('pending-documents', {
    isShort: true,
    // Done ends the wait at once. If it is off, the wait goes on for as long as the identity is
    // still awaited.
    isOver: (now, _before, { isDone, isOff }) => isDone || (isOff && !getIsIdentityAwaited(now)),
  }),
  'pending-id-check': createWait('pending-id-check', {
    isShort: true,
    isOver: getIsIdentityVerified,
  }),
  'pending-verification': createWait('pending-verification', {
    isShort: false,
    // Only a change of the status counts: PENDING_ACTIVATION to ACTIVE or to REJECTED ends the
    // wait, while a document that turns VERIFIED under the same status doesn't.
    isOver: (now, before) => now.status !== before.status,
  }),
  'pending-bank-transfer': createWait('pending-bank-transfer', transfer, PendingBankTransferStepScreenContent),
} satisfies Partial<Record<VerificationStepName, FlowStepBehaviour>>;
