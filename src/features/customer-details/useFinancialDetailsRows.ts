import { useMemo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useCustomerDealer } from '@/store/customer/customer';
import { type FinancialDetailsItemStatus, useGetFinancialDetailsQuestionsEndpoint } from './financialDetails';
import {
  getFinancialDetailsQnAAnswerText,
  getFinancialDetailsRangeQuestionAnswerText,
  getLocalizedQnAQuestion,
  getRangeQuestionAnswerResponse,
} from './questionnaireTexts';

export type FinancialDetailsRow = { key: string; keyText: string; value: string; answerId?: number; status: FinancialDetailsItemStatus };

/** What is on record of the customer's money, as it reads; with the source "SOW" what explains where it is from. */
export function useFinancialDetailsRows({ source, isEnabled = true }: { source?: 'SOW'; isEnabled?: boolean } = {}) {
  const translate = useTranslate();
  const dealer = useCustomerDealer();
  const result = useGetFinancialDetailsQuestionsEndpoint(dealer && isEnabled ? { query: { dealer, source } } : null);
  const { data } = result;
  const rows = useMemo((): FinancialDetailsRow[] => {
    const describe = ({ key, answerId, status }: Pick<FinancialDetailsRow, 'key' | 'answerId' | 'status'>, value: string) => ({
      key,
      keyText: getLocalizedQnAQuestion({ translate, dealer, questionKey: key }),
      value,
      answerId,
      status,
    });
    return [
      ...(data?.qAndAQuestions ?? []).map((question) =>
        describe(question, getFinancialDetailsQnAAnswerText({ translate, dealer, questionKey: question.key, answerKey: question.value })),
      ),
      ...(data?.rangeQuestions ?? []).map((question) =>
        describe(question, getFinancialDetailsRangeQuestionAnswerText(translate, getRangeQuestionAnswerResponse(question))),
      ),
    ];
  }, [data, dealer, translate]);
  return { ...result, rows };
}
