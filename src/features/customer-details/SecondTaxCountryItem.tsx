/*
 * Draws a switch with a country row folded away beneath it, and can shake the two together. The
 * switch's position and the country both belong to the caller. A press on the switch carries no
 * value, so the caller has to flip its own flag; folding the row doesn't forget the country, which
 * is for the caller to do as well.
 */
import type { Ref } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { ListItem } from '@/core/ui/ListItem';
import { CountryChoiceRow } from './CountryChoiceRow';
import { sortTaxCountries } from './taxIdentifiers';

type Props = {
  countries: readonly { id: string; title: string }[];
  taxCountryCode?: string;
  secondTaxCountryCode?: string;
  nationality?: string;
  taxResidentOfMoreThanOneCountry: boolean;
  onTaxResidentOfMoreThanOneCountryChange: () => void;
  onSecondTaxCountryChange: (countryCode: string) => void;
  /** Shaken where the second country is missing. */
  shakeableRef?: Ref<ShakeableHandle>;
};

/** Whether the customer pays taxes in another country too, and in which. */
export function SecondTaxCountryItem({
  countries,
  taxCountryCode,
  secondTaxCountryCode,
  nationality,
  taxResidentOfMoreThanOneCountry,
  onTaxResidentOfMoreThanOneCountryChange,
  onSecondTaxCountryChange,
  shakeableRef,
}: Props) {
  const translate = useTranslate();
  // The first tax country can't be chosen again: with 'DE' as the first, 'DE' is left out here.
  // While there is no first, the list is whole.
  const others = countries.filter(({ id }) => id !== taxCountryCode);
  // Until a second country is chosen, the nationality is passed to the sorting in its place.
  return (
    <CoreAnimations.Shakeable ref={shakeableRef}>
      <ListItem.Master
        testID="second-tax-country-toggle"
        title={translate('TaxCountry.second')}
        switch
        selected={taxResidentOfMoreThanOneCountry}
        bottomSeparator
        onPress={onTaxResidentOfMoreThanOneCountryChange}
      />
      <CoreAnimations.Collapsible collapsed={!taxResidentOfMoreThanOneCountry} comesIntoSight>
        <CountryChoiceRow
          testID="input-second-tax-country"
          label={translate('TaxCountry.secondPayTaxesKey')}
          countryCode={secondTaxCountryCode}
          countries={sortTaxCountries(others, { taxCountryCode: secondTaxCountryCode ?? nationality, nationalityCountryCode: nationality })}
          onCountrySelect={onSecondTaxCountryChange}
        />
      </CoreAnimations.Collapsible>
    </CoreAnimations.Shakeable>
  );
}
