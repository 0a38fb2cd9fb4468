import { useMemo, useRef, useState } from 'react';
import { buildCountriesSelectableItems, getCountryNameFromCode } from '@/core/l10n/countries';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { Missing } from '@/core/ui/components/Missing';
import { selectCountryScreen } from '@/core/ui/components/selectCountryScreen';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { PickerField } from '@/core/ui/inputs/PickerField';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { EmptyArray } from '@/core/util/empty';
import { useBusy } from '@/core/util/hooks';
import { AddressFormFields } from '@/features/customer-details/AddressFormFields';
import { useGetAddressLookupConfigEndpoint } from '@/features/customer-details/addressLookup';
import { buildAddress, getAddressRules, getIsAddressComplete, toAddressFields } from '@/features/customer-details/addressRules';
import { CountryChoiceRow } from '@/features/customer-details/CountryChoiceRow';
import { SecondTaxCountryItem } from '@/features/customer-details/SecondTaxCountryItem';
import { useGetUpdateAddressConfiguration } from '@/features/customer-details/settingsDetails';
import { useValidateTaxCountry } from '@/features/customer-details/taxCountryEndpoints';
import { sortTaxCountries } from '@/features/customer-details/taxIdentifiers';
import { completeUpdateAddressTaxStep } from '@/features/customer-details/updateAddress';
import { useUpdateAddressStore } from '@/features/customer-details/updateAddressStore';
import { useGetCountries } from '@/features/customer-details/useGetCountries';
import { useCustomerDealer } from '@/store/customer/customer';

/** The new address, and for another country where the customer pays taxes from now on. */
export function UpdateAddressScreenContent() {
  const configuration = useGetUpdateAddressConfiguration({});
  const { currentResidencyCode, countriesInfo } = configuration.data ?? {};
  const { countryCode = currentResidencyCode } = useUpdateAddressStore();
  const lookup = useGetAddressLookupConfigEndpoint(countryCode ? { query: { countryCode } } : null);
  // Without its list of states one can still be typed.
  const states = lookup.data?.states ?? (lookup.error ? EmptyArray : undefined);
  // Who moves abroad is asked where they pay taxes.
  const isAbroad = countryCode !== currentResidencyCode;
  const taxCountries = useGetCountries(isAbroad ? {} : null);
  if (!countryCode || !currentResidencyCode || !countriesInfo || !states || (isAbroad && !taxCountries.data))
    return <Missing of={[configuration, lookup, taxCountries]} />;
  return (
    <Form
      // Another country takes back what stands below.
      key={countryCode}
      countryCode={countryCode}
      residencyCode={currentResidencyCode}
      countries={countriesInfo}
      states={states}
    />
  );
}

type Props = {
  countryCode: string;
  /** Where the customer has lived so far. */
  residencyCode: string;
  countries: readonly { countryCode: string; supported: boolean; priority: number }[];
  states: readonly string[];
};

function Form({ countryCode, residencyCode, countries, states }: Props) {
  const translate = useTranslate();
  const isAbroad = countryCode !== residencyCode;
  const dealer = useCustomerDealer();
  const store = useUpdateAddressStore();
  const rules = getAddressRules(dealer, countryCode);
  const [fields, setFields] = useState(() => toAddressFields(store.address));
  useAskBeforeLosing(() => Object.values(fields).some((text) => text.trim()));
  const fieldsRef = useRef<{ validate: () => void }>(null);
  const [isAsked, setIsAsked] = useState(false);
  const [hasSecond, setHasSecond] = useState(store.secondTaxCountryCode !== undefined);
  const secondTaxCountry = useShakeableRef();
  const missing = !getIsAddressComplete(fields, rules)
    ? 'Address.missing'
    : hasSecond && !store.secondTaxCountryCode
      ? 'update-address.second-tax-country-missing'
      : undefined;
  const isComplete = !missing;

  const choices = useMemo(() => {
    const supported = countries.filter((country) => country.supported).map((country) => [country.countryCode, country]);
    return buildCountriesSelectableItems(Object.fromEntries(supported), translate);
  }, [countries, translate]);
  const list = selectCountryScreen.useOpen(() => ({
    countries: choices,
    selectedCountryCode: countryCode,
    onCountrySelect(code) {
      if (code === countryCode) return;
      store.setCountryCode(code);
      if (code !== residencyCode) store.setTaxCountryCode(code);
    },
  }));
  const taxCountries = useGetCountries(isAbroad ? {} : null).data;
  const taxChoices = useMemo(
    // Who moves may still pay taxes where they have lived.
    () => sortTaxCountries(buildCountriesSelectableItems(taxCountries ?? {}, translate), { taxCountryCode: residencyCode }),
    [residencyCode, taxCountries, translate],
  );

  const [isBusy, submit] = useBusy(async () => {
    if (!isComplete) {
      setIsAsked(true);
      fieldsRef.current?.validate();
      if (hasSecond && !store.secondTaxCountryCode) secondTaxCountry.current?.shake('choice');
      return;
    }
    const { taxCountryCode, secondTaxCountryCode } = store;
    if (isAbroad && taxCountryCode) {
      const body = {
        primaryTaxCountryCode: taxCountryCode,
        secondaryTaxCountryCode: secondTaxCountryCode,
        countryOfResidence: countryCode,
      };
      const check = await holdWhile(useValidateTaxCountry.execute({ body }));
      if (!check.ok) return check.error.handle();
    }
    if (store.countryCode === undefined) store.setCountryCode(countryCode);
    store.setAddress(buildAddress(fields, countryCode));
    await completeUpdateAddressTaxStep();
  });
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, gap: 12 }}
      bottomActionsProps={{
        description: translate((isAsked && missing) || 'update-address.proof'),
        primaryButton: {
          testID: 'next-button',
          text: translate('UIControls.update'),
          faded: !isComplete,
          loading: isBusy,
          onPress: submit,
        },
      }}
    >
      <PickerField
        testID="input-address-country"
        label={translate('update-address.country')}
        value={getCountryNameFromCode(countryCode, translate)}
        onPress={list}
      />
      <AddressFormFields
        ref={fieldsRef}
        fields={fields}
        onFieldChange={(field, text) => setFields((before) => ({ ...before, [field]: text }))}
        rules={rules}
        states={states}
      />
      {isAbroad && taxCountries && (
        <CoreView marginHorizontal={-DefaultScrollViewPadding}>
          <GroupHeader title={translate('update-address.taxes')} />
          <CountryChoiceRow
            testID="input-tax-country"
            label={translate('update-address.country')}
            countryCode={store.taxCountryCode}
            countries={taxChoices.filter(({ id }) => id !== store.secondTaxCountryCode)}
            onCountrySelect={store.setTaxCountryCode}
          />
          <SecondTaxCountryItem
            countries={taxChoices}
            taxCountryCode={store.taxCountryCode}
            secondTaxCountryCode={store.secondTaxCountryCode}
            taxResidentOfMoreThanOneCountry={hasSecond}
            onTaxResidentOfMoreThanOneCountryChange={() => {
              if (hasSecond) store.setSecondTaxCountryCode(undefined);
              setHasSecond(!hasSecond);
            }}
            onSecondTaxCountryChange={store.setSecondTaxCountryCode}
            shakeableRef={secondTaxCountry}
          />
        </CoreView>
      )}
    </CoreScrollView>
  );
}
