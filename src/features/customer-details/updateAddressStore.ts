import type { CustomerAddress } from '@/core/schemas/customer';
import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import { createCustomerStore } from '@/core/util/stores';

type NewAddress = {
  countryCode?: string;
  address?: CustomerAddress;
  taxCountryCode?: string;
  secondTaxCountryCode?: string;
  /** The identifier of each tax country, or why there is none. */
  taxConfiguration?: AccountSetupTaxInfo;
  secondTaxConfiguration?: AccountSetupTaxInfo;
  addressSubmitted: boolean;
  /** The service hasn't taken it: the identifiers are looked over again. */
  isRefused?: boolean;
  /** What follows once the service has the address. */
  onSubmitted?: () => void;
};

type State = NewAddress & {
  /** Empties it for another change of address; without `onSubmitted`, once the customer has left this one. */
  begin: (onSubmitted?: () => void) => void;
  /** Another country takes everything else back. */
  setCountryCode: (countryCode: string) => void;
  setAddress: (address: CustomerAddress) => void;
  setTaxCountryCode: (countryCode: string) => void;
  setSecondTaxCountryCode: (countryCode: string | undefined) => void;
  setTaxConfiguration: (info: AccountSetupTaxInfo) => void;
  setSecondTaxConfiguration: (info: AccountSetupTaxInfo) => void;
  setAddressSubmitted: (addressSubmitted: boolean) => void;
  setRefused: () => void;
};

const nothing = {
  address: undefined,
  taxCountryCode: undefined,
  secondTaxCountryCode: undefined,
  taxConfiguration: undefined,
  secondTaxConfiguration: undefined,
};

/** The new address, until it is sent. */
export const useUpdateAddressStore = createCustomerStore<State>((set) => ({
  addressSubmitted: false,
  begin: (onSubmitted) => set({ ...nothing, countryCode: undefined, addressSubmitted: false, isRefused: false, onSubmitted }),
  setCountryCode: (countryCode) => set({ ...nothing, countryCode }),
  setAddress: (address) => set({ address }),
  setTaxCountryCode: (taxCountryCode) => set({ taxCountryCode, taxConfiguration: undefined }),
  setSecondTaxCountryCode: (secondTaxCountryCode) => set({ secondTaxCountryCode, secondTaxConfiguration: undefined }),
  setTaxConfiguration: (taxConfiguration) => set({ taxConfiguration }),
  setSecondTaxConfiguration: (secondTaxConfiguration) => set({ secondTaxConfiguration }),
  setAddressSubmitted: (addressSubmitted) => set({ addressSubmitted }),
  setRefused: () => set({ isRefused: true }),
}));
