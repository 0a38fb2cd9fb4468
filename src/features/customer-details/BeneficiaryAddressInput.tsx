/*
 * Lets the customer give an address, starting from a country screen, and shows the present one as
 * a picker field. The hook fetches the countries, opens the country screen with them and hands
 * each changed address back together with its formatted text. The field keeps nothing itself, so
 * the caller has to store what it gets and pass it in again for the change to be seen.
 */
import { z } from 'zod';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CustomerAddress } from '@/core/schemas/customer';
import { PickerField, type PickerFieldProps } from '@/core/ui/inputs/PickerField';
import { useEventCallback } from '@/core/util/hooks';
import { getCustomerCountryOfResidence } from '@/store/customer/customer';
import { personalDetailsAddressCountryScreen } from './address/addressScreens';
import { buildFormattedAddress } from './addressTexts';
import { useGetCountries } from './useGetCountries';

type Change = (address: CustomerAddress, formattedAddress: string) => unknown;

/** Asks for the country, then for the address. */
export function useOpenBeneficiaryAddressFlow({ address, onAddressChange }: { address: CustomerAddress; onAddressChange: Change }) {
  const translate = useTranslate();
  // On its way before it is needed.
  useGetCountries({});
  return useEventCallback(async () => {
    const countries = await useGetCountries.execute({});
    // Without countries the screen isn't opened: the error deals with itself and the flow ends.
    if (!countries.ok) return countries.error.handle();
    // An empty country code counts as none here, because of `||`, and the country of residence
    // then stands in.
    await personalDetailsAddressCountryScreen.open({
      address,
      initialCountryCode: address.countryCode || getCustomerCountryOfResidence(),
      countries: countries.data,
      // Formats the new address, as the one in the props is still the old one at this point.
      onAddressChange: (next) => onAddressChange(next, buildFormattedAddress(next, translate)),
    });
  });
}

type Props = Omit<PickerFieldProps, 'label' | 'onPress' | 'validation' | 'icon'> & { address: CustomerAddress; onAddressChange: Change };

/** A field for an address, shown in one line. */
export function BeneficiaryAddressInput({ address, onAddressChange, ...props }: Props) {
  const translate = useTranslate();
  return (
    <PickerField
      testID="input-address"
      {...props}
      label={translate('personal-details.item.address')}
      icon="direction-direction-forward-thickness-default"
      validation={z.string().min(2, translate('Error.invalid'))}
      onPress={useOpenBeneficiaryAddressFlow({ address, onAddressChange })}
    />
  );
}
