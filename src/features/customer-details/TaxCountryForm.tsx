/*
 * Asks for one or two tax countries and whether the customer is a US person. `useTaxCountryForm`
 * turns the countries into list items, remembers whether a second one is wanted and returns
 * `form`, the props of `TaxCountryForm`, along with `isComplete` and `check()`. The answers live
 * with the caller, who merges each partial change; only the switch and the handle for shaking are
 * kept here.
 */
import { useMemo, useState } from 'react';
import { buildCountriesSelectableItems } from '@/core/l10n/countries';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Country } from '@/core/schemas/countries';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { CountryChoiceRow } from './CountryChoiceRow';
import { SecondTaxCountryItem } from './SecondTaxCountryItem';
import { UsPersonListItem } from './tax-ids/UsPersonListItem';
import { sortTaxCountries } from './taxIdentifiers';

/**
 * An undefined second country doesn't tell whether the switch is off or still waits for a choice;
 * `hasSecond` does.
 */
export type TaxCountries = { taxCountryCode?: string; secondTaxCountryCode?: string; isUSPerson: boolean };

type Options = {
  countries: Readonly<Record<string, Pick<Country, 'priority'>>>;
  nationality?: string;
  value: TaxCountries;
  /** Takes what has changed. */
  onChange: (change: Partial<TaxCountries>) => void;
};

/** The form's state beside its value, which the caller keeps. */
export function useTaxCountryForm({ countries, nationality, value, onChange }: Options) {
  const translate = useTranslate();
  // Depends on the identity of `countries`, so a caller that makes a new object on each render has
  // the list built anew each time.
  const items = useMemo(() => buildCountriesSelectableItems(countries, translate), [countries, translate]);
  // Read from the value on the first render only. A second country that arrives later doesn't turn
  // the switch on, so the value has to be there before the form mounts.
  const [hasSecond, setHasSecond] = useState(value.secondTaxCountryCode !== undefined);
  const secondTaxCountry = useShakeableRef();
  return {
    form: {
      countries: items,
      nationality,
      value,
      onChange,
      hasSecond,
      // Turning the switch off drops the second country too, or it would stay in the value unseen.
      // The key is passed with an explicit undefined, because leaving it out would keep the old
      // code when the change is merged.
      onHasSecondChange() {
        if (hasSecond) onChange({ secondTaxCountryCode: undefined });
        setHasSecond(!hasSecond);
      },
      secondTaxCountry,
    },
    isComplete: hasSecond ? value.secondTaxCountryCode !== undefined : value.taxCountryCode !== undefined,
    /** Whether the customer may go on. If not, it shows what is missing. */
    check(): boolean {
      // Missing only while the switch is on; with it off, having no second country is as it should
      // be.
      const isMissing = hasSecond && value.secondTaxCountryCode === undefined;
      if (isMissing) secondTaxCountry.current?.shake('choice');
      return !isMissing;
    },
  };
}

/** Where the customer pays taxes. Stands on a page with the usual margin, and fills its width. */
export function TaxCountryForm({
  countries,
  nationality,
  value: { taxCountryCode, secondTaxCountryCode, isUSPerson },
  onChange,
  hasSecond,
  onHasSecondChange,
  secondTaxCountry,
}: ReturnType<typeof useTaxCountryForm>['form']) {
  const translate = useDealerSpecificTranslate();
  // Each list leaves out the other's choice: the second country goes here, the first in
  // `SecondTaxCountryItem`. The same country therefore can't be picked twice.
  const firstChoices = countries.filter(({ id }) => id !== secondTaxCountryCode);
  // The negative margin undoes the page's own, and the rows pad their content by the same amount,
  // so texts stay aligned while separators reach the edge.
  return (
    <CoreView marginHorizontal={-DefaultScrollViewPadding}>
      <CountryChoiceRow
        testID="input-tax-country"
        label={translate('TaxCountry.payTaxesKey')}
        countryCode={taxCountryCode}
        countries={sortTaxCountries(firstChoices, { taxCountryCode, nationalityCountryCode: nationality })}
        onCountrySelect={(countryCode) => onChange({ taxCountryCode: countryCode })}
      />
      <SecondTaxCountryItem
        {...{ countries, taxCountryCode, secondTaxCountryCode, nationality }}
        taxResidentOfMoreThanOneCountry={hasSecond}
        onTaxResidentOfMoreThanOneCountryChange={onHasSecondChange}
        onSecondTaxCountryChange={(countryCode) => onChange({ secondTaxCountryCode: countryCode })}
        shakeableRef={secondTaxCountry}
      />
      <UsPersonListItem isUSPerson={isUSPerson} onUSPersonChange={(isPerson) => onChange({ isUSPerson: isPerson })} />
    </CoreView>
  );
}
