import { holdWhile } from '@/core/ui/components/globalLoader';
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { getCustomerDealer } from '@/store/customer/customer';
import { useSetPersonalDetails } from './settingsDetails';
import { updateAddressSecondTaxIdScreen, updateAddressTaxIdScreen } from './tax-ids/updateAddressTaxIdScreens';
import { getCountryTaxesConfiguration, useGetCountriesTaxesConfigurations } from './taxConfigurations';
import { useUpdateAddressStore } from './updateAddressStore';

// Whoever leaves a change of address empties the store: nothing more is asked or sent then.
// Nobody goes back while they wait: what they changed then would be sent with what they had typed before, or be lost.

/** Sends the new address, with the tax countries that go with it. */
export async function submitAddressInformation(): Promise<void> {
  const { address, countryCode, taxCountryCode, secondTaxCountryCode, ...state } = useUpdateAddressStore.getState();
  if (!countryCode) return;
  const taxCountries = [state.taxConfiguration, state.secondTaxConfiguration].filter((info) => info !== undefined);
  const stamp = getSessionStamp();
  const body = {
    address: { ...address, countryCode },
    ...(taxCountries.length > 0 && { taxCountries, isTaxConsentAccepted: true }),
    ...(taxCountryCode && { taxesCountryCodes: { primary: taxCountryCode, secondary: secondTaxCountryCode } }),
  };
  const result = await holdWhile(useSetPersonalDetails.execute({ body }));
  // What follows is about the address of whoever sent it.
  if (!isCurrentCustomer(stamp)) return;
  if (!result.ok) {
    state.setRefused();
    return result.error.handle();
  }
  state.setAddressSubmitted(true);
  state.onSubmitted?.();
}

type Slot = 'primary' | 'secondary';

/** Asks for the identifiers that are missing, one country after the other, then sends the address. */
export async function completeUpdateAddressTaxStep(from: Slot = 'primary'): Promise<void> {
  const { taxCountryCode, secondTaxCountryCode, taxConfiguration, secondTaxConfiguration, isRefused } = useUpdateAddressStore.getState();
  const slots = [
    { countryCode: from === 'primary' ? taxCountryCode : undefined, info: taxConfiguration, screen: updateAddressTaxIdScreen },
    { countryCode: secondTaxCountryCode, info: secondTaxConfiguration, screen: updateAddressSecondTaxIdScreen },
  ];
  for (const { countryCode, info, screen } of slots) {
    if (!countryCode || (info?.taxId && !isRefused)) continue;
    const configurations = await holdWhile(useGetCountriesTaxesConfigurations.execute({ query: { dealer: getCustomerDealer() } }));
    if (!useUpdateAddressStore.getState().countryCode) return;
    if (!configurations.ok) return configurations.error.handle();
    const { taxCountryConfiguration: configuration } = getCountryTaxesConfiguration(configurations.data, countryCode);
    if (configuration.types.length > 0) return void (await screen.open({ taxCountry: countryCode, configuration }));
  }
  await submitAddressInformation();
}
