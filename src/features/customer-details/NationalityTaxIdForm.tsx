/*
 * Puts together the page for the nationality's identifier from state that the caller owns. Each
 * edit goes out as a change of one property, to be merged into the value, and comes back through
 * the props. The answer is built on each render just to tell whether something is missing;
 * `onNext` carries nothing, so the caller sends from its own state.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { TaxIdPage } from './tax-ids/TaxIdPage';
import type { NationalityConfiguration, TaxType } from './taxConfigurations';
import { SHORTEST_NATIONALITY_ID, buildNationalityTaxIdAnswer } from './taxIdentifiers';

/**
 * Typing leaves `isNotAValidDocumentHolder` as it was, so a text and the flag can be there
 * together. `buildNationalityTaxIdAnswer` is given both and settles what they amount to.
 */
export type NationalityTaxIdState = { taxId: string; type: TaxType; isNotAValidDocumentHolder: boolean };

type Props = {
  titleText: string;
  buttonText: string;
  nationality: string;
  configuration: NationalityConfiguration;
  /** Then nobody can say that they have none. */
  isRequired: boolean;
  value: NationalityTaxIdState;
  onChange: (change: Partial<NationalityTaxIdState>) => void;
  onNext: () => void;
  isLoading?: boolean;
};

/**
 * Stays between this form and its page; the caller gets a boolean in its place.
 */
const NOT_A_HOLDER = 'not-a-valid-document-holder';

/** A page that asks for the identifier of the customer's nationality. */
export function NationalityTaxIdForm({
  titleText,
  buttonText,
  nationality,
  configuration: { types },
  isRequired,
  value: { taxId, type, isNotAValidDocumentHolder },
  onChange,
  onNext,
  isLoading,
}: Props) {
  const translate = useTranslate();
  const answer = buildNationalityTaxIdAnswer({ nationality, taxId, type: type.type, isRequired, isNotAValidDocumentHolder });
  // With `isRequired` the alternative is neither listed nor shown as chosen, even where the flag
  // is still true from before.
  return (
    <TaxIdPage
      title={titleText}
      description={translate([`Taxes.nationality.instructions.${type.descriptionKey}`, 'Taxes.nationality.instructions'])}
      types={types}
      type={type}
      onTypeChange={(next) => onChange({ type: next })}
      inputTestID="input-nationality-tax-id"
      inputLabelKey="Taxes.id.inputPlaceholder"
      text={taxId}
      onTextChange={(text) => onChange({ taxId: text })}
      minLength={SHORTEST_NATIONALITY_ID}
      alternatives={isRequired ? [] : [{ id: NOT_A_HOLDER, title: translate('Taxes.nationality.not-a-holder') }]}
      chosenAlternative={!isRequired && isNotAValidDocumentHolder ? NOT_A_HOLDER : undefined}
      onAlternativeChange={(chosen) => onChange({ isNotAValidDocumentHolder: chosen !== undefined })}
      missing={answer ? undefined : translate('Taxes.id.missing')}
      button={{ text: buttonText, onPress: onNext, loading: isLoading }}
    />
  );
}
