import { useRef } from 'react';
import { getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import { call, put, spawn, underLoader } from '@/core/centralStore/effects';
import { prepareFlowStepLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { translate, translateIfComplete } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { Shakeable, type ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { AdaptiveDateSelector } from '@/core/ui/components/AdaptiveDateSelector';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Icon } from '@/core/ui/Icon';
import { LogobadgeTypeWarningImage } from '@/core/ui/images/badgeImages';
import { TempFormInput } from '@/core/ui/inputs/TempFormInput';
import { ListItem } from '@/core/ui/ListItem';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { addYears, getToday, readCalendarDate } from '@/core/util/calendarDate';
import { useValueDidUpdate } from '@/core/util/hooks';
import { readNumber } from '@/core/util/readNumber';
import { ok } from '@/core/util/result';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { flowsSlice, selectOpenFlow } from '@/features/flows/flowsSlice';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted } from '@/features/flows/flowSteps';
import { removeAllButLastStepFromGraphPathAfterNextPush } from '@/features/flows/trimGraphPath';
import { useStepState } from '@/features/flows/useStepState';
import { useCustomerDealer } from '@/store/customer/customer';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { type DocumentFile, prepareDocumentsForUpload } from '../documentFiles';
import { DocumentSelector } from '../documents/DocumentSelector';
import { sendOnce } from '../documents/sendOnce';
import {
  type SourceOfWealthDocument,
  type SourceOfWealthQuestion,
  type SourceOfWealthSection,
  getIsSectionValid,
  useGetSOWQuestions,
  useGetSOWSections,
  useReuploadSOWDocument,
  useSubmitSOWAnswers,
  useUploadSOWDocument,
} from '../sourceOfWealth';
import { answerStep } from '../verification-flow/answerStep';
import { createVerificationStep, logVerificationStep } from '../verification-flow/createVerificationStep';
import { getVerificationAnswers } from '../verification-flow/verificationFacts';
import { type VerificationAnswers, type VerificationStepName, verificationSteps } from '../verification-flow/verificationSteps';
import { getDealer, getIsSourceOfWealthSubmitted, maybeSubmitSourceOfWealth, submitSourceOfWealth } from './submitSourceOfWealth';

const { toStepId } = verificationSteps;

type QuestionsInput = { questions: readonly SourceOfWealthQuestion[] };
/** Answers as texts, by question. */
type QuestionsState = Record<string, string | undefined>;

const getAnswers = ({ questions }: QuestionsInput, state: QuestionsState) =>
  questions.map(({ id }) => ({ id, value: state[id]?.trim() ?? '' }));

function Question({
  question: { id, type },
  value,
  onChange,
}: {
  question: SourceOfWealthQuestion;
  value?: string;
  onChange: (value?: string) => void;
}) {
  const label = useTranslate()([`sow.question.${id}`, 'sow.question.OTHER_TYPE']) ?? '';
  const field = { label, testID: id };
  if (type === 'DATE') {
    const today = getToday();
    return (
      <AdaptiveDateSelector
        {...field}
        minimumDate={addYears(today, -100)}
        maximumDate={today}
        value={readCalendarDate(value)}
        onChange={onChange}
      />
    );
  }
  if (type === 'NUMBER') {
    const amount = value ? readNumber(value) : undefined;
    return (
      <TempFormInput
        {...field}
        inputType="amount"
        value={amount}
        onChange={(next) => onChange(next === undefined ? undefined : String(next))}
      />
    );
  }
  return <TempFormInput {...field} inputType="string" value={value ?? ''} maxLength={200} onChange={onChange} />;
}

function QuestionsStepScreenContent({ route }: FlowStepScreenProps<QuestionsInput>) {
  const t = useTranslate();
  const [state, change] = useStepState<QuestionsState>(route.name);
  return (
    <FlowStepContent
      route={route}
      headerContent={<FlowContentTitle title={t('sow.questions.title')} description={t('sow.questions.description')} />}
      isNextEnabled={getAnswers(route.params, state).every(({ value }) => value !== '')}
      onNextPress={useFlowStepCompleted(route.name)}
    >
      <CoreView gap={12}>
        {route.params.questions.map((question) => (
          <Question
            key={question.id}
            question={question}
            value={state[question.id]}
            onChange={(value) => change({ [question.id]: value })}
          />
        ))}
      </CoreView>
    </FlowStepContent>
  );
}

function DocumentStatus({ status }: Pick<SourceOfWealthDocument, 'status'>) {
  if (status === 'FEEDBACK') return <LogobadgeTypeWarningImage />;
  if (status === 'NONE') return <Icon name="doc" size={24} containerSize={32} color="icon" />;
  if (status === 'UNKNOWN') return null;
  return <Icon name="check-size-default-with-bg" size={24} containerSize={32} color={status === 'VERIFIED' ? 'positive' : 'brand'} />;
}
const statusIcons = {
  NONE: () => <DocumentStatus status="NONE" />,
  PROVIDED: () => <DocumentStatus status="PROVIDED" />,
  FEEDBACK: () => <DocumentStatus status="FEEDBACK" />,
  VERIFIED: () => <DocumentStatus status="VERIFIED" />,
  UNKNOWN: undefined,
};

type SectionProps = {
  section: SourceOfWealthSection;
  onChoose: (document: SourceOfWealthDocument) => void;
  registerRow: (type: string) => (handle: ShakeableHandle | null) => void;
};

function Section({ section: { sectionType, documents, requiredDocumentsCount }, onChoose, registerRow }: SectionProps) {
  const t = useTranslate();
  const { warning } = useColors();
  return (
    <CoreView marginHorizontal={-DefaultScrollViewPadding}>
      <GroupHeader
        title={t([`sow.documents.subtitle.${sectionType}`, 'sow.documents.subtitle'])}
        description={t('sow.documents.count', { count: requiredDocumentsCount })}
        multilineTitle
      />
      {documents.map((document, index) => {
        const { type, status, feedbackKey, feedbackContext } = document;
        const isVerified = status === 'VERIFIED';
        const Item = isVerified ? ListItem.Master : ListItem.RightArrow;
        return (
          <Shakeable key={type} ref={registerRow(`${sectionType} ${type}`)}>
            <Item
              testID={type.toLowerCase()}
              title={t([`identity-verification.${type}`, 'identity-verification.OTHER'])}
              description={
                feedbackKey &&
                translateIfComplete([`sow.warning.description.${feedbackKey}`, 'sow.warning.description'], feedbackContext ?? {})
              }
              descriptionColor={warning}
              LeftColumnContentComponent={statusIcons[status]}
              topSeparator={index === 0}
              bottomSeparator
              onPress={isVerified ? undefined : () => onChoose(document)}
            />
          </Shakeable>
        );
      })}
    </CoreView>
  );
}

type TypeSelectState = NonNullable<VerificationAnswers['source-of-wealth-document-type-select']>;
/** Taken as a page, whatever it is. */
type SourceOfWealthConfig = NonNullable<TypeSelectState['documentTypeConfig']> & { status?: SourceOfWealthDocument['status'] };

function IdentityVerificationFlowSourceOfWealthDocumentTypeSelectStepScreenContent({ route }: FlowStepScreenProps) {
  const t = useTranslate();
  const dealer = useCustomerDealer();
  const { data, error, refresh } = useGetSOWSections(dealer ? { query: { dealer } } : null);
  const status = useGetCustomerActivationState({}).data?.documents.sow?.status;
  // The service may want other documents now.
  useValueDidUpdate(status, () => void refresh());
  const rows = useRef(new Map<string, ShakeableHandle>()).current;
  const registerRow = (id: string) => (handle: ShakeableHandle | null) => {
    if (handle) rows.set(id, handle);
    else rows.delete(id);
  };
  const incomplete = data?.sections.filter((section) => !getIsSectionValid(section)) ?? [];
  const submit = () => {
    if (!data) return;
    incomplete
      .flatMap(({ sectionType, documents }) =>
        documents.filter(({ status }) => status === 'NONE' || status === 'FEEDBACK').map(({ type }) => rows.get(`${sectionType} ${type}`)),
      )
      .forEach((row, index) => row?.shake(index === 0 ? 'documents' : undefined));
    if (incomplete.length === 0) answerStep<TypeSelectState>(route.name, { documentTypeConfig: undefined });
  };
  const choose = ({ type, status }: SourceOfWealthDocument) => {
    const documentTypeConfig: SourceOfWealthConfig = { id: -1, name: type, format: 'a4', backSideRequired: false, status };
    answerStep<TypeSelectState>(route.name, { documentTypeConfig });
  };
  return (
    <FlowStepContent
      route={route}
      headerContent={<FlowContentTitle title={t('sow.documents.title')} />}
      nextButtonCustomText={t('UIControls.submit')}
      isNextEnabled={data !== null && incomplete.length === 0}
      onNextPress={submit}
    >
      {!data && (error ? <Retry onRetry={refresh} /> : <Skeleton.Bone height={60} />)}
      <CoreView gap={20}>
        {data?.sections.map((section) => (
          <Section key={section.sectionType} section={section} onChoose={choose} registerRow={registerRow} />
        ))}
      </CoreView>
    </FlowStepContent>
  );
}

const owner = 'identity-verification';
const uploadStep = toStepId('source-of-wealth-document-upload');

/** Says whether the service has it; rejects with its refusal. */
async function upload({ name, status }: SourceOfWealthConfig, file: DocumentFile): Promise<boolean> {
  const prepared = await prepareDocumentsForUpload(owner, [file]);
  const document = prepared?.[0];
  if (!document) return false;
  const mutation = status === 'NONE' ? useUploadSOWDocument : useReuploadSOWDocument;
  const send = () => mutation.execute({ query: { sourceFileType: name }, multipartFormData: { file: document } });
  const result = await sendOnce(file.uri, send, async () => {
    const answer = await useGetSOWSections.execute({ query: { dealer: getDealer() } }, { staleAfterMs: 0 });
    if (!answer.ok) return answer;
    const now = answer.data.sections.flatMap(({ documents }) => documents).find(({ type }) => type === name)?.status;
    return ok(now === 'PROVIDED' && status !== 'PROVIDED');
  });
  if (!result.ok) throw result.error;
  void PrivateFiles.delete(file.uri).catch(() => {});
  return true;
}

export const proofSteps = {
  'source-of-wealth-questions': createVerificationStep('source-of-wealth-questions', {
    screenHeaderTitle: 'sow.title',
    screenComponent: QuestionsStepScreenContent as FlowStepBehaviour['screenComponent'],
    async prepareData() {
      const result = await useGetSOWQuestions.execute({ query: { dealer: getDealer() } }, { staleAfterMs: 0 });
      if (!result.ok) throw result.error;
      const { questions } = result.data;
      const state: QuestionsState = Object.fromEntries(questions.map(({ id, answer }) => [id, answer]));
      return { step: toStepId('source-of-wealth-questions'), input: { questions } satisfies QuestionsInput, state };
    },
    canCompleteWithoutUserInput: ({ input }) => (input as QuestionsInput).questions.length === 0,
    *getOutputFromInputAndState({ input, state }: { input: QuestionsInput; state: QuestionsState }) {
      const questionsAnswers = getAnswers(input, state);
      if (questionsAnswers.some(({ value }) => value === '')) return void showAlert(translate('sow.questions.missing'));
      return yield* underLoader(prepareFlowStepLoader, function* () {
        if (questionsAnswers.length > 0 && !getIsSourceOfWealthSubmitted()) {
          const result = yield* call(useSubmitSOWAnswers.execute, { body: { questionsAnswers } });
          if (!result.ok) throw result.error;
        }
        const isSOWSubmitted = yield* call(maybeSubmitSourceOfWealth);
        if (isSOWSubmitted) yield* spawn(removeAllButLastStepFromGraphPathAfterNextPush());
        return { step: toStepId('source-of-wealth-questions'), output: { isSOWSubmitted } };
      });
    },
    onDidCompleteLogging: (after) => logVerificationStep('source-of-wealth-questions', after),
  }),
  'source-of-wealth-document-type-select': createVerificationStep('source-of-wealth-document-type-select', {
    screenHeaderTitle: 'sow.title',
    screenComponent: IdentityVerificationFlowSourceOfWealthDocumentTypeSelectStepScreenContent,
    async prepareData() {
      // What the service wanted last time may be more by now.
      const sections = await useGetSOWSections.execute({ query: { dealer: getDealer() } }, { staleAfterMs: 0 });
      if (!sections.ok) throw sections.error;
      return { step: toStepId('source-of-wealth-document-type-select'), input: {}, state: {} };
    },
    *getOutputFromInputAndState({ state: { documentTypeConfig } }: { state: TypeSelectState }) {
      if (!documentTypeConfig) {
        yield* underLoader(prepareFlowStepLoader, function* () {
          yield* call(submitSourceOfWealth);
        });
        yield* spawn(removeAllButLastStepFromGraphPathAfterNextPush());
      }
      return { step: toStepId('source-of-wealth-document-type-select'), output: { documentTypeConfig } };
    },
    onDidCompleteLogging: (after) => logVerificationStep('source-of-wealth-document-type-select', after),
  }),
  'source-of-wealth-document-upload': createVerificationStep('source-of-wealth-document-upload', {
    screenHeaderTitle: ({ input }) =>
      translate([`identity-verification.${(input as SourceOfWealthConfig).name}`, 'identity-verification.OTHER']),
    screenComponent: function SourceOfWealthUploadScreenContent({ route }: FlowStepScreenProps<SourceOfWealthConfig>) {
      const isLoading = useReduxState(selectIsLoading(prepareFlowStepLoader));
      return (
        <DocumentSelector
          owner={owner}
          format={route.params.format}
          isLoading={isLoading}
          onDone={(file) => answerStep(route.name, { file })}
        />
      );
    },
    prepareData(state) {
      const input = getVerificationAnswers(state)['source-of-wealth-document-type-select']?.documentTypeConfig;
      return input && { step: uploadStep, input, state: {} };
    },
    *getOutputFromInputAndState({ input, state: { file } }: { input: SourceOfWealthConfig; state: { file?: DocumentFile } }) {
      if (!file) return undefined;
      const isSent = yield* underLoader(prepareFlowStepLoader, function* () {
        return yield* call(upload, input, file);
      });
      const flow = getReduxState(selectOpenFlow);
      if (flow) logVerificationStep('source-of-wealth-document-upload', flow, { documentSubType: input.name });
      // Back to the list, for the next one.
      if (isSent) {
        yield* put(flowsSlice.actions.popStep());
        yield* put(flowsSlice.actions.deleteSteps({ steps: [uploadStep], preserveStateAndOutput: false }));
      }
      return undefined;
    },
  }),
} satisfies Partial<Record<VerificationStepName, FlowStepBehaviour>>;
