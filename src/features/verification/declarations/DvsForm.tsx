import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import { z } from 'zod';
import { buildCountriesSelectableItems, getCountryNameFromCode } from '@/core/l10n/countries';
import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import { AdaptiveDateSelector } from '@/core/ui/components/AdaptiveDateSelector';
import { selectCountryScreen } from '@/core/ui/components/selectCountryScreen';
import { CoreView } from '@/core/ui/CoreView';
import { FormInput } from '@/core/ui/inputs/FormInput';
import { PickerField } from '@/core/ui/inputs/PickerField';
import { addYears, getToday, readCalendarDate } from '@/core/util/calendarDate';
import { SelectorInput } from '@/features/customer-details/SelectorInput';
import { useGetCountries } from '@/features/customer-details/useGetCountries';
import {
  type DvsCheckData,
  type DvsConfig,
  type SupportedDvsCheckDocument,
  australianMedicareCardColors,
  australianStates,
  useGetDvsValidations,
} from '../dvsCheck';
import { type DvsField, dvsFields, getIsNumberValid, getMinLength } from './dvsFields';

type Props = {
  /** Its `validate` shows what is missing or wrong. */
  ref?: Ref<{ validate: () => void }>;
  data: DvsCheckData;
  onChange: (change: Partial<DvsCheckData>) => void;
  patterns: Patterns;
};
type Patterns = Partial<Record<DvsField, string | null>>;

/** How the numbers on the customer's document are written. */
export function useDvsPatterns({ type, issuingCountry }: DvsCheckData, { validations = {} }: DvsConfig): Patterns {
  const passports = useGetDvsValidations(type === 'passport' && issuingCountry ? { query: { countryCode: issuingCountry } } : null);
  const patterns: Record<SupportedDvsCheckDocument, Patterns> = {
    passport: { documentNumber: passports.data?.validationRegex },
    'driving-licence': {
      drivingLicenceNumber: validations.drivingLicenseNumberRegex,
      documentNumber: validations.drivingLicenseDocumentNumberRegex,
    },
    'medicare-card': {
      documentNumber: validations.medicareCardNumberRegex,
      referenceNumber: validations.medicareCardReferenceNumberRegex,
    },
  };
  return patterns[type];
}

const required = z.string().min(1);
const getName = (field: DvsField) => field.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);
const labels: Record<DvsField, TextKey> = {
  issuingCountry: 'identity-verification.dvs-check.issuing-country',
  issuingState: 'identity-verification.dvs-check.issuing-state',
  documentNumber: 'identity-verification.dvs-check.document-number',
  drivingLicenceNumber: 'identity-verification.dvs-check.driving-licence-number',
  referenceNumber: 'identity-verification.dvs-check.reference-number',
  cardColour: 'identity-verification.dvs-check.card-colour',
  dateOfExpiry: 'identity-verification.dvs-check.date-of-expiry',
};
const states = Object.entries(australianStates).map(([id, title]) => ({ id, title }));

/** What is printed on the document. */
export function DvsForm({ ref, data, onChange, patterns }: Props) {
  const translate = useTranslate();
  const handles = useRef<Partial<Record<DvsField, (() => void) | null>>>({});
  useImperativeHandle(ref, () => ({
    validate() {
      for (const validate of Object.values(handles.current)) validate?.();
    },
  }));
  const openCountries = async () => {
    const result = await useGetCountries.execute({});
    if (!result.ok) return result.error.handle();
    await selectCountryScreen.open({
      countries: buildCountriesSelectableItems(result.data, translate),
      selectedCountryCode: data.issuingCountry,
      onCountrySelect: (issuingCountry) => onChange({ issuingCountry }),
    });
  };

  const getLabel = (field: DvsField) => translate([`identity-verification.dvs-check.${data.type}.${getName(field)}`, labels[field]]);
  const getPickerProps = (field: DvsField) => ({
    ref: (handle: { validate: (options: { scrollIntoView: boolean }) => unknown } | null) =>
      void (handles.current[field] = handle && (() => void handle.validate({ scrollIntoView: false }))),
    label: getLabel(field),
    validation: required,
    testID: `input-${getName(field)}`,
  });
  const draw: Partial<Record<DvsField, () => ReactNode>> = {
    issuingCountry: () => (
      <PickerField
        {...getPickerProps('issuingCountry')}
        borderRadius={10}
        value={data.issuingCountry ? getCountryNameFromCode(data.issuingCountry, translate) : ''}
        onPress={openCountries}
      />
    ),
    issuingState: () => (
      <SelectorInput
        {...getPickerProps('issuingState')}
        items={states}
        selectedItemId={data.issuingState}
        onValueChange={(issuingState) => onChange({ issuingState })}
      />
    ),
    cardColour: () => (
      <SelectorInput
        {...getPickerProps('cardColour')}
        items={australianMedicareCardColors.map((id) => ({ id, title: translate(`identity-verification.dvs-check.card-colour.${id}`) }))}
        selectedItemId={data.cardColour}
        onValueChange={(cardColour) => onChange({ cardColour })}
      />
    ),
    dateOfExpiry: () => (
      <AdaptiveDateSelector
        ref={(handle) => void (handles.current.dateOfExpiry = handle && (() => handle.shake()))}
        label={getLabel('dateOfExpiry')}
        value={readCalendarDate(data.dateOfExpiry)}
        onChange={(dateOfExpiry) => onChange({ dateOfExpiry })}
        minimumDate={getToday()}
        maximumDate={addYears(getToday(), 20)}
        testID="input-date-of-expiry"
      />
    ),
  };
  const drawNumber = (field: DvsField) => (
    <FormInput
      ref={(handle) => void (handles.current[field] = handle && (() => void handle.validate(false)))}
      label={getLabel(field)}
      value={data[field] ?? ''}
      onChange={(number) => onChange({ [field]: number.toUpperCase() })}
      maxLength={128}
      shouldValidate
      isRequired
      minLength={getMinLength(field)}
      validations={[{ isValid: (number) => getIsNumberValid(number, patterns[field]), error: translate('Error.invalid') }]}
      returnKeyType="done"
      // While an Android keyboard composes a word, a letter that comes back as another one is typed twice.
      nativeTextInputProperties={{ autoCapitalize: 'characters', autoCorrect: false, spellCheck: false }}
      testID={`input-${getName(field)}`}
    />
  );
  return (
    <CoreView gap={12}>
      {dvsFields[data.type].map((field) => (
        <CoreView key={`${data.type} ${field}`}>{(draw[field] ?? (() => drawNumber(field)))()}</CoreView>
      ))}
    </CoreView>
  );
}
