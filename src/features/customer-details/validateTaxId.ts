import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { handleInvalidTaxException, useValidateTaxIdMutation } from '@/core/api/useValidateTaxIdMutation';
import type { ValidateTaxIdBody, ValidateTaxIdQuery } from '@/core/schemas/tax';

/** Whether the service takes the identifier. If not, the customer has been told why. */
export async function validateTaxId(
  payload: { query: ValidateTaxIdQuery; body: ValidateTaxIdBody },
  descriptionKey?: string,
): Promise<boolean> {
  const result = await useValidateTaxIdMutation.execute(payload);
  if (result.ok) return true;
  const { error } = result;
  if (error.type === 'InvalidTaxException') {
    const { countryCode, type } = payload.body;
    AmplitudeLogger.logEvent('tax-id-validation-error', { countryCode, taxType: type });
    handleInvalidTaxException(error.info, descriptionKey);
  } else error.handle();
  return false;
}
