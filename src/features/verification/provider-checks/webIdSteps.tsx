/*
 * Provides two verification steps: one starts a check on a provider's web pages, the other asks
 * for a different phone number. The first page stores its answer as the step's state and completes
 * the step, and the generator then returns that state as the output. The phone number step has no
 * output: it logs itself and is popped, which leads back to the check that turned the number down.
 */
import { dispatch } from '@/core/centralStore/centralStore';
import { put, select, spawn } from '@/core/centralStore/effects';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { IdVerificationVerifiedFalseImage } from '@/core/ui/images/identityImages';
import { useGetSettingsPersonalDetailsEndpoint } from '@/features/customer-details/settingsDetails';
import { UpdatePhoneNumberScreenContent } from '@/features/customer-details/UpdatePhoneNumberScreenContent';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { flowsSlice, selectOpenFlow, setStepStateCreator } from '@/features/flows/flowsSlice';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { removeAllButLastStepFromGraphPathAfterNextPush } from '@/features/flows/trimGraphPath';
import { createVerificationStep, logVerificationStep } from '../verification-flow/createVerificationStep';
import { type VerificationAnswers, type VerificationStepName, verificationSteps } from '../verification-flow/verificationSteps';
import { useWebId } from './webIdCheck';

type Answer = NonNullable<VerificationAnswers['webid']>;
const step = verificationSteps.toStepId('webid');

function WebIdStepScreenContent({ route }: FlowStepScreenProps) {
  const translate = useTranslate();
  // The order matters: the output is built from the step's state, so the answer has to be stored
  // before the step completes.
  const complete = (answer: Answer) => {
    dispatch(setStepStateCreator<Answer>(step)(answer));
    completeFlowStep(step);
  };
  // Coming back from the browser says only that the customer has returned, not how the check went,
  // since nothing else is read from the link. Errors other than a refused phone number are handled
  // in `useWebId` and leave this page open.
  const start = useWebId({
    onCallback: () => complete({ hasInvalidPhoneNumber: false }),
    onInvalidPhoneNumber: () => complete({ hasInvalidPhoneNumber: true }),
  });
  return (
    <FlowStepContent
      route={route}
      centerContentWhenNotScrollable
      nextButtonCustomText={translate('account-progress.step.VERIFY_IDENTITY.title')}
      onNextPress={start}
    >
      <CoreView alignItems="center" gap={20} padding={20}>
        <IdVerificationVerifiedFalseImage />
        <CoreText.Heading role="heading" textAlign="center" lineHeight="compact">
          {translate('IDUpload.navTitle')}
        </CoreText.Heading>
        <CoreText.ContentLight textAlign="center">{translate('identity-verification.web-id.description')}</CoreText.ContentLight>
        <CoreText.ContentLight textAlign="center">{translate('identity-verification.web-id.note')}</CoreText.ContentLight>
      </CoreView>
    </FlowStepContent>
  );
}

function UpdatePhoneNumberStepScreenContent({ route }: FlowStepScreenProps) {
  const reason = useTranslate()('identity-verification.web-id.phone-number');
  // Closing the page completes the step, and the step's generator then takes it off the path.
  return <UpdatePhoneNumberScreenContent reason={reason} onClose={() => completeFlowStep(route.name)} />;
}

export const webIdSteps = {
  webid: createVerificationStep('webid', {
    screenComponent: WebIdStepScreenContent,
    *getOutputFromInputAndState({ state }: { state: Answer }) {
      // The path is trimmed only when the number was accepted. With `hasInvalidPhoneNumber` true
      // the earlier steps stay, so the check is still there to go back to.
      if (!state.hasInvalidPhoneNumber) yield* spawn(removeAllButLastStepFromGraphPathAfterNextPush());
      return { step, output: state };
    },
    onWillAppear: (state) => logVerificationStep('webid', state, {}, 'identity-verification-step-web-id-shown'),
    onDidCompleteLogging: (state) => logVerificationStep('webid', state),
  }),
  'update-phone-number': createVerificationStep('update-phone-number', {
    screenComponent: UpdatePhoneNumberStepScreenContent,
    async prepareData() {
      // Loads the personal details before the page opens. The result isn't read here, and the
      // step's input stays empty.
      await useGetSettingsPersonalDetailsEndpoint.execute({});
      return { step: verificationSteps.toStepId('update-phone-number'), input: {}, state: {} };
    },
    *getOutputFromInputAndState() {
      // Read and logged before the pop, while this step is still on the path of the open flow.
      // Without an open flow nothing is logged.
      const state = yield* select(selectOpenFlow);
      if (state) logVerificationStep('update-phone-number', state);
      // The check that wanted another number begins again.
      yield* put(flowsSlice.actions.popStep());
      return undefined;
    },
  }),
} satisfies Partial<Record<VerificationStepName, FlowStepBehaviour>>;
