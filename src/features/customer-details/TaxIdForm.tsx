import { useEffect } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import { useEventCallback } from '@/core/util/hooks';
import { TaxIdPage } from './tax-ids/TaxIdPage';
import type { TaxCountryConfiguration, TaxType } from './taxConfigurations';
import { type TaxIdFormType, getIsTaxIdValid } from './taxIdentifiers';

type SkipReason = AccountSetupTaxInfo['skipReason'];

const skipReasons = {
  'required-form': [],
  'optional-form': ['NOT_AVAILABLE'],
  'optional-tfn-form': ['PENSION_EXEMPTION', 'OTHER_BENEFIT_EXEMPTION', 'NOT_AVAILABLE'],
} as const satisfies Record<TaxIdFormType, readonly SkipReason[]>;

type Props = {
  titleText: string;
  footerButtonText: string;
  formType: TaxIdFormType;
  /** Without it, the kind of number is settled. */
  configuration?: TaxCountryConfiguration;
  taxType: TaxType | undefined;
  onTaxTypeChange?: (type: TaxType) => void;
  taxId: string;
  onTaxIdChange: (text: string) => void;
  skipReason: SkipReason;
  onSkipReasonChange: (reason: SkipReason) => void;
  /** Called only with a number, or with a reason for none. */
  onNext: () => void;
  isLoading?: boolean;
};

/** A page that asks for the customer's number in a tax country. */
export function TaxIdForm({
  titleText,
  footerButtonText,
  formType,
  configuration,
  taxType,
  onTaxTypeChange,
  taxId,
  onTaxIdChange,
  skipReason,
  onSkipReasonChange,
  onNext,
  isLoading,
}: Props) {
  const translate = useTranslate();
  const reasons: readonly NonNullable<SkipReason>[] = skipReasons[formType];
  const isTfn = formType === 'optional-tfn-form';
  const chosen = reasons.find((reason) => reason === skipReason);
  // One that isn't on offer here would take the number's place unseen.
  const isOffered = skipReason === undefined || chosen !== undefined;
  const clearReason = useEventCallback(() => onSkipReasonChange(undefined));
  useEffect(() => {
    if (!isOffered) clearReason();
  }, [isOffered, clearReason]);
  const missing = translate(reasons.length > 0 ? 'Taxes.id.missing-or-reason' : 'Taxes.id.missing');
  return (
    <TaxIdPage
      title={titleText}
      description={translate([`Taxes.id.instructions.${taxType?.descriptionKey}`, 'Taxes.id.instructions'])}
      types={configuration?.types ?? []}
      type={taxType}
      onTypeChange={onTaxTypeChange}
      inputTestID="input-tax-id"
      inputLabelKey="Taxes.information.enterId.hint"
      text={taxId}
      onTextChange={onTaxIdChange}
      alternatives={reasons.map((id) => ({ id, title: translate([isTfn ? `Taxes.skip.tfn.${id}` : `Taxes.skip.${id}`]) ?? '' }))}
      chosenAlternative={chosen}
      onAlternativeChange={(id) => onSkipReasonChange(reasons.find((reason) => reason === id))}
      missing={chosen || getIsTaxIdValid(taxId) ? undefined : missing}
      finePrint={translate('TaxCountry.Disclaimer')}
      button={{ text: footerButtonText, onPress: onNext, loading: isLoading }}
    />
  );
}
