/*
 * Lets the customer pick the country of an address and then leads on to the address form for it.
 * The choice starts from the given country and lives only in this screen until the button is
 * pressed. The press fetches the lookup settings of that country, and the form gets these together
 * with the code and the same change handler, so this screen itself saves nothing.
 */
import { useMemo, useState } from 'react';
import { buildCountriesSelectableItems } from '@/core/l10n/countries';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { SearchSelectableList } from '@/core/ui/components/SearchSelectableList';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import { fetchAddressLookupConfig } from '../addressLookup';
import { type AddressCountryParams, personalDetailsAddressFormScreen } from './addressScreens';

export function AddressCountryScreenContent({
  address,
  initialCountryCode,
  countries,
  onAddressChange,
}: ScreenProps<AddressCountryParams>) {
  const translate = useTranslate();
  const [countryCode, setCountryCode] = useState(initialCountryCode);
  const items = useMemo(() => buildCountriesSelectableItems(countries, translate), [countries, translate]);
  const isMounted = useIsMounted();
  const [isBusy, next] = useBusy(async () => {
    // The button is disabled without a choice as well; here the check also narrows the code to a
    // string for the calls below.
    if (!countryCode) return;
    // Another choice meanwhile would get the form for this one.
    const config = await holdWhile(fetchAddressLookupConfig(countryCode));
    // The customer may have left while the settings were loading. Without this the form would
    // open, or an error show, over whatever screen came next.
    if (!isMounted()) return;
    if (!config.ok) return config.error.handle();
    await personalDetailsAddressFormScreen.open({
      // Another country's address is no beginning.
      address: address?.countryCode === countryCode ? address : undefined,
      countryCode,
      addressLookupConfig: config.data,
      onAddressChange,
    });
  });
  return (
    <SearchSelectableList
      headerText={translate('Country.choose')}
      items={items}
      selectedItemId={countryCode}
      onSelect={setCountryCode}
      bottomActionsProps={{
        primaryButton: {
          text: translate('UIControls.continue'),
          faded: !countryCode,
          disabled: !countryCode,
          loading: isBusy,
          onPress: next,
        },
      }}
    />
  );
}
