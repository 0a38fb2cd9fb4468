import { getKYCLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import type { OpenOptions } from '@/core/layout/screenProps';
import { Time, delay } from '@/core/util/time';
import { followPress, onPressAbandoned } from '@/core/util/unansweredPresses';
import {
  type FinancialDetailsAnswer,
  type FinancialDetailsQuestionConfiguration,
  useGetFinancialDetailsQuestionConfigurationEndpoint,
} from '@/features/customer-details/financialDetails';
import {
  type QuestionnaireAnswerSelectionParams,
  originAndDestinationOfFundsCountriesScreen,
  questionnaireAnswerSelectionScreen,
  updateAccountCoolOffScreen,
} from '@/features/customer-details/financialDetailsScreens';
import { useFinancialDetailsStore } from '@/features/customer-details/financialDetailsStore';
import { type Inconsistency, checkForFinancialDetailsInconsistencies } from '@/features/customer-details/financialInconsistencies';
import { logFinancialDetailsUpdatedAmplitudeEvent } from '@/features/customer-details/logFinancialDetailsUpdated';
import {
  getFinancialDetailsQnAAnswerText,
  getFinancialDetailsRangeQuestionAnswerText,
  getLocalizedQnAQuestion,
  getLocalizedQnAQuestionSubtitle,
} from '@/features/customer-details/questionnaireTexts';
import { updateFinancialDetails } from '@/features/customer-details/updateFinancialDetails';
import { handleKycRecheckRestriction } from '@/features/verification/dueDiligence';
import { getAccountCurrencyCode, getCustomerDealer } from '@/store/customer/customer';
import { useGetCloseOnlyRestrictions } from '@/store/onboarding/useGetCloseOnlyRestrictions';

// One change of an answer: from the row that was pressed, through the questions that it involves, to what the service has of it.

type Current = Omit<FinancialDetailsAnswer, 'questionKey'>;
type Run = {
  /** The question whose row was pressed. */
  startingKey: string;
  /** What the customer has been asked about, and stands by. */
  confirmed: Set<Inconsistency>;
  /** The customer has closed its questions: nothing more is asked, nor closed with them. */
  isOver: boolean;
};
type Opening = {
  current?: Current;
  /** The question whose answer led to it. */
  causedBy?: string;
  /** Whether the customer has gone back from that one meanwhile. */
  isAbandoned?: () => boolean;
  options?: OpenOptions;
};

const { addAnswer, clearAnswers } = useFinancialDetailsStore.getState();
const getAnswers = () => useFinancialDetailsStore.getState().financialDetailsAnswers;

/** For the modal in which the questions stand. */
const followModal = (run: Run): OpenOptions => ({
  onModalDidClose() {
    run.isOver = true;
    clearAnswers();
  },
});

async function fetchConfiguration(questionKey: string, current: Current = {}) {
  const [dealer, currency] = [getCustomerDealer(), getAccountCurrencyCode()];
  if (!dealer || !currency) return undefined;
  const configuration = await useGetFinancialDetailsQuestionConfigurationEndpoint.execute(
    { query: { questionKey, currency, dealer, currentAnswerId: current.answerId, selectedCountryCode: current.countryCode } },
    { staleAfterMs: 0 },
  );
  if (configuration.ok) return configuration.data;
  configuration.error.handle();
  return undefined;
}

type Question = { key: string; currentAnswerId?: number; answers: QuestionnaireAnswerSelectionParams['answers'] };

function getQuestions({ rangeQuestions, qAndAQuestions }: FinancialDetailsQuestionConfiguration): Question[] {
  const dealer = getCustomerDealer();
  const ranges = rangeQuestions.map(({ answers, ...question }) => ({
    ...question,
    answers: answers.map((range) => ({ id: String(range.id), title: getFinancialDetailsRangeQuestionAnswerText(translate, range) })),
  }));
  const choices = qAndAQuestions.map(({ answers, ...question }) => ({
    ...question,
    answers: answers.map(({ id, key }) => ({
      id: String(id),
      title: getFinancialDetailsQnAAnswerText({ translate, dealer, questionKey: question.key, answerKey: key }),
    })),
  }));
  return [...ranges, ...choices].toSorted((a, b) => a.orderId - b.orderId);
}

async function openQuestion(run: Run, questionKey: string, { current, causedBy, isAbandoned, options }: Opening = {}): Promise<void> {
  const configuration = await fetchConfiguration(questionKey, current);
  if (!configuration || run.isOver || isAbandoned?.()) return;
  const { countrySelectionQuestion: country, isConditionalQuestion } = configuration;
  if (country?.key === questionKey) {
    await originAndDestinationOfFundsCountriesScreen.open(
      {
        ...country,
        selectedCountryCode: getAnswers()[questionKey]?.countryCode ?? country.selectedCountryCode,
        questionKey,
        causedBy,
        nextButtonConfig: {
          text: translate(getCustomerDealer() === 'KORAUK' ? 'UIControls.update' : 'UIControls.next'),
          onPress: () => onAnswered(run, questionKey, isConditionalQuestion),
        },
      },
      options,
    );
    return;
  }
  const questions = getQuestions(configuration);
  for (const { key, currentAnswerId } of questions) {
    // Whoever is led back to a question finds what they chose there, not what is on record.
    if (currentAnswerId !== undefined && !getAnswers()[key]) addAnswer(key, { answerId: currentAnswerId }, causedBy);
  }
  await openAnswers(run, questions, 0, { isConditional: isConditionalQuestion, causedBy, options });
}

type Group = Pick<Opening, 'causedBy' | 'options'> & { isConditional: boolean };

async function openAnswers(run: Run, questions: readonly Question[], index: number, group: Group): Promise<void> {
  const question = questions[index];
  if (!question) return;
  const { key: questionKey, answers } = question;
  const { isConditional, causedBy, options } = group;
  const dealer = getCustomerDealer();
  const isLast = index === questions.length - 1;
  await questionnaireAnswerSelectionScreen.open(
    {
      screenTitle: translate('ORMA.title.financialDetails'),
      question: getLocalizedQnAQuestion({ translate, dealer, questionKey }),
      questionKey,
      subtitleText: getLocalizedQnAQuestionSubtitle(translate, dealer, questionKey),
      answers,
      buttonText: translate(isLast && !isConditional ? 'UIControls.update' : 'UIControls.next'),
      initialAnswerId: getAnswers()[questionKey]?.answerId?.toString(),
      onAnswerChange: (id) => addAnswer(questionKey, { answerId: Number(id) }, causedBy),
      onNext() {
        if (isLast) return onAnswered(run, questionKey, isConditional);
        logFinancialDetailsUpdatedAmplitudeEvent(questionKey);
        return openAnswers(run, questions, index + 1, { ...group, options: undefined });
      },
    },
    options,
  );
}

/** Opens what an answer leads to, if anything. True once nothing is left to ask. */
async function askFollowUp(run: Run, questionKey: string, answer: Current, isAbandoned: () => boolean): Promise<boolean> {
  // Whoever takes a country back has nothing more to say of it.
  if (answer.countryCode && (await checkAnswers(run, [{ questionKey, ...answer }])) !== 'consistent') return false;
  const configuration = await fetchConfiguration(questionKey, answer);
  // Without it nobody knows whether the answers are complete.
  if (!configuration || run.isOver || isAbandoned()) return false;
  const { nextQuestionKey } = configuration;
  if (nextQuestionKey) await openQuestion(run, nextQuestionKey, { causedBy: questionKey, isAbandoned });
  return !nextQuestionKey;
}

/** After the last question of a group: what its answer leads to, if anything, else the service gets them all. */
async function onAnswered(run: Run, questionKey: string, isConditional: boolean): Promise<void> {
  logFinancialDetailsUpdatedAmplitudeEvent(questionKey);
  const answer = getAnswers()[questionKey];
  if (!answer) return;
  // Who goes back meanwhile may want to answer otherwise: nothing is sent yet.
  if (isConditional && !(await followPress((isAbandoned) => askFollowUp(run, questionKey, answer, isAbandoned)))) return;
  const answers = Object.entries(getAnswers()).map(([key, each]) => ({ questionKey: key, ...each }));
  switch (await submitAnswers(run, answers)) {
    case 'submitted':
      if (run.isOver) return;
      for (const screen of [questionnaireAnswerSelectionScreen, originAndDestinationOfFundsCountriesScreen, updateAccountCoolOffScreen]) {
        screen.closeAllModals();
      }
      return;
    case 'inconsistent':
      // Back to where the change began, unless the customer is there.
      if (questionKey === run.startingKey) return;
      return openQuestion(run, run.startingKey, { current: getAnswers()[run.startingKey], options: { behaviour: 'replace-all' } });
    default:
  }
}

// What follows gives nothing when the customer knows why they stay where they are.

async function checkAnswers(run: Run, answers: FinancialDetailsAnswer[]): Promise<'consistent' | 'inconsistent' | undefined> {
  const check = await checkForFinancialDetailsInconsistencies(answers, { canSkipInconsistency: (found) => run.confirmed.has(found) });
  if (!check.ok) return undefined;
  if (check.data.hasInconsistencies) {
    if (!check.data.confirmedInconsistency) return 'inconsistent';
    run.confirmed.add(check.data.inconsistency);
  }
  return 'consistent';
}

async function submitAnswers(run: Run, answers: FinancialDetailsAnswer[]): Promise<'submitted' | 'inconsistent' | undefined> {
  const check = await checkAnswers(run, answers);
  if (check !== 'consistent') return check;
  const result = await updateFinancialDetails({ answers });
  if (!result) return undefined;
  if (!result.activeCloseOnly || result.closeOnlyReason === 'VERIFICATION_RECHECK') return 'submitted';
  const [first] = answers;
  run.isOver = false;
  await updateAccountCoolOffScreen.open(
    {
      coolOffReason: result.closeOnlyReason,
      coolOffDeadline: result.coolingOffDeadline ?? null,
      onUpdateInformationPress: () =>
        first && openQuestion(run, first.questionKey, { current: { answerId: first.answerId }, options: { behaviour: 'replace-all' } }),
    },
    { ...followModal(run), behaviour: 'replace-all' },
  );
  return undefined;
}

let starting: Run | undefined;

/** For a press on an answer: asks again, and whatever goes with it. */
export async function startFinancialDetailsUpdate(questionKey: string, currentAnswerId?: number): Promise<void> {
  if (starting) return;
  const run: Run = { startingKey: questionKey, confirmed: new Set(), isOver: false };
  starting = run;
  const free = () => {
    if (starting === run) starting = undefined;
  };
  const stop = onPressAbandoned(() => {
    run.isOver = true;
    free();
  });
  try {
    const restrictions = await useGetCloseOnlyRestrictions.execute({ query: { questionKey } }, { staleAfterMs: 0 });
    if (run.isOver) return;
    if (!restrictions.ok) return restrictions.error.handle();
    const { data } = restrictions;
    if (data.activeVerificationRecheck) {
      return await handleKycRecheckRestriction({ loader: getKYCLoader(questionKey), handleError: true });
    }
    clearAnswers();
    const options = followModal(run);
    const current = { answerId: currentAnswerId };
    if (data.activeCloseOnly) {
      await updateAccountCoolOffScreen.open(
        {
          coolOffReason: data.closeOnlyReason,
          coolOffDeadline: data.coolingOffDeadline ?? null,
          onUpdateInformationPress: () => openQuestion(run, questionKey, { current, options: { ...options, behaviour: 'replace-all' } }),
        },
        options,
      );
    } else await openQuestion(run, questionKey, { current, options });
    // A second press may be on its way while the first one's screen comes.
    await delay(0.45 * Time.SECOND);
  } finally {
    stop();
    free();
  }
}
