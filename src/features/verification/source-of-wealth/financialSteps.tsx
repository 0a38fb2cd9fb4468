import { useMemo } from 'react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { call, spawn, underLoader } from '@/core/centralStore/effects';
import { prepareFlowStepLoader } from '@/core/centralStore/loaders';
import { buildCountriesSelectableItems } from '@/core/l10n/countries';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Country } from '@/core/schemas/countries';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreView } from '@/core/ui/CoreView';
import { RainCloudsImage } from '@/core/ui/images/outcomeImages';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { shouldOpenFundsCountryOfOriginStep } from '@/features/account-setup/fundsCountryOfOrigin';
import { type QnAStepInput, type QnAStepState, QnAStepScreenContent } from '@/features/account-setup/QnAStepScreenContent';
import { fetchOrReuseCountries } from '@/features/account-setup/setupData';
import {
  type FinancialDetailsAnswer,
  useGetFinancialDetailsQuestionConfigurationEndpoint,
  useGetFinancialDetailsQuestionsEndpoint,
} from '@/features/customer-details/financialDetails';
import { FinancialDetailsItemContent } from '@/features/customer-details/FinancialDetailsItemContent';
import {
  getFinancialDetailsQnAAnswerText,
  getFinancialDetailsRangeQuestionAnswerText,
  getLocalizedQnAQuestion,
  getLocalizedQnAQuestionSubtitle,
} from '@/features/customer-details/questionnaireTexts';
import { updateFinancialDetails } from '@/features/customer-details/updateFinancialDetails';
import { useFinancialDetailsRows } from '@/features/customer-details/useFinancialDetailsRows';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { type FlowPresentationStepInput, FlowPresentationStepScreenContent } from '@/features/flows/FlowPresentationStepScreenContent';
import { flowsSlice, selectOpenFlow } from '@/features/flows/flowsSlice';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted } from '@/features/flows/flowSteps';
import { removeStepsFromGraphPathAfterNextPush, setCannotGoBackFromStepAfterNextPush } from '@/features/flows/trimGraphPath';
import { useStepState } from '@/features/flows/useStepState';
import { withSecondFactor } from '@/features/payments/secondFactor';
import { getAccountCurrencyCode, useCustomerDealer } from '@/store/customer/customer';
import { useGetCloseOnlyRestrictions } from '@/store/onboarding/useGetCloseOnlyRestrictions';
import { answerStep } from '../verification-flow/answerStep';
import { createVerificationStep, logVerificationStep } from '../verification-flow/createVerificationStep';
import { getVerificationAnswers } from '../verification-flow/verificationFacts';
import { type VerificationAnswers, type VerificationStepName, verificationSteps } from '../verification-flow/verificationSteps';
import { getDealer, maybeSubmitSourceOfWealth } from './submitSourceOfWealth';

const { toStepId } = verificationSteps;

const order = ['funds-source', 'income', 'savings', 'deposits-flow-country', 'deposits-flow-country-reason'];
const getSortPriority = (key: string): number => (order.includes(key) ? order.indexOf(key) : order.length);

/** After a failure: the service may have wanted a second factor first. */
const fetchFinancialDetails = () =>
  withSecondFactor(() => useGetFinancialDetailsQuestionsEndpoint.execute({ query: { dealer: getDealer(), source: 'SOW' } }));

/** What is on record of the customer's money. */
function useFinancialDetailsItems() {
  const result = useFinancialDetailsRows({ source: 'SOW' });
  return { ...result, rows: result.rows.toSorted((a, b) => getSortPriority(a.key) - getSortPriority(b.key)) };
}

function IdentityVerificationFlowSourceOfWealthIntroScreenContent({ route }: FlowStepScreenProps) {
  const t = useTranslate();
  const { rows, data, error } = useFinancialDetailsItems();
  const answer = (shouldUpdateInfo: boolean) => () =>
    answerStep<NonNullable<VerificationAnswers['source-of-wealth-intro']>>(route.name, { shouldUpdateInfo });
  const canUpdateInfo = rows.some(({ status }) => status !== 'non-editable');
  const isIncomplete = rows.some(({ status }) => status === 'warning');
  const update = { text: t('UIControls.updateInformation'), onPress: answer(true) };
  return (
    <FlowStepContent
      route={route}
      headerContent={<FlowContentTitle title={t('sow.intro.title')} description={t('sow.intro.check-info')} />}
      isNextEnabled={data !== null}
      nextButtonCustomText={isIncomplete ? update.text : undefined}
      onNextPress={() => data && answer(isIncomplete)()}
      bottomActionsProps={canUpdateInfo && !isIncomplete ? { secondaryButton: update } : undefined}
    >
      {!data && error ? (
        <Retry onRetry={fetchFinancialDetails} />
      ) : (
        <CoreView borderWidth={1} borderColor="stroke" borderRadius={20} overflow="hidden">
          {data
            ? rows.map((item, index) => (
                <FinancialDetailsItemContent key={item.key} item={item} bottomSeparator={index < rows.length - 1} />
              ))
            : order.slice(0, 3).map((key) => <Skeleton.Bone key={key} height={30} margin={20} />)}
        </CoreView>
      )}
    </FlowStepContent>
  );
}

async function getConfiguration() {
  const currency = getAccountCurrencyCode();
  if (!currency) throw new Error('Currency is not defined');
  const result = await useGetFinancialDetailsQuestionConfigurationEndpoint.execute(
    { query: { currency, dealer: getDealer(), source: 'SOW' } },
    { staleAfterMs: 0 },
  );
  if (!result.ok) throw result.error;
  return result.data;
}

/** A question of the set, in its order, with the answer on record. */
async function getSOWFinancialDetailsQuestion(questionIndex: number): Promise<{ input: QnAStepInput; answerId?: number }> {
  const { rangeQuestions, qAndAQuestions } = await getConfiguration();
  const dealer = getDealer();
  const questions = [
    ...rangeQuestions.map((question) => ({
      ...question,
      texts: question.answers.map((range) => ({ id: range.id, text: getFinancialDetailsRangeQuestionAnswerText(translate, range) })),
    })),
    ...qAndAQuestions.map((question) => ({
      ...question,
      texts: question.answers.map(({ id, key }) => ({
        id,
        text: getFinancialDetailsQnAAnswerText({ translate, dealer, questionKey: question.key, answerKey: key }),
      })),
    })),
  ].toSorted((a, b) => a.orderId - b.orderId);
  const question = questions[questionIndex];
  if (!question) throw new Error('No question and answers');
  const { key: questionKey, texts, currentAnswerId } = question;
  return {
    input: {
      questionKey,
      question: getLocalizedQnAQuestion({ translate, dealer, questionKey }),
      questionSubtitle: getLocalizedQnAQuestionSubtitle(translate, dealer, questionKey),
      answers: texts.map(({ id, text }) => ({ id, value: text, text })),
    },
    answerId: currentAnswerId,
  };
}

const questionNames = [
  'source-of-wealth-financial-details-question-1',
  'source-of-wealth-financial-details-question-2',
  'source-of-wealth-financial-details-question-3',
  'source-of-wealth-financial-details-question-4',
  'source-of-wealth-financial-details-question-5',
] as const satisfies readonly VerificationStepName[];
type QuestionName = (typeof questionNames)[number];
const questionSteps = questionNames.map(toStepId);

const getSOWQuestionAnswers = (names: readonly QuestionName[]): FinancialDetailsAnswer[] => {
  const answers = getVerificationAnswers(getReduxState(selectOpenFlow)!);
  return names.map((name) => {
    const given = answers[name];
    if (!given?.questionKey) throw new Error('Source of wealth financial details output is missing question key');
    return { questionKey: given.questionKey, answerId: given.answer?.id, countryCode: given.countryCode };
  });
};

/** Saves all answers, and submits them when the service needs nothing more. Gives nothing when the customer has to stay. */
function* recordAndSubmit(answers: readonly FinancialDetailsAnswer[]) {
  return yield* underLoader(prepareFlowStepLoader, function* () {
    const update = yield* call(updateFinancialDetails, { answers: [...answers] });
    if (!update) return undefined;
    const isSOWSubmitted = !update.activeCloseOnly && (yield* call(maybeSubmitSourceOfWealth));
    // Back and Next would submit them again.
    yield* spawn(removeStepsFromGraphPathAfterNextPush(questionSteps, false));
    // Nor does the intro before them lead on from what is submitted, or closed for a while.
    if (isSOWSubmitted || update.activeCloseOnly) yield* spawn(setCannotGoBackFromStepAfterNextPush);
    return { isSOWSubmitted, showCoolOffScreen: update.activeCloseOnly };
  });
}

const logQuestion =
  (name: QuestionName): FlowStepBehaviour['onDidCompleteLogging'] =>
  (after) =>
    logVerificationStep(name, after, { questionKey: getVerificationAnswers(after)[name]?.questionKey });

const createQuestion = (name: QuestionName, index: number, isLast = false): FlowStepBehaviour => {
  const step = toStepId(name);
  return createVerificationStep(name, {
    screenHeaderTitle: 'sow.title',
    screenComponent: QnAStepScreenContent,
    async prepareData() {
      const { input, answerId } = await getSOWFinancialDetailsQuestion(index);
      return { step, input, state: { answerId } satisfies QnAStepState };
    },
    *getOutputFromInputAndState({ input: { questionKey, answers }, state: { answerId } }: { input: QnAStepInput; state: QnAStepState }) {
      const answer = answers.find(({ id }) => id === answerId);
      if (!answer) return void showAlert(translate('Error.answerRequired'));
      if (!isLast) return { step, output: { questionKey, answer } };
      const outcome = yield* recordAndSubmit([...getSOWQuestionAnswers(questionNames.slice(0, 4)), { questionKey, answerId: answer.id }]);
      return outcome && { step, output: { questionKey, answer, ...outcome } };
    },
    onDidCompleteLogging: logQuestion(name),
  });
};

type CountryInput = { countries: Readonly<Record<string, Country>> };
type CountryState = { countryCode?: string };
const countryQuestion = 'deposits-flow-country';
const countryStep = toStepId('source-of-wealth-financial-details-question-4');
const reasonStep = toStepId('source-of-wealth-financial-details-question-5');

/** Whether the customer says why their money comes from there. */
const canOpenNextQuestion = (countries: CountryInput['countries'], countryCode: string): boolean =>
  countries[countryCode] !== undefined &&
  shouldOpenFundsCountryOfOriginStep({ country: countries[countryCode], countryCode, dealer: getDealer() });

function FundsCountryStepScreenContent({ route }: FlowStepScreenProps<CountryInput>) {
  const t = useTranslate();
  const dealer = useCustomerDealer();
  const { countries } = route.params;
  const [{ countryCode }, setState] = useStepState<CountryState>(route.name);
  const items = useMemo(() => buildCountriesSelectableItems(countries, t), [countries, t]);
  return (
    <FlowStepContent
      route={route}
      contentType="selectable-list"
      hasSearchBar
      headerContent={<FlowContentTitle title={getLocalizedQnAQuestion({ translate: t, dealer, questionKey: countryQuestion })} />}
      onNextPress={useFlowStepCompleted(route.name)}
      selectableListProps={{
        items,
        itemsHeight: 'fixed',
        selectedItemId: countryCode,
        onSelect: (id) => setState({ countryCode: id }),
      }}
    />
  );
}

export const financialSteps = {
  'source-of-wealth-intro': createVerificationStep('source-of-wealth-intro', {
    screenHeaderTitle: 'sow.title',
    screenComponent: IdentityVerificationFlowSourceOfWealthIntroScreenContent,
    getOutputFromInputAndState: ({ state }: { state: object }) => ({ step: toStepId('source-of-wealth-intro'), output: state }),
    onWillAppear: (state) => logVerificationStep('source-of-wealth-intro', state),
  }),
  'source-of-wealth-financial-details-question-1': createQuestion('source-of-wealth-financial-details-question-1', 0),
  'source-of-wealth-financial-details-question-2': createQuestion('source-of-wealth-financial-details-question-2', 1),
  'source-of-wealth-financial-details-question-3': createQuestion('source-of-wealth-financial-details-question-3', 2),
  'source-of-wealth-financial-details-question-4': createVerificationStep('source-of-wealth-financial-details-question-4', {
    screenHeaderTitle: 'sow.title',
    screenComponent: FundsCountryStepScreenContent as FlowStepBehaviour['screenComponent'],
    async prepareData() {
      const [{ countrySelectionQuestion }, countries] = await Promise.all([getConfiguration(), fetchOrReuseCountries()]);
      const state: CountryState = { countryCode: countrySelectionQuestion?.selectedCountryCode };
      return { step: countryStep, input: { countries }, state };
    },
    *getOutputFromInputAndState({ input: { countries }, state: { countryCode } }: { input: CountryInput; state: CountryState }) {
      if (!countryCode) return void showAlert(translate('Error.answerRequired'));
      if (countries[countryCode]?.prohibitedDealers.includes(getDealer()) !== false)
        return void showAlert(translate('Error.unavailableCountry.funds'));
      const answer = { questionKey: countryQuestion, countryCode };
      if (canOpenNextQuestion(countries, countryCode)) return { step: countryStep, output: { ...answer, needsReason: true } };
      const outcome = yield* recordAndSubmit([...getSOWQuestionAnswers(questionNames.slice(0, 3)), answer]);
      return outcome && { step: countryStep, output: { ...answer, needsReason: false, ...outcome } };
    },
    onDidComplete(after) {
      // A reason given for another country no longer holds.
      if (getVerificationAnswers(after)['source-of-wealth-financial-details-question-4']?.needsReason) return;
      dispatch(flowsSlice.actions.deleteSteps({ steps: [reasonStep], preserveStateAndOutput: false }));
    },
    onDidCompleteLogging: logQuestion('source-of-wealth-financial-details-question-4'),
  }),
  'source-of-wealth-financial-details-question-5': createQuestion('source-of-wealth-financial-details-question-5', 3, true),
  'source-of-wealth-cool-off': createVerificationStep('source-of-wealth-cool-off', {
    screenComponent: ({ route }: FlowStepScreenProps<FlowPresentationStepInput>) => (
      <FlowPresentationStepScreenContent
        route={{ ...route, params: { ...route.params, ImageComponent: RainCloudsImage, hasNextButton: true } }}
      />
    ),
    async prepareData() {
      const restrictions = await useGetCloseOnlyRestrictions.execute({ query: {} }, { staleAfterMs: 0 });
      if (!restrictions.ok) throw restrictions.error;
      if (!restrictions.data.activeCloseOnly) throw new Error('Cannot proceed without activeCloseOnly restrictions');
      const { closeOnlyReason } = restrictions.data;
      const subtitle = translate([
        `account-setup.${closeOnlyReason}.reject.description.close-only`,
        'account-setup.reject.description.close-only',
      ]);
      return { step: toStepId('source-of-wealth-cool-off'), input: { subtitle, coolingOffReason: closeOnlyReason }, state: {} };
    },
    *getOutputFromInputAndState() {
      yield* spawn(setCannotGoBackFromStepAfterNextPush);
      return { step: toStepId('source-of-wealth-cool-off') };
    },
    onWillAppear: (state, { coolingOffReason }: { coolingOffReason?: string }) =>
      logVerificationStep('source-of-wealth-cool-off', state, { coolingOffReason }),
  }),
} satisfies Partial<Record<VerificationStepName, FlowStepBehaviour>>;
