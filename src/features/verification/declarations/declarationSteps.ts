import { call, spawn } from '@/core/centralStore/effects';
import { translate } from '@/core/l10n/translate';
import { getIsDocumentWithFeedback } from '@/core/schemas/activationState';
import { showToast } from '@/core/ui/components/showToast';
import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { removeAllButLastStepFromGraphPathAfterNextPush } from '@/features/flows/trimGraphPath';
import { getDocumentFeedback } from '../documents/documentFeedback';
import { sendForActivation } from '../documents/sendOnce';
import { useGetDvsConfig, useSubmitDvsConfig } from '../dvsCheck';
import { createVerificationStep, logVerificationStep } from '../verification-flow/createVerificationStep';
import { readVerificationFacts } from '../verification-flow/verificationFacts';
import { type VerificationStepName, verificationSteps } from '../verification-flow/verificationSteps';
import { type W8Form, useGetW8Form, useSignW8Form } from '../w8Form';
import { type DvsState, type DvsStepInput, DvsCheckStepScreenContent } from './DvsCheckStepScreenContent';
import { pickDvsData } from './dvsFields';
import { type W8Answer, type W8StepInput, SignW8StepScreenContent } from './SignW8StepScreenContent';

const dvsStep = verificationSteps.toStepId('dvs-check');
const w8Step = verificationSteps.toStepId('sign-w8');

/** Where the flow ends with a form, nothing else says that it is sent. */
const tellAtEnd =
  (getText: () => string): FlowStepBehaviour['onDidComplete'] =>
  ({ lastStep, graphPath }) => {
    if (graphPath.at(-1)?.step === lastStep) showToast(getText());
  };

/** Forms that are sent as soon as they are filled in. */
export const declarationSteps = {
  'dvs-check': createVerificationStep('dvs-check', {
    screenComponent: DvsCheckStepScreenContent,
    async prepareData(state) {
      const { dvs } = readVerificationFacts(state).activationState.documents;
      const config = await useGetDvsConfig.execute({}, { staleAfterMs: 0 });
      if (!config.ok) throw config.error;
      const input: DvsStepInput = { ...config.data, isRefused: getIsDocumentWithFeedback(dvs) };
      const { allowedDocumentTypes, documentData } = input;
      // What was allowed before may no longer be.
      const isKnown = documentData && allowedDocumentTypes.includes(documentData.type);
      const data = isKnown ? documentData : { type: allowedDocumentTypes[0] ?? 'passport' };
      return { step: dvsStep, input, state: { data } satisfies DvsState };
    },
    *getOutputFromInputAndState({ state: { data, hasConsented = false } }: { state: DvsState }) {
      const body = { consent: hasConsented, data: pickDvsData(data) };
      yield* call(sendForActivation, 'dvs', () => useSubmitDvsConfig.execute({ body }));
      yield* spawn(removeAllButLastStepFromGraphPathAfterNextPush());
      return { step: dvsStep };
    },
    onDidComplete: tellAtEnd(() => translate('identity-verification.update.document-upload-success')),
    onWillAppear: (state) => logVerificationStep('dvs-check', state),
  }),
  'sign-w8': createVerificationStep('sign-w8', {
    screenComponent: SignW8StepScreenContent,
    async prepareData(state) {
      const { w8 } = readVerificationFacts(state).activationState.documents;
      const form = await useGetW8Form.execute({}, { staleAfterMs: 0 });
      if (!form.ok) throw form.error;
      const input: W8StepInput = { ...form.data, feedback: getDocumentFeedback(translate, 'w8', w8) };
      return { step: w8Step, input, state: {} };
    },
    *getOutputFromInputAndState({ input, state }: { input: W8Form; state: W8Answer }) {
      const { formType, countryCode, formQuestionAnswers } = input;
      const body = { formType, countryCode, formQuestionAnswers, countryOfResidence: state.countryOfResidence };
      yield* call(sendForActivation, 'w8', () => useSignW8Form.execute({ body }));
      yield* spawn(removeAllButLastStepFromGraphPathAfterNextPush());
      return { step: w8Step };
    },
    onDidComplete: tellAtEnd(() => translate('identity-verification.sign-w8.signed')),
    onWillAppear: (state) => logVerificationStep('sign-w8', state),
  }),
} satisfies Partial<Record<VerificationStepName, FlowStepBehaviour>>;
