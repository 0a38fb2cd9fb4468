import type { DvsCheckData, SupportedDvsCheckDocument } from '../dvsCheck';

export type DvsField = Exclude<keyof DvsCheckData, 'type'>;

/** What each document is known by, in the order in which it is asked for. */
export const dvsFields: Record<SupportedDvsCheckDocument, readonly DvsField[]> = {
  passport: ['issuingCountry', 'documentNumber'],
  'driving-licence': ['issuingState', 'drivingLicenceNumber', 'documentNumber'],
  'medicare-card': ['cardColour', 'documentNumber', 'referenceNumber', 'dateOfExpiry'],
};

/** A Medicare card numbers its people from 1 to 9. */
export const getMinLength = (field: DvsField) => (field === 'referenceNumber' ? 1 : 3);

function matches(pattern: string, text: string): boolean {
  try {
    return new RegExp(pattern).test(text);
  } catch {
    // A rule that can't be read refuses nobody: the service looks at the number itself.
    return true;
  }
}

/** Cards print their numbers in groups. */
const joinGroups = (number: string): string => number.replace(/\s/g, '');

export const getIsNumberValid = (number: string, pattern: string | null | undefined): boolean =>
  !pattern || matches(pattern, joinGroups(number));

const pickers = new Set<DvsField>(['issuingCountry', 'issuingState', 'cardColour', 'dateOfExpiry']);

export const getIsDvsDataComplete = (data: DvsCheckData, patterns: Partial<Record<DvsField, string | null>>): boolean =>
  dvsFields[data.type].every((field) => {
    const value = data[field] ?? '';
    return pickers.has(field) ? value !== '' : value.trim().length >= getMinLength(field) && getIsNumberValid(value, patterns[field]);
  });

/** Nothing of another document that the customer began with. */
export const pickDvsData = (data: DvsCheckData): DvsCheckData => ({
  type: data.type,
  ...Object.fromEntries(dvsFields[data.type].map((field) => [field, pickers.has(field) ? data[field] : joinGroups(data[field] ?? '')])),
});
