/*
 * Puts a tax identifier to the service and reduces the outcome to a boolean that callers can wait
 * for. One path takes a complete payload with its dealer and birthday; the other is a hook that
 * fills both in from the customer's own data and leaves its caller only the country, the kind and
 * the number. Both run the same mutation but differ in how a failure is shown.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { handleInvalidTaxException, useValidateTaxIdMutation } from '@/core/api/useValidateTaxIdMutation';
import type { ValidateTaxIdBody, ValidateTaxIdQuery } from '@/core/schemas/tax';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { useEventCallback } from '@/core/util/hooks';
import { getCustomerDealer } from '@/store/customer/customer';
import { useGetSettingsPersonalDetailsEndpoint } from './settingsDetails';

/** Whether the service takes the identifier. If not, the customer has been told why. */
export async function validateTaxId(
  payload: { query: ValidateTaxIdQuery; body: ValidateTaxIdBody },
  descriptionKey: string,
): Promise<boolean> {
  const result = await useValidateTaxIdMutation.execute(payload);
  if (result.ok) return true;
  const { error } = result;
  // Only this error carries the `info` that explains a refusal in the words of `descriptionKey`; a
  // failure of another kind says nothing about the number, so it gets the general alert.
  if (error.type === 'InvalidTaxException') {
    const { countryCode, type } = payload.body;
    AmplitudeLogger.logEvent('tax-id-validation-error', { countryCode, taxType: type });
    handleInvalidTaxException(error.info, descriptionKey);
  } else showSomethingWentWrongAlert();
  return false;
}

/** For a customer whose date of birth the service knows. */
export function useValidateTaxId() {
  const details = useGetSettingsPersonalDetailsEndpoint({});
  return {
    isLoading: useValidateTaxIdMutation.useIsLoading(),
    validateTaxId: useEventCallback(async (taxId: Pick<ValidateTaxIdBody, 'countryCode' | 'taxId' | 'type'>): Promise<boolean> => {
      const dealer = getCustomerDealer();
      if (!dealer) return false;
      if (details.error) {
        details.error.handle();
        return false;
      }
      // Details come as a list of keys and values. Before they have loaded there is no birthday,
      // and no request goes out.
      const birthday = details.data?.properties.find(({ key }) => key === 'birthday')?.value;
      if (!birthday) return false;
      const result = await useValidateTaxIdMutation.execute({
        query: { dealer },
        body: { category: 'TAX_COUNTRY', birthday, ...taxId },
      });
      if (!result.ok) result.error.handle();
      return result.ok;
    }),
  };
}
