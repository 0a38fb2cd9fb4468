import type { Country } from '@/core/schemas/countries';
import { getLocaleFromLanguageCode } from './locales';
import { localisationStore } from './localisationStore';
import type { Translate } from './translate';

/** Its code where the language has no name for it. */
export const getCountryNameFromCode = (countryCode: string, translate: Translate): string =>
  translate([`Country.${countryCode}`]) ?? countryCode;

export type CountryItem = { id: string; title: string; priority: number };

/** By name, as the customer's language sorts. */
export function buildCountriesSelectableItems(
  countries: Readonly<Record<string, Pick<Country, 'priority'>>>,
  translate: Translate,
): CountryItem[] {
  const { compare } = new Intl.Collator(getLocaleFromLanguageCode(localisationStore.getState().currentTranslationLanguageCode));
  return Object.entries(countries)
    .map(([id, { priority }]) => ({ id, title: getCountryNameFromCode(id, translate), priority }))
    .toSorted((a, b) => compare(a.title, b.title));
}
