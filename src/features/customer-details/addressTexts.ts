import { getCountryNameFromCode } from '@/core/l10n/countries';
import type { Translate } from '@/core/l10n/translate';
import type { CustomerAddress } from '@/core/schemas/customer';
import { Predicates } from '@/core/util/predicates';

const join = (...parts: (string | undefined)[]): string => parts.filter(Predicates.isNotEmpty).join(', ');

/** Enough to tell it from others. @public */
export const getAddressSelectionTitle = ({ building, street, addressLine2, city }: CustomerAddress): string =>
  join(building, street || addressLine2, city);

/** There the postcode is the last line of an address; elsewhere it stands before the town. */
const countriesWithLastPostcode = ['GB', 'IE', 'AU', 'US'];

export const getTownWithPostcode = ({ zipCode, city, countryCode = '' }: CustomerAddress): string =>
  countriesWithLastPostcode.includes(countryCode) ? join(city, zipCode) : [zipCode, city].filter(Predicates.isNotEmpty).join(' ');

/** All of it, in one line. */
export const buildFormattedAddress = (
  { building, street, addressLine1, addressLine2, zipCode, city, state, countryCode }: CustomerAddress,
  translate: Translate,
): string =>
  join(building, street || addressLine1, addressLine2, city, state, zipCode, countryCode && getCountryNameFromCode(countryCode, translate));

/**
 * Marks what matches the search, for a text whose markup is read. The text itself is foreign: none of its own signs counts as markup.
 * `highlight` names the matches: "0-3,7-9".
 */
export function highlighSearchHitText(text: string, highlight?: string): string {
  const ranges = highlight?.split(',').map((range) => range.split('-').map(Number)) ?? [];
  const isStart = (index: number) => ranges.some(([start]) => start === index);
  const isEnd = (index: number) => ranges.some(([, end]) => end === index);
  return text
    .split('')
    .map((sign, index) => `${isStart(index) ? '<ac>' : ''}${sign === '<' ? '<\u2060' : sign}${isEnd(index + 1) ? '</ac>' : ''}`)
    .join('');
}
