/*
 * Shows the address form as a screen of its own and hands what is submitted to the caller's change
 * handler. Only when that accepts the address does the screen go away, and the button stays busy
 * until then.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { CustomerAddress } from '@/core/schemas/customer';
import { useBusy } from '@/core/util/hooks';
import { AddressForm } from '../AddressForm';
import type { AddressFormParams } from './addressScreens';

export function AddressFormScreenContent({
  address,
  countryCode,
  addressLookupConfig,
  onAddressChange,
  navigation,
}: ScreenProps<AddressFormParams>) {
  const [isBusy, submit] = useBusy(async (next: CustomerAddress, noteSaved: () => void) => {
    // Compared strictly with false, so a handler that returns nothing counts as having accepted
    // the address.
    if ((await onAddressChange(next)) === false) return;
    noteSaved();
    // With the choice of the country before it, which may have begun the modal.
    if (navigation && navigation.indexInStack > 1) navigation.goBack(2);
    else navigation?.close();
  });
  return (
    <AddressForm
      title={useTranslate()('Address.title.other')}
      initialData={address}
      countryCode={countryCode}
      addressLookupConfig={addressLookupConfig}
      skipInfoScreen
      isLoading={isBusy}
      onSubmit={submit}
    />
  );
}
