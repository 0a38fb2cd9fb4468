/*
 * Asks for a tax number or, where the form type allows it, for a reason why there is none. The
 * form type picks the reasons, which become the page's alternatives, and either an offered reason
 * or a valid number completes the page. The caller keeps all the answers. An effect steps in once:
 * it clears a stored reason that the current form type doesn't offer.
 */
import { useEffect } from 'react';
import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import { useEventCallback } from '@/core/util/hooks';
import { TaxIdPage } from './tax-ids/TaxIdPage';
import type { TaxCountryConfiguration, TaxType } from './taxConfigurations';
import { type TaxIdFormType, getIsTaxIdValid } from './taxIdentifiers';

type SkipReason = AccountSetupTaxInfo['skipReason'];

/**
 * An empty list means that only a number will do. The same id may read differently from form to
 * form, as 'NOT_AVAILABLE' does, while the caller gets the same reason. The record's type demands
 * an entry for each form type.
 */
const skipReasons: Record<TaxIdFormType, readonly { id: NonNullable<SkipReason>; textKey: TextKey }[]> = {
  'required-form': [],
  'optional-form': [{ id: 'NOT_AVAILABLE', textKey: 'Taxes.skip.NOT_AVAILABLE' }],
  'optional-tfn-form': [
    { id: 'PENSION_EXEMPTION', textKey: 'Taxes.skip.tfn.PENSION_EXEMPTION' },
    { id: 'OTHER_BENEFIT_EXEMPTION', textKey: 'Taxes.skip.tfn.OTHER_BENEFIT_EXEMPTION' },
    { id: 'NOT_AVAILABLE', textKey: 'Taxes.skip.tfn.NOT_AVAILABLE' },
  ],
};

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
  const reasons = skipReasons[formType];
  // Undefined also for a reason that belongs to another form: 'PENSION_EXEMPTION' isn't found on
  // 'optional-form'.
  const chosen = reasons.find(({ id }) => id === skipReason)?.id;
  // One that isn't on offer here would take the number's place unseen.
  const isOffered = skipReason === undefined || chosen !== undefined;
  const clearReason = useEventCallback(() => onSkipReasonChange(undefined));
  // In an effect, as the caller's state must not be changed during a render. Once cleared, the
  // reason is undefined, which counts as offered, so this doesn't repeat.
  useEffect(() => {
    if (!isOffered) clearReason();
  }, [isOffered, clearReason]);
  const missing = translate(reasons.length > 0 ? 'Taxes.id.missing-or-reason' : 'Taxes.id.missing');
  // Completeness goes by `chosen` and not by `skipReason`, so a reason about to be cleared can't
  // stand in for a number. An alternative's id is looked up among the reasons again, which gives
  // it back its type and turns no choice into undefined.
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
      alternatives={reasons.map(({ id, textKey }) => ({ id, title: translate(textKey) }))}
      chosenAlternative={chosen}
      onAlternativeChange={(id) => onSkipReasonChange(reasons.find((reason) => reason.id === id)?.id)}
      missing={chosen || getIsTaxIdValid(taxId) ? undefined : missing}
      finePrint={translate('TaxCountry.Disclaimer')}
      button={{ text: footerButtonText, onPress: onNext, loading: isLoading }}
    />
  );
}
