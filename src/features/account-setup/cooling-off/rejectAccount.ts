import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { AccountSetupRejectReason } from '@/core/schemas/accountSetup';
import type { FinancialDetailsAnswer } from '@/features/customer-details/financialDetails';
import { useAccountSetupRejectAccount } from '@/features/customer-details/setupEndpoints';
import type { QuestionAnswer, SetupAnswers } from '../answers/setupAnswers';
import { accountSetupFetchOrReuseCoolingOffConfiguration, setCoolingOff } from '../setupData';

/** All that has been answered so far, as the service takes it. */
export const getGivenAnswers = (answers: SetupAnswers): FinancialDetailsAnswer[] =>
  Object.values(answers).flatMap((given) => {
    const { questionKey, answer } = (given ?? {}) as Partial<QuestionAnswer>;
    return questionKey && answer ? { questionKey, answerId: answer.id } : [];
  });

/**
 * Tells the service that the customer can't have the account now, for a reason that holds. Gives until when; nothing when they may go
 * on all the same. A request that failed is no "may".
 */
export async function rejectAccount(reason: AccountSetupRejectReason, answers: SetupAnswers): Promise<string | null> {
  const given = getGivenAnswers(answers);
  // What contradicts it is looked for at its own question, without the others.
  const fundsCountry = answers['deposits-flow-country'];
  if (fundsCountry) given.push({ questionKey: 'deposits-flow-country', countryCode: fundsCountry.countryCode });
  const result = await useAccountSetupRejectAccount.execute({ body: { reason, answers: given } });
  if (result.ok) {
    const { coolingOffDeadline } = result.data;
    setCoolingOff({ coolingOffDeadline, reason: coolingOffDeadline ? reason : undefined });
    return coolingOffDeadline;
  }
  const coolingOff = isOutcomeUnknown(result.error) && (await accountSetupFetchOrReuseCoolingOffConfiguration());
  if (!coolingOff) throw result.error;
  return coolingOff.coolingOffDeadline;
}
