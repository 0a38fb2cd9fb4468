import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { dispatch } from '@/core/centralStore/centralStore';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { flowsSlice } from '@/features/flows/flowsSlice';
import { getAccountTradingType } from '@/store/customer/customer';
import type { QuestionAnswer, SetupAnswers } from '../answers/setupAnswers';
import { useAppropriatenessTestEvaluateScore } from '../appropriatenessTest';
import { rejectAccount } from '../cooling-off/rejectAccount';
import { accountSetupFetchOrReuseCoolingOffConfiguration, setCoolingOff } from '../setupData';

type TestType = 'KNOWLEDGE' | 'APPROPRIATENESS_TEST';

export const getEvaluateAppropriatenessTestBody = (type: TestType, given: readonly (QuestionAnswer | undefined)[]) => ({
  type,
  questionKeyToAnswerIds: Object.fromEntries(given.flatMap((each) => (each ? [[each.questionKey, each.answer.id]] : []))),
});

/**
 * Has the service score a test, and says whether the customer may go on. Who has failed can't take another before the service lets
 * them: not with other answers after an answer of the service that got lost, either.
 */
export async function evaluateTest(
  type: TestType,
  given: readonly (QuestionAnswer | undefined)[],
  answers: SetupAnswers,
): Promise<boolean> {
  if (await accountSetupFetchOrReuseCoolingOffConfiguration()) return false;
  const body = getEvaluateAppropriatenessTestBody(type, given);
  const result = await holdWhile(useAppropriatenessTestEvaluateScore.execute({ body, headers: {} }));
  if (!result.ok) {
    if (isOutcomeUnknown(result.error) && (await accountSetupFetchOrReuseCoolingOffConfiguration())) return false;
    throw result.error;
  }
  const { context, warning } = result.data;
  const hasPassed = result.data.result === 'pass';
  // What is saved can't lose value.
  const isAtRisk = getAccountTradingType() !== 'CASH_ISA';
  dispatch(flowsSlice.actions.accountSetupSetRiskWarningMessage(hasPassed && isAtRisk ? warning : undefined));
  if (hasPassed) return true;
  const reason = context.reason ?? (type === 'KNOWLEDGE' ? 'KNOWLEDGE_TEST_FAILED' : 'APPROPRIATENESS_TEST_FAILED');
  if (context.coolingOffDeadline) setCoolingOff({ ...context, reason });
  else await rejectAccount(reason, answers);
  dispatch(flowsSlice.actions.accountSetupSetDidFailQuestionnaire(true));
  return false;
}
