/*
 * Defines the flow steps in which a customer picks a document type, supplies its pages and has
 * them sent, for identity and for proof of address. Identity takes a step for the type and one for
 * each side, and id-submit gathers their answers; proof of address collects its pages in modals
 * from within the type step. Both submit steps upload in prepareData through send, so the upload
 * is over before the step appears. Answers travel as step state, which readVerificationFacts hands
 * to later steps.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { AppsFlyer } from '@/core/analytics/appsFlyer';
import { logFirebaseEvent, logGtmEvent } from '@/core/analytics/firebase';
import { MobileLogger } from '@/core/analytics/mobileLogger';
import { dispatch } from '@/core/centralStore/centralStore';
import { call, spawn } from '@/core/centralStore/effects';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import {
  type CustomerDocumentConfig,
  getIsDocumentExpiringSoonOrExpired,
  getIsDocumentRequiredOrWithFeedback,
} from '@/core/schemas/activationState';
import { CoreView } from '@/core/ui/CoreView';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import type { FlowStepId } from '@/features/flows/flowDefinitions';
import { useFlowNextButton } from '@/features/flows/FlowNextButton';
import { type FlowPresentationStepInput, FlowPresentationStepScreenContent } from '@/features/flows/FlowPresentationStepScreenContent';
import { assertIsFlow, setStepStateCreator } from '@/features/flows/flowsSlice';
import type { OpenFlowState } from '@/features/flows/flowState';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { removeAllButLastStepFromGraphPathAfterNextPush } from '@/features/flows/trimGraphPath';
import { useStepState } from '@/features/flows/useStepState';
import { getCustomerEmail, getCustomerUuid } from '@/store/customer/customer';
import type { DocumentFile } from '../documentFiles';
import { getAreDocumentsSent, uploadRegistrationDocuments, useGetActivationDocumentsConfigurations } from '../registrationDocuments';
import { selectDocumentScreen } from '../selectDocumentScreen';
import { answerStep } from '../verification-flow/answerStep';
import { createVerificationStep, logVerificationStep } from '../verification-flow/createVerificationStep';
import { readVerificationFacts } from '../verification-flow/verificationFacts';
import { type VerificationAnswers, type VerificationStepName, verificationSteps } from '../verification-flow/verificationSteps';
import { DocumentSelector } from './DocumentSelector';
import { setIsAddressExpiring } from './expiringAddress';

const owner = 'identity-verification';

/** What its screen put into its state is its answer. */
const createForm = (name: VerificationStepName, own: Partial<FlowStepBehaviour>) =>
  createVerificationStep(name, {
    // The whole state becomes the output, so whatever a screen stores there reaches the later
    // steps.
    getOutputFromInputAndState: ({ state }: { state: object }) => ({ step: verificationSteps.toStepId(name), output: state }),
    ...own,
  });

type TypesInput = { configs: readonly CustomerDocumentConfig[] };
/**
 * Both are missing until something is chosen; files is filled only by choosePages, as the identity
 * pages have steps of their own.
 */
type TypesAnswer = { documentTypeConfig?: CustomerDocumentConfig; files?: readonly DocumentFile[] };

/**
 * The two lists differ only in the type they ask for and in choose, which also gets the step's
 * last answer so that it can pick up earlier pages.
 */
const createTypeSelect = (
  name: 'id-type-select' | 'poa-type-select',
  type: 'ID' | 'PROOF_OF_ADDRESS',
  choose: (step: FlowStepId, config: CustomerDocumentConfig, lastAnswer: TypesAnswer) => unknown,
) =>
  createForm(name, {
    async prepareData() {
      const configs = await useGetActivationDocumentsConfigurations.execute({ query: { type } });
      if (!configs.ok) throw configs.error;
      // UNKNOWN can't be offered as a choice. If nothing else is left the step fails here instead
      // of showing an empty list.
      const known = configs.data.filter((config) => config.name !== 'UNKNOWN');
      if (known.length === 0) throw new Error(`There is no document to choose: ${type}`);
      return { step: verificationSteps.toStepId(name), input: { configs: known } satisfies TypesInput, state: {} };
    },
    screenComponent: function TypeSelectScreenContent({ route }: FlowStepScreenProps<TypesInput>) {
      const t = useTranslate();
      const [answer] = useStepState<TypesAnswer>(route.name);
      // While the flow moves on, every row is disabled, but only the row of the chosen document
      // shows that it is loading.
      const { loading } = useFlowNextButton({});
      return (
        <FlowStepContent route={route} headerContent={<FlowContentTitle title={t('identity-verification.document-type-select')} />}>
          <CoreView marginHorizontal={-DefaultScrollViewPadding}>
            {route.params.configs.map((config, index) => (
              <ListItem.RightArrow
                key={config.id}
                title={t(`identity-verification.${config.name}`)}
                topSeparator={index > 0}
                testID={config.name.toLowerCase()}
                loading={loading && config.id === answer.documentTypeConfig?.id}
                disabled={loading}
                onPress={() => choose(route.name, config, answer)}
              />
            ))}
          </CoreView>
        </FlowStepContent>
      );
    },
  });

/** What couldn't be sent is shown again: nobody photographs it twice. */
async function choosePages(step: FlowStepId, documentTypeConfig: CustomerDocumentConfig, last: TypesAnswer): Promise<void> {
  // The step after it couldn't be shown.
  if (last.files && getAreDocumentsSent(last.files)) return completeFlowStep(step);
  // Pages gather here and reach the step's state only once the set is complete.
  const files: DocumentFile[] = [];
  // Earlier pages are offered only for the same document type; those of another type would not
  // fit.
  const known = last.documentTypeConfig?.id === documentTypeConfig.id ? last.files : undefined;
  // Clears the files in the step's state, so a retry that is then abandoned doesn't bring the
  // rejected pages back. The local known still serves the sides that follow in this run.
  const forget = () => void dispatch(setStepStateCreator<TypesAnswer>(step)({ files: undefined }));
  // A document with one side takes a single pass with no side named; one with a back takes FRONT,
  // then BACK.
  for (const side of documentTypeConfig.backSideRequired ? (['FRONT', 'BACK'] as const) : [undefined]) {
    // Serves twice: as the index of the earlier page to offer, 0 for the front and 1 for the back,
    // and as the count that shows whether the modal added a file.
    const before = files.length;
    const onDone = (file: DocumentFile) => void files.push(file);
    const params = { config: documentTypeConfig, owner, side, file: known?.[before], onDone, onRetry: forget } as const;
    await selectDocumentScreen.openAndWait(params, { strategy: 'modal' });
    // The modal was closed without a file. Nothing is answered, so the customer stays on the list
    // of types.
    if (files.length === before) return;
  }
  // Reached only with a file for each side, in the order front, back.
  answerStep<NonNullable<VerificationAnswers['poa-type-select']>>(step, { documentTypeConfig, files });
}

const createSideSelect = (name: 'id-front-select' | 'id-back-select', side: 'FRONT' | 'BACK') =>
  createForm(name, {
    prepareData(state) {
      // The chosen configuration is the whole input of the screen, which takes the accepted format
      // and the need for a back from it.
      const input = readVerificationFacts(state).answers['id-type-select']?.documentTypeConfig;
      return { step: verificationSteps.toStepId(name), input, state: {} };
    },
    // A side is named only if the document has a back; a document with one side is asked for
    // without mention of a front.
    screenComponent: function SideSelectScreenContent({ route }: FlowStepScreenProps<CustomerDocumentConfig>) {
      return (
        <DocumentSelector
          owner={owner}
          format={route.params.format}
          specificSideRequired={route.params.backSideRequired ? side : undefined}
          isLoading={useFlowNextButton({}).loading}
          onDone={(file) => answerStep(route.name, { file })}
        />
      );
    },
  });

/** Sends while it is prepared, once; nothing leads back to what was sent. */
function* send(state: OpenFlowState, type: 'ID' | 'POA', config: CustomerDocumentConfig, files: readonly DocumentFile[]) {
  // Narrows the state to this flow, which is what gives customFlowData its activation state.
  assertIsFlow(state, 'identity-verification');
  const { activationState } = state.customFlowData;
  if (!activationState) throw new Error('The identity verification has no activation state');
  const isSent = yield* call(uploadRegistrationDocuments, { type, config, files, activationState });
  // Spawned, not called: the trimming belongs to the push that follows once prepareData has
  // returned, so waiting for it here would hold up that very push.
  if (isSent) yield* spawn(removeAllButLastStepFromGraphPathAfterNextPush());
  // Doubles as the sign of success. It is the activation state from before the upload, not one
  // fetched after it.
  return isSent ? activationState : undefined;
}

export const documentSteps = {
  'id-type-select': createTypeSelect('id-type-select', 'ID', (step, documentTypeConfig) => answerStep(step, { documentTypeConfig })),
  'id-front-select': createSideSelect('id-front-select', 'FRONT'),
  'id-back-select': createSideSelect('id-back-select', 'BACK'),
  'id-submit': createVerificationStep('id-submit', {
    screenComponent: ({ route }: FlowStepScreenProps<FlowPresentationStepInput>) => <FlowPresentationStepScreenContent route={route} />,
    *prepareData(state) {
      const { answers } = readVerificationFacts(state);
      const config = answers['id-type-select']?.documentTypeConfig;
      const front = answers['id-front-select']?.file;
      // A back left over from an earlier choice is ignored when the document finally chosen has
      // only one side.
      const back = config?.backSideRequired ? answers['id-back-select']?.file : undefined;
      if (!config || !front) throw new Error('There is no document to send');
      const activationState = yield* send(state, 'ID', config, back ? [front, back] : [front]);
      // Without a successful upload there is no step to show.
      if (!activationState) return undefined;
      const { poa } = activationState.documents;
      // Decides only the button: if a proof of address is still wanted the usual text stays, since
      // the flow goes on; otherwise it says that the customer is done.
      const isPoaNext = getIsDocumentRequiredOrWithFeedback(poa) || getIsDocumentExpiringSoonOrExpired(poa);
      const input = {
        ImageComponent: PositiveImage,
        title: translate('UIControls.thankYou.exclamationMark'),
        subtitle: translate('identity-verification.update.document-upload-success'),
        hasNextButton: true,
        customButtonText: isPoaNext ? undefined : translate('UIControls.done'),
      };
      return { step: verificationSteps.toStepId('id-submit'), input, state: {} };
    },
    // Thanks only who has an account already: the others have more to do.
    canCompleteWithoutUserInput(_entry, state) {
      const { status, documents } = readVerificationFacts(state).activationState;
      // An ACTIVE customer without a destinationCustomerId gets false and sees the thanks; an
      // ACTIVE one with it, or one of any other status, passes straight through.
      return status !== 'ACTIVE' || documents.destinationCustomerId != null;
    },
    onWillAppear(state) {
      const { activationState, answers } = readVerificationFacts(state);
      const documentSubType = answers['id-type-select']?.documentTypeConfig.name;
      // Without a chosen document there is nothing to report, so none of the events below is sent.
      if (!documentSubType) return;
      logVerificationStep('id-submit', state, { isIdExpiring: activationState.documents.id?.expiryDate != null, documentSubType });
      AmplitudeLogger.logEvent('documents-uploaded', { documentSubType, documentType: 'ID' });
      MobileLogger.logConversion('documents-uploaded');
      logFirebaseEvent('documents_uploaded');
      AppsFlyer.logEvent('documents_uploaded');
      const customerEmail = getCustomerEmail();
      // This event carries the email address, so it is left out for a customer who has none on
      // record.
      if (customerEmail) logGtmEvent('documents_uploaded', { customerEmail, user_id: getCustomerUuid() });
    },
  }),
  'poa-type-select': createTypeSelect('poa-type-select', 'PROOF_OF_ADDRESS', choosePages),
  'poa-submit': createVerificationStep('poa-submit', {
    *prepareData(state) {
      const answer = readVerificationFacts(state).answers['poa-type-select'];
      if (!answer) throw new Error('There is no document to send');
      // Asks about the proof being replaced, hence the state with which the step was prepared.
      const isExpiring = getIsDocumentExpiringSoonOrExpired(readVerificationFacts(state).activationState.documents.poa);
      const isSent = yield* send(state, 'POA', answer.documentTypeConfig, answer.files);
      const uuid = getCustomerUuid();
      // Remembered only after a successful upload and only if the old proof was running out; a
      // first proof of address leaves no mark.
      if (isSent && uuid && isExpiring) setIsAddressExpiring(uuid, true);
      return isSent ? { step: verificationSteps.toStepId('poa-submit'), input: {}, state: {} } : undefined;
    },
    // The upload is the whole purpose of this step, so it never waits for the customer and needs
    // no input for a screen.
    canCompleteWithoutUserInput: () => true,
  }),
} satisfies Partial<Record<VerificationStepName, FlowStepBehaviour>>;
