import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { Country } from '@/core/schemas/countries';
import type { CustomerAddress } from '@/core/schemas/customer';
import type { AddressLookupConfig } from '../addressLookup';

type Params = {
  address?: CustomerAddress;
  /** The form stays as it is when the answer is false. */
  onAddressChange: (address: CustomerAddress) => unknown;
};

export type AddressFormParams = Params & { countryCode: string; addressLookupConfig: AddressLookupConfig };

export const personalDetailsAddressFormScreen = registerScreen<AddressFormParams>({
  id: 'personalDetailsAddressForm',
  header: { getTitle: (translate) => translate('label.address') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./AddressFormScreenContent').then((module) => module.AddressFormScreenContent)),
});

export type AddressCountryParams = Params & { initialCountryCode?: string; countries: Readonly<Record<string, Country>> };

/** Leads on to the address in the chosen country. Both go once it is there: link the two where you ask for an address. */
export const personalDetailsAddressCountryScreen = registerScreen<AddressCountryParams>({
  id: 'personalDetailsAddressCountry',
  header: { getLabel: (translate) => translate('Country.choose') },
  layouts: LayoutPresets.SingleColumn([personalDetailsAddressFormScreen.id]),
  content: lazy(() => import('./AddressCountryScreenContent').then((module) => module.AddressCountryScreenContent)),
});
