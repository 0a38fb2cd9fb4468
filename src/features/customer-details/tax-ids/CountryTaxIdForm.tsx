import { useState } from 'react';
import { getCountryNameFromCode } from '@/core/l10n/countries';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import { useBusy } from '@/core/util/hooks';
import type { TaxCountryConfiguration } from '../taxConfigurations';
import type { TaxIdFormType } from '../taxIdentifiers';
import { TaxIdForm } from '../TaxIdForm';

type Props = {
  taxCountry: string;
  configuration: TaxCountryConfiguration;
  formType: TaxIdFormType;
  /** What is on record. */
  known?: AccountSetupTaxInfo;
  buttonText: string;
  onSubmit: (info: AccountSetupTaxInfo & { type: string }) => unknown;
};

/** The form of a screen that keeps the answer itself until it is sent. */
export function CountryTaxIdForm({ taxCountry, configuration, formType, known, buttonText, onSubmit }: Props) {
  const translate = useTranslate();
  const { types } = configuration;
  const [taxType, setTaxType] = useState(types.find(({ type }) => type === known?.type) ?? types[0]);
  const [taxId, setTaxId] = useState(known?.taxId ?? '');
  const [skipReason, setSkipReason] = useState(known?.skipReason);
  const [isBusy, submit] = useBusy(() =>
    // Where no kind is on offer, the number stays what it was.
    onSubmit({ countryCode: taxCountry, type: taxType?.type ?? known?.type ?? 'TAX_ID', taxId, skipReason }),
  );
  const name = translate([`Taxes.id.name.${taxType?.descriptionKey}`, 'Taxes.id.name.tax-id']);
  return (
    <TaxIdForm
      titleText={`${name} (${getCountryNameFromCode(taxCountry, translate)})`}
      footerButtonText={buttonText}
      formType={formType}
      configuration={configuration}
      taxType={taxType}
      onTaxTypeChange={setTaxType}
      taxId={taxId}
      onTaxIdChange={setTaxId}
      skipReason={skipReason}
      onSkipReasonChange={setSkipReason}
      onNext={submit}
      isLoading={isBusy}
    />
  );
}
