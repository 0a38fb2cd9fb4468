/*
 * Logs an analytics event for a changed question, such as "financial-details-update-income", and
 * nothing for a key outside the known list.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { FinancialDetailsQuestionKeySchema } from './financialDetails';

export function logFinancialDetailsUpdatedAmplitudeEvent(questionKey: string): void {
  const key = FinancialDetailsQuestionKeySchema.parse(questionKey);
  if (key !== 'UNKNOWN') AmplitudeLogger.logEvent(`financial-details-update-${key}`);
}
