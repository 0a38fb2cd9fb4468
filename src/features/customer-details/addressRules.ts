/*
 * Decides which parts of an address are needed and which texts they accept, by dealer and country.
 * The form's fields are plain strings with nothing missing; the rules are looked up for them field
 * by field, and the final address is built from the same fields. Building it checks nothing, so
 * completeness has to be asked first.
 */
import type { Dealer } from '@/core/schemas/accountKinds';
import type { CustomerAddress } from '@/core/schemas/customer';
import { Predicates } from '@/core/util/predicates';

export const addressFields = ['street', 'building', 'addressLine2', 'city', 'zipCode', 'state'] as const;
export type AddressField = (typeof addressFields)[number];
export type AddressFields = Readonly<Record<AddressField, string>>;

/**
 * Missing and null parts become empty strings, which lets the functions below trim each field
 * without a check.
 */
export const toAddressFields = (address: { [Field in AddressField]?: string | null } = {}): AddressFields =>
  Object.fromEntries(addressFields.map((field) => [field, address[field] ?? ''])) as AddressFields;

/** "12", "12a", "1-3". */
export const isGermanBuildingNumber = (text: string): boolean => text.length <= 20 && /^0*\d{1,5}([^\d].*)?$/.test(text);

export type FieldRule = { isRequired: boolean; isValid: (text: string) => boolean };
export type AddressRules = Readonly<Record<AddressField, FieldRule>>;

/** What the dealer needs to know of an address in that country. */
export function getAddressRules(dealer: Dealer | undefined, countryCode: string, { withoutStateField = false } = {}): AddressRules {
  const isValid = Predicates.hasNoEmojis;
  // A state is asked for only by these two dealers, each in one country.
  const hasState = (dealer === 'ZELVDE' && countryCode === 'DE') || (dealer === 'ZELVAU' && countryCode === 'AU');
  return {
    street: { isRequired: true, isValid },
    building: {
      isRequired: dealer === 'ZELVDE',
      // Depends on the country alone: a dealer that doesn't require a building still refuses "Haus
      // Sonne" in Germany.
      isValid: (text) => isValid(text) && (countryCode !== 'DE' || isGermanBuildingNumber(text)),
    },
    addressLine2: { isRequired: false, isValid },
    city: { isRequired: true, isValid: (text) => isValid(text) && !Predicates.containsNumbers(text) },
    zipCode: { isRequired: countryCode !== 'AE', isValid },
    state: { isRequired: hasState && !withoutStateField, isValid },
  };
}

export const getIsAddressComplete = (fields: AddressFields, rules: AddressRules): boolean =>
  addressFields.every((field) => {
    const text = fields[field].trim();
    // An empty field is judged only by whether it is required. An optional German building may
    // thus stay empty, although the number check refuses an empty text.
    return text === '' ? !rules[field].isRequired : rules[field].isValid(text);
  });

/**
 * The postcode stands after the spread to replace the merely trimmed one: " ls1 " becomes "LS1".
 */
export const buildAddress = (fields: AddressFields, countryCode: string): CustomerAddress => ({
  ...Object.fromEntries(addressFields.map((field) => [field, fields[field].trim()])),
  zipCode: fields.zipCode.trim().toUpperCase(),
  countryCode,
});
