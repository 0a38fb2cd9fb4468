import { setupAnswerKeys } from '@/features/account-setup/computedTexts';
import { answerKeys, rangeQuestionKeys } from '@/features/customer-details/computedTexts';
import type { FinancialDetailsQuestionConfiguration } from '@/features/customer-details/financialDetails';

// The questions on a customer's finances, with answers whose ids are the same wherever they are asked.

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
