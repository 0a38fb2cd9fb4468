import { localisationStore } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { getLocalizedKeyWithSuffixVariations } from '@/core/l10n/specificTranslate';
import { type Translate, translate } from '@/core/l10n/translate';
import type { Dealer, TradingType } from '@/core/schemas/accountKinds';
import { getCurrencySymbol } from '@/core/ui/inputs/amountSymbols';
import {
  getLocalizedFinancialDetailsAnswer,
  getLocalizedQnAQuestion,
  getLocalizedQnAQuestionSubtitle,
} from '@/features/customer-details/questionnaireTexts';
import type { SetupFacts } from '../answers/setupAnswers';
import type { AccountSetupQuestionnaireAnswer, AppropriatenessData } from '../appropriatenessTest';
import type { QnAStepInput } from '../QnAStepScreenContent';
import { requestFieldDataGetters } from '../submission/setupRequests';

type Answers = QnAStepInput['answers'];

/** Those that this customer may choose, in their order. Nothing without any. */
export function parseAndFilterQuestionnaireAnswers(
  answers: readonly AccountSetupQuestionnaireAnswer[] | undefined,
  translate: Translate,
  { dealer, tradingType }: { dealer: Dealer; tradingType: TradingType },
): Answers | undefined {
  const found = (answers ?? [])
    .filter((answer) => answer.visible && (answer.tradingType === null || answer.tradingType === tradingType))
    .toSorted((a, b) => a.order - b.order)
    .flatMap((answer) => {
      const text = translateAnswer(translate, answer, dealer);
      return text ? { id: answer.id, value: answer.answerKey, text } : [];
    });
  return found.length > 0 ? found : undefined;
}

const translateAnswer = (translate: Translate, { questionKey, answerKey }: AccountSetupQuestionnaireAnswer, dealer: Dealer) =>
  getLocalizedKeyWithSuffixVariations({ translate, key: `Answers.${questionKey}.${answerKey}`, suffixes: [dealer] });

const LEVERAGE_QUESTION = 'leverage-1-to-10-question-v3';

/** A question of the service as its step shows it. One that was drawn for a test comes with every answer, as the service has them. */
export function buildQuestionInput(
  questionKey: string,
  { qAndA, financialDetails }: AppropriatenessData,
  facts: SetupFacts,
  { isDrawn = false } = {},
): QnAStepInput {
  const { dealer } = facts;
  const language = localisationStore.getState().currentTranslationLanguageCode;
  const isLeverage = questionKey === LEVERAGE_QUESTION;
  const [{ currency }] = isLeverage ? requestFieldDataGetters.accounts(facts) : [{ currency: '' }];
  const formatAmount = (text: string) =>
    /^\d+$/.test(text) ? NumberFormatters.localised.currency.integer(language, currency)(Number(text)) : undefined;

  const ranges = financialDetails[questionKey]
    ?.filter(({ visible }) => visible)
    .toSorted((a, b) => a.order - b.order)
    .map((range) => ({ id: range.id, value: `${range.from}`, text: getLocalizedFinancialDetailsAnswer(translate, language, range) }));
  const drawn = qAndA[questionKey]?.map((answer) => ({
    id: answer.id,
    value: answer.answerKey,
    text: (isLeverage && formatAmount(answer.answerKey)) || (translateAnswer(translate, answer, dealer) ?? answer.answerKey),
  }));
  const answers = ranges ?? (isLeverage || isDrawn ? drawn : parseAndFilterQuestionnaireAnswers(qAndA[questionKey], translate, facts));
  if (!answers?.length) throw new Error(`Missing QnA answers for key ${questionKey}`);

  const params = isLeverage ? { currency: getCurrencySymbol(language, currency).sign } : undefined;
  return {
    questionKey,
    question: getLocalizedQnAQuestion({ translate, dealer, questionKey, params }),
    questionSubtitle: getLocalizedQnAQuestionSubtitle(translate, dealer, questionKey),
    answers,
  };
}
