import type { Feature } from '@/core/centralStore/feature';
import { hasOtherTabs } from '@/platform/otherTabs';
import { getCustomerCountryOfResidence } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { onReturnToApp } from '@/store/session/sessionSteps';
import { takeGoogleCookiesConsentOfOtherTabs } from './googleCookiesConsent';
import {
  markPersonalDetailsStale,
  useGetSettingsPersonalDetailsEndpoint,
  useGetUpdateAddressConfiguration,
  useSetPersonalDetails,
} from './settingsDetails';

function noteNewAddress(countryCode: string | undefined): void {
  if (countryCode && countryCode !== getCustomerCountryOfResidence()) Customer.mutations.setCustomerCountryOfResidence(countryCode);
  useGetUpdateAddressConfiguration.invalidate({});
  Customer.cache.invalidateCustomerAddress();
}

export const customerDetails: Feature = {
  start() {
    setCustomerCallbacks({ markPersonalDetailsStale });
    onReturnToApp(markPersonalDetailsStale);
    if (hasOtherTabs) onReturnToApp(takeGoogleCookiesConsentOfOtherTabs);

    // Without an answer, only the service knows what holds now.
    useSetPersonalDetails.onWillExecute(({ body: { address } }) => ({
      undo() {},
      async refetch() {
        const details = await useGetSettingsPersonalDetailsEndpoint.execute({}, { staleAfterMs: 0 });
        if (address && details.ok) noteNewAddress(details.data.countryCode);
        return details;
      },
    }));
    useSetPersonalDetails.onDidExecute((_data, { body: { phone, address } }) => {
      if (phone !== undefined) {
        useGetSettingsPersonalDetailsEndpoint.updateData({}, ({ properties }) => {
          const property = properties.find(({ key }) => key === 'phone');
          if (property?.value) property.value = phone;
        });
      }
      if (address) noteNewAddress(address.countryCode);
      // The service may have more to say of it: an address that waits to be proven, say.
      markPersonalDetailsStale();
    });
  },
};
