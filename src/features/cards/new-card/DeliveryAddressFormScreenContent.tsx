/*
 * Wraps the general address form for card delivery and passes what was entered back to the opener
 * in the shape the card screens use.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { AddressForm } from '@/features/customer-details/AddressForm';
import type { AddressLookupConfig } from '@/features/customer-details/addressLookup';
import type { CustomerAddressForCards } from '../cardSchemas';

type Params = {
  countryCode: string;
  addressLookupConfig: AddressLookupConfig;
  onDeliveryAddressChange: (address: CustomerAddressForCards) => void;
};

export const DeliveryAddressFormScreenContent = ({
  countryCode,
  addressLookupConfig,
  onDeliveryAddressChange,
  navigation,
}: ScreenProps<Params>) => (
  <AddressForm
    title={useTranslate()('cards.new-card.delivery.question')}
    countryCode={countryCode}
    addressLookupConfig={addressLookupConfig}
    skipInfoScreen
    withoutStateField
    onSubmit={({ street, addressLine2 = '', building = '', zipCode, city, state = '' }, noteSaved) => {
      // Fields left out become empty strings. Eligibility is set to true without another check, as
      // the opener takes the country from the list of delivery countries. The opener also adds the
      // country code.
      onDeliveryAddressChange({ street, addressLine2, building, zipCode, city, state, isEligibleForCardDelivery: true });
      noteSaved();
      navigation?.close();
    }}
  />
);
