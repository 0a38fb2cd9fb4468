import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { AddressForm } from '../AddressForm';
import type { AddressFormParams } from '../addressScreens';

export const AddressFormScreenContent = ({
  address,
  countryCode,
  addressLookupConfig,
  onAddressChange,
  navigation,
}: ScreenProps<AddressFormParams>) => (
  <AddressForm
    title={useTranslate()('Address.title.other')}
    initialData={address}
    countryCode={countryCode}
    addressLookupConfig={addressLookupConfig}
    skipInfoScreen
    onSubmit={(next) => {
      onAddressChange(next);
      // With the choice of the country before it, which may have begun the modal.
      if (navigation && navigation.indexInStack > 1) navigation.goBack(2);
      else navigation?.close();
    }}
  />
);
