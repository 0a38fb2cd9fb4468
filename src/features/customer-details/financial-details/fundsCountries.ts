import { type CountryItem, buildCountriesSelectableItems } from '@/core/l10n/countries';
import type { Translate } from '@/core/l10n/translate';

/** By their priority, then by name. */
export const buildMyAccountCountriesSelectableList = (
  countries: readonly { countryCode: string; priority: number }[],
  translate: Translate,
): CountryItem[] =>
  buildCountriesSelectableItems(Object.fromEntries(countries.map((country) => [country.countryCode, country])), translate)
    .filter(({ title }) => title !== '')
    .toSorted((a, b) => a.priority - b.priority);
