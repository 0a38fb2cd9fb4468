import type { FinancialDetailsQuestionConfiguration } from '@/features/customer-details/financialDetails';

// The questions on a customer's finances, with answers whose ids are the same wherever they are asked.

/** The answers to questions of the service that the app has words for, by question. */
const answerKeys = {
  'funds-source': ['salary', 'savings', 'pension', 'sale', 'inheritance', 'other'],
  'deposits-flow': ['country-of-residence', 'another-country'],
  'employment-status': [
    'employed-full-time',
    'employed-part-time',
    'self-employed',
    'unemployed',
    'retired',
    'student',
    'unemployed-on-benefits',
  ],
  'employment-status-owner': ['yes', 'no'],
  'industry-business': [
    'construction',
    'education',
    'finance',
    'gambling',
    'health',
    'industry',
    'public-service',
    'technology',
    'trade',
    'other',
  ],
  'losing-money-impact': ['none', 'some', 'severe'],
  'purpose-of-account-invest': ['growth', 'retirement', 'income', 'short-term'],
  'purpose-of-account-cfd': ['speculation', 'hedging', 'saving'],
  'purpose-of-account-sipp': ['retirement', 'short-term'],
  'risk-tolerance-invest': ['low', 'medium', 'high'],
  'risk-tolerance-cfd': ['low', 'medium', 'high'],
  'risk-tolerance-sipp': ['low', 'medium', 'high'],
} as const;

const rangeQuestionKeys = ['income', 'savings', 'yearly-turnover'] as const;

/** The answers to the questions that only the account setup asks, by question. */
export const setupAnswerKeys = {
  title: ['mr', 'mrs', 'miss', 'ms', 'mx', 'dr'],
  'deposits-flow-country-reason': ['lived-there', 'work', 'family'],
  'financial-instruments': ['shares', 'funds', 'derivatives', 'none'],
  'crypto-trading-experience': ['often', 'once', 'none', 'borrowed'],
  'cfd-trading-deposit-loss': ['all', 'half', 'nothing'],
  'should-not-invest-without-monitoring-advice': ['yes', 'no'],
  'cfd-stop-loss': ['closes', 'guarantees'],
  'cfd-margin-call': ['closed', 'nothing'],
  'cfd-overnight': ['fee', 'free'],
  'cfd-short': ['falls', 'rises'],
} as const;

type Range = FinancialDetailsQuestionConfiguration['rangeQuestions'][number]['answers'][number];
type Choice = FinancialDetailsQuestionConfiguration['qAndAQuestions'][number]['answers'][number];

const bounds = [0, 10_000, 25_000, 50_000, 100_000, 250_000];

/** By question. The first ends at 10,000, the last is open. */
export const getRanges = (currencyCode: string): Record<string, Range[]> =>
  Object.fromEntries(
    rangeQuestionKeys.map((key, index) => [
      key,
      bounds.map((from, order) => ({ id: 100 * (index + 1) + order, currencyCode, from, to: bounds[order + 1] ?? null, order })),
    ]),
  );

const toChoices = (keysByQuestion: Record<string, readonly string[]>, firstId: number): Record<string, Choice[]> =>
  Object.fromEntries(
    Object.entries(keysByQuestion).map(([question, keys], index) => [
      question,
      keys.map((key, order) => ({ id: firstId + 100 * index + order, key, order })),
    ]),
  );
/** By question. */
export const choices = toChoices(answerKeys, 1000);
/** Of the questions that settings don't ask. */
export const setupChoices = toChoices(setupAnswerKeys, 5000);

export const findChoice = (questionKey: string, answerId: number | undefined): string | undefined =>
  choices[questionKey]?.find(({ id }) => id === answerId)?.key;
