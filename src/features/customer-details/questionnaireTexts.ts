/*
 * Turns the keys and amounts of the questionnaire into text for the customer. Question and answer
 * texts are looked up with the dealer as an optional suffix, and most lookups fall back to words
 * made from the key, so a new key still reads as something. Ranges of money take a separate path
 * through the currency formatter. The plain functions are given their translator and dealer, while
 * the hooks at the end take both from the app.
 */
import { useCallback } from 'react';
import { getCountryNameFromCode } from '@/core/l10n/countries';
import { localisationStore } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { getLocalizedKeyWithSuffixVariations } from '@/core/l10n/specificTranslate';
import type { TextValues, Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Dealer } from '@/core/schemas/accountKinds';
import { writeOutCode } from '@/core/util/text';
import { useCustomerDealer } from '@/store/customer/customer';

// The service names questions and answers by keys. A dealer may word them in its own way: "Questions.income.title.KORAUK".

const forDealer = (translate: Translate, dealer: Dealer | undefined, key: string, params?: TextValues): string | undefined =>
  getLocalizedKeyWithSuffixVariations({ translate, key, params, suffixes: dealer ? [dealer] : [] });

type Question = { translate: Translate; dealer: Dealer | undefined; questionKey: string; params?: TextValues };

/**
 * Always yields a title: a question without a text is written out from its key.
 */
export const getLocalizedQnAQuestion = ({ translate, dealer, questionKey, params }: Question): string =>
  forDealer(translate, dealer, `Questions.${questionKey}.title`, params) ?? writeOutCode(questionKey);

/**
 * Unlike the title it has no fallback, so undefined means that there is no subtitle to show.
 */
export const getLocalizedQnAQuestionSubtitle = (
  translate: Translate,
  dealer: Dealer | undefined,
  questionKey: string,
  params?: TextValues,
): string | undefined => forDealer(translate, dealer, `Questions.${questionKey}.subtitle`, params);

/**
 * The text is looked up under both keys, so the same answer key can read differently from one
 * question to another. The fallback uses the answer key alone: "new-answer" becomes "New answer".
 */
export const getLocalizedQuestionnaireAnswer = (
  translate: Translate,
  dealer: Dealer | undefined,
  { questionKey, answerKey }: { questionKey: string; answerKey: string },
): string => forDealer(translate, dealer, `Answers.${questionKey}.${answerKey}`) ?? writeOutCode(answerKey);

export type MoneyRange = { from: number; /** Absent without an upper bound. */ to?: number | null; currencyCode: string };

/**
 * The order of the checks decides the wording. In GBP, 0 to 0 gives "£0", 0 without an upper bound
 * "More than £0", 0 to 10000 "Less than £10,000", and 10000 to 25000 "£10,000 - £25,000".
 */
export function getLocalizedFinancialDetailsAnswer(
  translate: Translate,
  languageCode: string,
  { from, to, currencyCode }: MoneyRange,
): string {
  const format = NumberFormatters.localised.currency.integer(languageCode, currencyCode);
  // Has to come before the check for a lower bound of 0, or 0 to 0 would read "Less than £0".
  if (from === to) return format(from);
  // The loose comparison catches both null and undefined, but not an upper bound of 0.
  if (to == null) return translate('Answers.over', { currencyAmount: format(from) });
  return from === 0 ? translate('Answers.under', { currencyAmount: format(to) }) : `${format(from)} - ${format(to)}`;
}

/** What the customer has answered, or that they haven't. */
export function getFinancialDetailsQnAAnswerText({
  translate,
  dealer,
  questionKey,
  answerKey,
}: {
  translate: Translate;
  dealer: Dealer | undefined;
  questionKey: string;
  /**
   * For the question about a country this holds a country code, such as "FR".
   */
  answerKey: string | undefined;
}): string {
  // An empty key counts as unanswered too. Without a dealer even an existing answer reads as not
  // available.
  if (!answerKey || !dealer) return translate('UIControls.notAvailable');
  return questionKey === 'deposits-flow-country'
    ? getCountryNameFromCode(answerKey, translate)
    : getLocalizedQuestionnaireAnswer(translate, dealer, { questionKey, answerKey });
}

/**
 * Reads the language at the moment of the call and doesn't subscribe to it, so a change of
 * language alone doesn't make a component call it again.
 */
export const getFinancialDetailsRangeQuestionAnswerText = (translate: Translate, range: MoneyRange | undefined): string =>
  range
    ? getLocalizedFinancialDetailsAnswer(translate, localisationStore.getState().currentTranslationLanguageCode, range)
    : translate('UIControls.notAvailable');

/** The range that a question carries as its answer, if it has been answered. */
export const getRangeQuestionAnswerResponse = ({ from, to, currencyCode }: Partial<MoneyRange>): MoneyRange | undefined =>
  from === undefined || currencyCode === undefined ? undefined : { from, to, currencyCode };

/**
 * The returned function stays the same until the translator or the dealer changes, so it can stand
 * in dependency lists without setting off needless work.
 */
export function useTranslateQuestionTitle(): (questionKey: string, params?: TextValues) => string {
  const translate = useTranslate();
  const dealer = useCustomerDealer();
  return useCallback((questionKey, params) => getLocalizedQnAQuestion({ translate, dealer, questionKey, params }), [translate, dealer]);
}

/** @public */
export function useTranslateQuestionSubtitle(): (questionKey: string, params?: TextValues) => string | undefined {
  const translate = useTranslate();
  const dealer = useCustomerDealer();
  // Memoised like the title's function, but callers must expect undefined.
  return useCallback((questionKey, params) => getLocalizedQnAQuestionSubtitle(translate, dealer, questionKey, params), [translate, dealer]);
}
