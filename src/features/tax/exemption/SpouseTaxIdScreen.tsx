/*
 * Asks for the tax ID of the spouse and has the service validate it together with the birthday in
 * the store. After a good answer the details are finished and the screen closes.
 */
import { useValidateExemptionTaxIdMutation } from '@/core/api/sharedEndpoints';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { TaxIdForm } from '@/features/customer-details/TaxIdForm';
import { finishSpouseDetails, useSpouseDetailsStore } from '../spouseDetailsStore';

/**
 * The country and type go to the service as well as to the form; descriptionKey is for the form
 * alone.
 */
const taxType = { countryCode: 'DE', type: 'TAX_ID', descriptionKey: 'steuer-id' };

/** The last thing that is asked of a spouse: with it they join the order. */
export function TaxExemptionSpouseTaxIdScreenContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const { taxId, dateOfBirth } = useSpouseDetailsStore();
  const { execute, isLoading } = useValidateExemptionTaxIdMutation();
  const finish = async () => {
    // Taken before the request, to tell afterwards whether the session is still the same one.
    const stamp = getSessionStamp();
    const { countryCode, type } = taxType;
    const result = await execute({ body: { category: 'TAX_COUNTRY', birthday: dateOfBirth, countryCode, taxId, type } });
    // After a refusal the screen stays open with the typed ID.
    if (!result.ok) return result.error.handle();
    // An answer that comes after a change of session must not touch the store or the navigation.
    if (!isCurrentSession(stamp)) return undefined;
    finishSpouseDetails();
    return navigation?.close();
  };
  return (
    <TaxIdForm
      titleText={translate('tax-exemption.spouse.tax-id')}
      footerButtonText={translate('UIControls.save')}
      formType="required-form"
      taxType={taxType}
      taxId={taxId}
      onTaxIdChange={(text) => useSpouseDetailsStore.setState({ taxId: text })}
      skipReason={undefined}
      onSkipReasonChange={() => {}}
      onNext={finish}
      isLoading={isLoading}
    />
  );
}
