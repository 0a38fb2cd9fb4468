import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { call, spawn, underLoader } from '@/core/centralStore/effects';
import { prepareFlowStepLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import type { AccountSetupRejectReason } from '@/core/schemas/accountSetup';
import type { CddRecheckDetails } from '@/core/schemas/cddRecheck';
import { showAlert } from '@/core/ui/components/alerts';
import { type Inconsistency, checkForFinancialDetailsInconsistencies } from '@/features/customer-details/financialInconsistencies';
import {
  PurposeOfAccountQuestionKeyByTradingType,
  RiskToleranceQuestionKeyByTradingType,
} from '@/features/customer-details/productQuestionKeys';
import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { assertIsFlow, flowsSlice, getAndAssertFlowState } from '@/features/flows/flowsSlice';
import { withPrepareFlowStepLoader } from '@/features/flows/flowSteps';
import { setCannotGoBackFromStepAfterNextPush } from '@/features/flows/trimGraphPath';
import type { QuestionAnswer, SetupAnswers, SetupFacts, SetupQuestion } from '../answers/setupAnswers';
import { getSetupAnswers, readSetupFacts } from '../answers/setupFacts';
import { getGivenAnswers, rejectAccount } from '../cooling-off/rejectAccount';
import { accountSetupSteps } from '../flow/accountSetupSteps';
import { createSetupStep, logSetupStep } from '../flow/createSetupStep';
import { type QnAStepInput, type QnAStepState, QnAStepScreenContent } from '../QnAStepScreenContent';
import { accountSetupFetchOrReuseAppropriatenessData, fetchCddRecheckData } from '../setupData';
import { evaluateTest } from './evaluateTest';
import { popFlowStepsUntil } from './popFlowStepsUntil';
import { buildQuestionInput } from './questionInput';

type Options = {
  /** A text's key; without it the step's input names the title. */
  title?: string;
  /** For a question that isn't the same for everybody. */
  getKey?: (facts: SetupFacts, drawn: readonly string[] | undefined) => string | undefined;
  /** The answer that a recheck starts with. */
  getRecorded?: (record: CddRecheckDetails) => number | undefined;
  /** What doesn't go with other answers: where the customer may change those, or what it means when they stand by it. */
  inconsistencies?: Partial<Record<Inconsistency, { backTo?: SetupQuestion; reason?: AccountSetupRejectReason }>>;
  /** The answers for which the customer finds words of their own. */
  getOwnWords?: (record: CddRecheckDetails) => string | undefined;
  /** Why the customer can't have the account now, if this answer says so. */
  getRejectReason?: (answer: QuestionAnswer['answer']) => AccountSetupRejectReason | undefined;
  /** It is the last of a test: the service scores the answers to these. */
  test?: { type: 'KNOWLEDGE' | 'APPROPRIATENESS_TEST'; questions: readonly SetupQuestion[] };
  /** What no longer holds with another answer. */
  getStale?: (answer: QuestionAnswer['answer']) => readonly SetupQuestion[];
};

/**
 * Asks the customer about what the service finds in an answer. It names one thing at a time: what was settled at another question must
 * not hide what this one brings up.
 */
async function checkAnswer(name: SetupQuestion, answers: SetupAnswers, dealer: SetupFacts['dealer']) {
  const isOf = (question: SetupQuestion, found: Inconsistency) => found in (options[question].inconsistencies ?? {});
  const considered = { ...answers };
  for (;;) {
    const settled: SetupQuestion[] = [];
    const check = await checkForFinancialDetailsInconsistencies(getGivenAnswers(considered), {
      dealer,
      canSkipInconsistency(found) {
        if (isOf(name, found)) return false;
        settled.push(...questions.filter((question) => considered[question] && isOf(question, found)));
        return true;
      },
    });
    if (settled.length === 0) return check;
    for (const question of settled) delete considered[question];
  }
}

const getPlace = (name: SetupQuestion): number => Number(/^random-cfd-question-(\d)$/.exec(name)?.[1] ?? 0);

/** Any question of the service that takes one answer. */
export function createQuestionStep(name: SetupQuestion, options: Options): FlowStepBehaviour {
  const { title, getKey, getRecorded, getOwnWords, inconsistencies, getRejectReason, test, getStale } = options;
  const step = accountSetupSteps.toStepId(name);
  const place = getPlace(name);
  return createSetupStep(name, {
    screenHeaderTitle: title ?? (({ input }) => (input as QnAStepInput).customScreenHeaderTitle ?? ''),
    screenComponent: QnAStepScreenContent,
    async prepareData(state) {
      assertIsFlow(state, 'account-setup', name);
      const data = await accountSetupFetchOrReuseAppropriatenessData();
      const facts = await readSetupFacts(state);
      // The questions are drawn anew with each fetch: those that were asked before stay.
      const drawn = state.customFlowSaveableData.cfdQuestionPool ?? data.cfdQuestionPool;
      const questionKey = getKey ? getKey(facts, drawn) : accountSetupSteps.rows[name].question;
      if (!questionKey) throw new Error(`[${name}] Missing data 'questionKey'`);
      const input = buildQuestionInput(questionKey, data, facts, { isDrawn: place > 0 });
      if (place) input.customScreenHeaderTitle = `${translate('ORMA.title.knowledge')} (${place}/5)`;
      if (getOwnWords) input.ownWordsAnswer = input.answers.find(({ value }) => value === 'other')?.id;
      const record = facts.mode === 'cdd-recheck' ? await fetchCddRecheckData() : undefined;
      const answerId = record && getRecorded?.(record);
      return { step, input, state: answerId === undefined ? {} : { answerId, details: getOwnWords?.(record!) } };
    },
    *getOutputFromInputAndState({ input, state }: { input: QnAStepInput; state: QnAStepState }) {
      const answer = input.answers.find(({ id }) => id === state.answerId);
      if (!answer) return void showAlert(translate('Error.answerRequired'));
      const details = answer.id === input.ownWordsAnswer ? state.details?.trim() : undefined;
      if (details === '' || (details === undefined && answer.id === input.ownWordsAnswer)) {
        return void showAlert(translate('account-setup.own-words.missing'));
      }
      const output: QuestionAnswer = { questionKey: input.questionKey, answer, details };
      const answers: SetupAnswers = { ...getSetupAnswers(getReduxState(getAndAssertFlowState('account-setup'))), [name]: output };
      const reasons = [getRejectReason?.(answer)];
      if (inconsistencies) {
        const { dealer } = yield* call(readSetupFacts, getReduxState(getAndAssertFlowState('account-setup')));
        const check = yield* call(withPrepareFlowStepLoader, () => checkAnswer(name, answers, dealer));
        if (!check.ok) return undefined;
        // Closed behind the warning.
        getReduxState(getAndAssertFlowState('account-setup'));
        if (check.data.hasInconsistencies) {
          const { backTo, reason: consequence } = inconsistencies[check.data.inconsistency] ?? {};
          if (!check.data.confirmedInconsistency) {
            if (backTo) yield* spawn(() => popFlowStepsUntil(backTo));
            return undefined;
          }
          reasons.push(consequence);
        }
      }
      yield* underLoader(prepareFlowStepLoader, function* () {
        for (const reason of reasons) {
          if (reason && !output.coolingOffDeadline) output.coolingOffDeadline = yield* call(rejectAccount, reason, answers);
        }
        if (test)
          output.hasFailed = !(yield* call(
            evaluateTest,
            test.type,
            test.questions.map((question) => answers[question]),
            answers,
          ));
      });
      // Nobody goes back from the warning that follows for another score.
      if (output.coolingOffDeadline || output.hasFailed || test?.type === 'KNOWLEDGE') yield* spawn(setCannotGoBackFromStepAfterNextPush);
      return { step, output };
    },
    onDidComplete(after) {
      const given = getSetupAnswers(after)[name];
      const stale = (given && getStale?.(given.answer)) ?? [];
      if (stale.length > 0) {
        dispatch(flowsSlice.actions.deleteSteps({ steps: stale.map(accountSetupSteps.toStepId), preserveStateAndOutput: false }));
      }
    },
    onDidCompleteLogging(after, before) {
      const isEditingStep = before.visitedSteps[step]?.isCompleted === true;
      const given = getSetupAnswers(after)[name];
      logSetupStep(name, after, { isEditingStep, ...(place ? { question: given?.questionKey } : { answerValue: given?.answer.value }) });
    },
  });
}

const FINANCIAL = { title: 'ORMA.title.financialDetails' };
const EMPLOYMENT = { title: 'ORMA.title.employmentDetails' };
const PRODUCT = { title: 'ORMA.title.productRelevance' };

const working = ['employed-full-time', 'employed-part-time', 'self-employed', 'employed'];

const getDrawn =
  (place: number): Options['getKey'] =>
  (_facts, drawn) =>
    drawn?.[place - 1];

const knowledge: SetupQuestion[] = [
  'random-cfd-question-1',
  'random-cfd-question-2',
  'random-cfd-question-3',
  'random-cfd-question-4',
  'random-cfd-question-5',
];

const options: Record<SetupQuestion, Options> = {
  'annual-income': { ...FINANCIAL, getRecorded: ({ financialDetails }) => financialDetails?.incomeId },
  savings: { ...FINANCIAL, getRecorded: ({ financialDetails }) => financialDetails?.savingsId },
  'yearly-turnover': {
    ...FINANCIAL,
    getRecorded: ({ financialDetails }) => financialDetails?.yearlyTurnoverId,
    inconsistencies: { 'deposits-higher-than-net-worth': {} },
  },
  'source-of-deposits': {
    ...FINANCIAL,
    getRecorded: ({ financialDetails }) => financialDetails?.sourceOfFundsId,
    getOwnWords: ({ financialDetails }) => financialDetails?.sourceOfFunds,
    inconsistencies: { 'loan-risk-warning': {} },
  },
  'deposits-flow-country-reason': { ...FINANCIAL, getRecorded: ({ financialDetails }) => financialDetails?.depositsFlowCountryReasonId },
  'employment-status': {
    ...EMPLOYMENT,
    getRecorded: ({ employmentDetails }) => employmentDetails?.employmentStatusId,
    getRejectReason: ({ value }) => (value === 'unemployed-on-benefits' ? 'UNEMPLOYED_ON_BENEFITS' : undefined),
    inconsistencies: {
      'sof-salary-but-not-employed': { backTo: 'source-of-deposits' },
      'negative-target-market': { backTo: 'annual-income', reason: 'NEGATIVE_TARGET_MARKET' },
    },
    getStale: ({ value }) => (working.includes(value) ? [] : ['director-owner-or-controller', 'industry']),
  },
  'director-owner-or-controller': { ...EMPLOYMENT, getRecorded: ({ employmentDetails }) => employmentDetails?.employmentStatusOwnerId },
  industry: {
    ...EMPLOYMENT,
    getRecorded: ({ employmentDetails }) => employmentDetails?.industryOrNatureOfBusinessId,
    getOwnWords: ({ employmentDetails }) => employmentDetails?.industryOrNatureOfBusiness,
  },
  'high-risk-director-owner-or-controller': {
    ...EMPLOYMENT,
    getRecorded: ({ employmentDetails }) => employmentDetails?.employmentStatusOwnerId,
  },
  'losing-money-impact': {
    ...FINANCIAL,
    getRecorded: ({ financialDetails }) => financialDetails?.losingMoneyImpactId,
    inconsistencies: { vulnerability: { reason: 'VULNERABILITY' } },
  },

  'purpose-of-account': {
    ...PRODUCT,
    getKey: ({ tradingType }) => PurposeOfAccountQuestionKeyByTradingType[tradingType],
    inconsistencies: {
      'investment-goals-for-cfd': { reason: 'INVESTMENT_GOALS' },
      'investment-goals-for-sipp': { reason: 'INVESTMENT_GOALS' },
    },
  },
  'risk-tolerance': {
    ...PRODUCT,
    getKey: ({ tradingType }) => RiskToleranceQuestionKeyByTradingType[tradingType],
    inconsistencies: {
      'low-risk-tolerance-for-cfd': { reason: 'RISK_TOLERANCE' },
      'high-risk-tolerance-for-sipp': { reason: 'RISK_TOLERANCE' },
    },
  },
  'cdd-recheck-purpose-of-account-invest': {
    ...PRODUCT,
    getRecorded: ({ financialDetails }) => financialDetails?.purposeOfAccountInvestId,
  },
  'cdd-recheck-risk-tolerance-invest': { ...PRODUCT, getRecorded: ({ financialDetails }) => financialDetails?.riskToleranceInvestId },
  'cdd-recheck-purpose-of-account-sipp': { ...PRODUCT, getRecorded: ({ financialDetails }) => financialDetails?.purposeOfAccountSippId },
  'cdd-recheck-risk-tolerance-sipp': { ...PRODUCT, getRecorded: ({ financialDetails }) => financialDetails?.riskToleranceSippId },
  'cdd-recheck-purpose-of-account-cfd': { ...PRODUCT, getRecorded: ({ financialDetails }) => financialDetails?.purposeOfAccountCfdId },
  'cdd-recheck-risk-tolerance-cfd': { ...PRODUCT, getRecorded: ({ financialDetails }) => financialDetails?.riskToleranceCfdId },

  'random-cfd-question-1': { getKey: getDrawn(1) },
  'random-cfd-question-2': { getKey: getDrawn(2) },
  'random-cfd-question-3': { getKey: getDrawn(3) },
  'random-cfd-question-4': { getKey: getDrawn(4) },
  'random-cfd-question-5': { getKey: getDrawn(5), test: { type: 'KNOWLEDGE', questions: knowledge } },
  'financial-instruments': {
    title: 'ORMA.title.knowledge',
    test: { type: 'APPROPRIATENESS_TEST', questions: ['financial-instruments'] },
  },
  'crypto-trading-experience': {
    title: 'ORMA.title.knowledge',
    test: { type: 'APPROPRIATENESS_TEST', questions: ['crypto-trading-experience'] },
  },
};

const questions = Object.keys(options) as SetupQuestion[];

export const questionSteps = Object.fromEntries(questions.map((name) => [name, createQuestionStep(name, options[name])])) as Record<
  SetupQuestion,
  FlowStepBehaviour
>;
