/*
 * Defines the two flow steps that run a provider's identity check, one with Onfido and one with
 * Fourthline. In both, `prepareData` fetches the start data as the step's input, the page
 * completes the step by itself, and `getOutputFromInputAndState` then calls `runCheck` and turns
 * its outcome into an answer or into `undefined`. The Onfido step can also be entered without
 * start data, and then answers without a check. Two weak sets remember, by object identity, which
 * inputs have already been used.
 */
import { useEffect, useState } from 'react';
import { AmplitudeLogger, type EventProperties } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import { call, put, spawn } from '@/core/centralStore/effects';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CustomerActivationState } from '@/core/schemas/activationState';
import type { OnfidoInitData } from '@/core/schemas/identityVerification';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { delay } from '@/core/util/time';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { flowsSlice, selectOpenFlow } from '@/features/flows/flowsSlice';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep, useIsFlowHeldUp } from '@/features/flows/flowSteps';
import { removeAllButLastStepFromGraphPathAfterNextPush, removeStepsFromGraphPathAfterNextPush } from '@/features/flows/trimGraphPath';
import type { IdentityCheck } from '@/platform/identityCheck';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { getInstructionsForDocument, getInstructionsImageForDocument, getTitleTextForDocument } from '../documents/documentInstructions';
import { IdentityCheckPicture } from '../IdentityCheckContent';
import { useGetAutofillData, useInitializeFourthlineIdvCheck, useInitializeOnfidoCheck } from '../identityCheckEndpoints';
import { getIdentityCheckApplicationId } from '../onfidoStartData';
import { createVerificationStep, logVerificationStep } from '../verification-flow/createVerificationStep';
import { readVerificationFacts } from '../verification-flow/verificationFacts';
import { type VerificationAnswers, type VerificationStepName, verificationSteps } from '../verification-flow/verificationSteps';
import { getLastStep } from '../verificationStart';
import { runCheck } from './runCheck';

const { popStep, setLastStep, updateCustomerActivationState } = flowsSlice.actions;
const { toStepId } = verificationSteps;

/** The check comes over it at once. */
function CheckPage({ route }: Pick<FlowStepScreenProps, 'route'>) {
  const { name } = route;
  const goOn = () => completeFlowStep(name);
  // Showing the page is enough to complete the step. The next button is therefore offered only
  // while the flow is held up, as a way to set it going again.
  useEffect(() => completeFlowStep(name), [name]);
  return (
    <FlowStepContent route={route} centerContentWhenNotScrollable onNextPress={useIsFlowHeldUp() ? goOn : undefined}>
      <IdentityCheckPicture />
    </FlowStepContent>
  );
}

/**
 * `prepareData` fills one field per entry, and the field decides the way on: `initData` runs the
 * check, `autofillDocumentsStatus` skips it, and `activationState` marks the customer as
 * ineligible.
 */
type OnfidoInput = {
  /** Nothing where the check can't run, or has. */
  initData?: OnfidoInitData;
  autofillDocumentsStatus?: string;
  /** Where the provider can't check the customer. */
  activationState?: CustomerActivationState;
};
type OnfidoOutput = NonNullable<VerificationAnswers['onfido']>;

/**
 * True only for a list with 'passport' as its single entry. A missing list, an empty one or one
 * with a second document type gives false.
 */
const getIsPassportOnly = ({ initData }: OnfidoInput): boolean =>
  initData?.documentTypes?.length === 1 && initData.documentTypes[0] === 'passport';

const PASSPORT = 'INTERNATIONAL_PASSPORT';

function OnfidoStepScreenContent({ route }: FlowStepScreenProps<OnfidoInput>) {
  const translate = useTranslate();
  // Passport-only customers start with the instructions, and their press swaps in `CheckPage`,
  // which completes the step once mounted. Everyone else gets `CheckPage` at once.
  const [isInstructed, setInstructed] = useState(!getIsPassportOnly(route.params));
  if (isInstructed) return <CheckPage route={route} />;
  return (
    <FlowStepContent
      route={route}
      centerContentWhenNotScrollable
      nextButtonCustomText={translate('UIControls.continue')}
      onNextPress={() => setInstructed(true)}
    >
      <PresentationView
        ImageComponent={getInstructionsImageForDocument(PASSPORT)}
        subtitle={getInstructionsForDocument(translate, { documentSubType: PASSPORT })}
      />
    </FlowStepContent>
  );
}

/**
 * Logs nothing when no flow is open. The step number is the length of the path at that moment, and
 * `extra` comes last, so it wins over a field of the same name.
 */
const logOnfido = (event: string, extra?: EventProperties) => {
  const state = getReduxState(selectOpenFlow);
  if (!state) return;
  const { sourceUI, sessionId, graphPath } = state;
  AmplitudeLogger.logEvent(`${toStepId('onfido')}-${event}`, {
    flowStepId: 'onfido',
    sourceUI,
    flowSessionId: sessionId,
    flowStepNumber: graphPath.length,
    ...extra,
  });
};

/** Checks by what they started from: nobody does one again because the next step couldn't be shown. */
const finished = new WeakSet<OnfidoInitData>();

const onfidoStep = createVerificationStep('onfido', {
  screenHeaderTitle: ({ input }) => (getIsPassportOnly(input as OnfidoInput) ? getTitleTextForDocument(PASSPORT) : ''),
  screenComponent: OnfidoStepScreenContent,
  // Ends in one of three ways: it returns a step to enter, returns nothing after handling an error
  // itself, or throws for the caller to deal with.
  async prepareData(state) {
    const enter = (input: OnfidoInput) => ({ step: toStepId('onfido'), input, state: {} });
    const { destinationCustomerId } = readVerificationFacts(state).activationState.documents;
    const result = await useInitializeOnfidoCheck.execute({
      query: { destinationCustomerId: destinationCustomerId ?? undefined },
      body: { applicationId: getIdentityCheckApplicationId() },
    });
    if (result.ok) return enter({ initData: result.data });
    const { error } = result;
    logOnfido('error', { error: String(error.type) });
    if (error.type === 'SelfieCheckInitialization') {
      // It first has to learn of it itself.
      await delay(500);
      // The error alone doesn't settle the matter. Only if the new activation state no longer has
      // a selfie is the step entered with that state; otherwise the first error is thrown below.
      const fresh = await useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
      if (!fresh.ok) return void fresh.error.handle();
      if (!fresh.data.documents.selfie) return enter({ activationState: fresh.data });
    }
    if (error.type === 'AutofillInProgressException') {
      // A running autofill isn't treated as a failure: the step is entered with its status and
      // without `initData`, so no check is run.
      const autofill = await useGetAutofillData.execute({}, { staleAfterMs: 0 });
      if (!autofill.ok) throw autofill.error;
      return enter({ autofillDocumentsStatus: autofill.data.status });
    }
    throw error;
  },
  // Without `initData` there is nothing to show or run, so the step may complete without the
  // customer.
  canCompleteWithoutUserInput: ({ input }) => !(input as OnfidoInput).initData,
  onWillAppear: () => logOnfido('shown'),
  *getOutputFromInputAndState({ input }: { input: OnfidoInput }) {
    const { initData, autofillDocumentsStatus, activationState } = input;
    const step = toStepId('onfido');
    // Fills in the usual answer and lets `own` override it. For start data without a workflow run,
    // `answer({ isCancelled: true })` gives `isCancelled` true, and `isUserIneligible` and
    // `isOnfidoStudioEnabled` false.
    const answer = (own: Partial<OnfidoOutput>) => ({
      step,
      output: {
        isCancelled: false,
        isUserIneligible: false,
        autofillEnabled: initData?.autofillEnabled ?? false,
        isOnfidoStudioEnabled: Boolean(initData?.workflowRunId),
        ...own,
      } satisfies OnfidoOutput,
    });
    if (activationState) {
      // The store gets the new activation state first, then the flow's last step is worked out
      // from that same state, so the two agree.
      yield* put(updateCustomerActivationState(activationState));
      yield* put(setLastStep(toStepId(getLastStep(activationState))));
      return answer({ isUserIneligible: true });
    }
    if (!initData) {
      // Spawned rather than called, so that the answer is returned without waiting for the
      // trimming, which is tied to the next push.
      yield* spawn(removeAllButLastStepFromGraphPathAfterNextPush());
      return answer({ autofillDocumentsStatus, autofillEnabled: true });
    }
    // Of an earlier check.
    if (!finished.has(initData)) useGetAutofillData.reset({});
    // Start data that already led to a finished check counts as 'done' without running again. The
    // set goes by object, so newly fetched start data does run.
    const outcome = finished.has(initData) ? 'done' : yield* call(runCheck, { provider: 'ONFIDO', startData: initData } as IdentityCheck);
    if (outcome === 'done') {
      // Has to come before `add`, or the success would never be logged. Coming through here again
      // with the same start data logs nothing.
      if (!finished.has(initData)) logOnfido('success');
      finished.add(initData);
      yield* spawn(removeStepsFromGraphPathAfterNextPush([toStepId('id-upload'), step]));
      return answer({});
    }
    // Leaving the check still gives an answer: this step becomes the flow's last one and the
    // output says that it was cancelled.
    if (outcome === 'left') {
      logOnfido('cancelled');
      yield* put(setLastStep(step));
      return answer({ isCancelled: true });
    }
    // Left over are 'camera-refused' and 'failed'. `runCheck` has already told the customer, so
    // the step is only logged, taken off the path and left without an output.
    logOnfido('error', { error: outcome });
    yield* put(popStep());
    return undefined;
  },
  onDidCompleteLogging(state) {
    const { answers, activationState } = readVerificationFacts(state);
    const { isCancelled, autofillDocumentsStatus, autofillEnabled } = answers.onfido ?? {};
    const isFeedback = Boolean(activationState.documents.selfie?.feedback);
    logVerificationStep('onfido', state, { isFeedback, isCancelled, autofillDocumentsStatus, autofillEnabled });
  },
});

/**
 * Holds the inputs whose validation code has been used for a check.
 */
const tried = new WeakSet<object>();

const fourthlineStep = createVerificationStep('fourthline', {
  screenComponent: CheckPage,
  async prepareData() {
    const result = await useInitializeFourthlineIdvCheck.execute({});
    if (!result.ok) throw result.error;
    return { step: toStepId('fourthline'), input: result.data, state: {} };
  },
  // The first attempt uses the code from `prepareData`. Later attempts find the same input in
  // `tried` and fetch another code each time, as the input itself doesn't change.
  *getOutputFromInputAndState({ input }: { input: { validationCode: string } }) {
    // Each code is for one check.
    const fresh = tried.has(input) ? yield* call(useInitializeFourthlineIdvCheck.execute, {}) : { ok: true as const, data: input };
    if (!fresh.ok) throw fresh.error;
    // Marked before the check runs, so that a check that breaks off uses up its code as well.
    tried.add(input);
    const outcome = yield* call(runCheck, { provider: 'FOURTHLINE', ...fresh.data } as IdentityCheck);
    // Only leaving takes the step off the path. After 'camera-refused' or 'failed' it stays, and
    // completing it again starts another attempt.
    if (outcome === 'left') yield* put(popStep());
    // Behind a transfer it is the only step: a check that broke off is tried again from here.
    if (outcome !== 'done') return undefined;
    yield* spawn(removeAllButLastStepFromGraphPathAfterNextPush());
    return { step: toStepId('fourthline') };
  },
  onWillAppear: (state) => logVerificationStep('fourthline', state),
});

export const checkSteps = { onfido: onfidoStep, fourthline: fourthlineStep } satisfies Partial<
  Record<VerificationStepName, FlowStepBehaviour>
>;
