import { useEffect, useRef, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CustomerAddress } from '@/core/schemas/customer';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { SearchBar } from '@/core/ui/components/SearchBar';
import { SearchNoResults } from '@/core/ui/components/SearchNoResults';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { PageTitle } from '@/core/ui/pages/pageTitle';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useEventCallback, useRefState } from '@/core/util/hooks';
import { dismissKeyboard } from '@/platform/keyboard';
import { useCustomerDealer } from '@/store/customer/customer';
import { addressGroupFlyout } from './address/addressGroupFlyout';
import { AddressHitRow } from './address/AddressHitRow';
import { EnterManuallyButton } from './address/EnterManuallyButton';
import { useAddressSearch } from './address/useAddressSearch';
import { AddressFormFields } from './AddressFormFields';
import { type AddressHit, type AddressLookupConfig, useGetAddressByIdEndpoint, useLookupAddressEndpoint } from './addressLookup';
import { type AddressField, addressFields, buildAddress, getAddressRules, getIsAddressComplete, toAddressFields } from './addressRules';

type Props = {
  /** The question, where it isn't the customer's own address. */
  title?: string;
  initialData?: CustomerAddress;
  countryCode: string;
  addressLookupConfig: AddressLookupConfig;
  /** Begins with the fields, even while they are empty. */
  skipInfoScreen?: boolean;
  withoutStateField?: boolean;
  onAddressPress?: (hit: AddressHit) => void;
  /** For a draft: the address as it is typed, complete or not. Without one, who leaves is asked first. */
  onAddressFormChange?: (address: CustomerAddress) => void;
  /** Called with a complete address only; else the form shows what is missing. `noteSaved`: before the form is closed. */
  onSubmit: (address: CustomerAddress, noteSaved: () => void) => void;
  isLoading?: boolean;
};

/** After the scroll view's own reload button and the title. */
const STICKY = [2];

/** A page for a postal address, which is searched for or typed. */
export function AddressForm({
  title,
  initialData,
  countryCode,
  addressLookupConfig,
  skipInfoScreen = false,
  withoutStateField,
  onAddressPress,
  onAddressFormChange,
  onSubmit,
  isLoading,
}: Props) {
  const translate = useTranslate();
  const dealer = useCustomerDealer();
  const rules = getAddressRules(dealer, countryCode, { withoutStateField });
  /** Nothing that has no field here. */
  const toFields = (address?: Parameters<typeof toAddressFields>[0]) =>
    toAddressFields(withoutStateField ? { ...address, state: undefined } : address);
  const [start] = useState(() => toFields(initialData));
  const [fieldsRef, setFields] = useRefState(start);
  const fields = fieldsRef.current;
  const isComplete = getIsAddressComplete(fields, rules);
  const canSearch = addressLookupConfig.enabled;
  const [hasFields, setHasFields] = useState(skipInfoScreen || !canSearch || fields.street !== '');
  /** Counts what was picked: each gets fields of its own. */
  const [pickCount, setPickCount] = useState(0);
  const [isAsked, setIsAsked] = useState(false);
  const form = useRef<{ validate: () => void }>(null);
  const search = useAddressSearch(countryCode, addressLookupConfig);
  const { result } = search;

  const isChanged = () => addressFields.some((field) => fieldsRef.current[field] !== start[field]);
  const noteSaved = useAskBeforeLosing(() => !onAddressFormChange && isChanged());
  const change = (next: typeof fields) => {
    setFields(next);
    onAddressFormChange?.(buildAddress(next, countryCode));
  };
  /** What the customer does next makes an address on its way obsolete. */
  const latestPick = useRef<AddressHit>(undefined);
  const enterManually = useEventCallback(() => {
    latestPick.current = undefined;
    search.onQueryChange('');
    setHasFields(true);
  });
  const onHitPress = useEventCallback(async (hit: AddressHit): Promise<void> => {
    latestPick.current = hit;
    if (hit.type === 'address-group') {
      const hits = await useLookupAddressEndpoint.execute({
        query: { countryCode, searchQuery: hit.value, addressGroupId: hit.id },
      });
      if (latestPick.current !== hit) return;
      if (!hits.ok) return hits.error.handle();
      dismissKeyboard();
      addressGroupFlyout.closeAll();
      void addressGroupFlyout.open({ title: hit.value, hits: hits.data, onHitPress, onEnterManually: enterManually });
      return;
    }
    onAddressPress?.(hit);
    dismissKeyboard();
    addressGroupFlyout.closeAll();
    startGlobalLoader('without-mask');
    const address = await useGetAddressByIdEndpoint.execute({ query: { id: hit.id } });
    stopGlobalLoader('without-mask');
    if (latestPick.current !== hit) return;
    if (!address.ok) return address.error.handle();
    change(toFields(address.data));
    enterManually();
    setPickCount((count) => count + 1);
  });

  const isFruitless = result.status === 'success' && result.data.length === 0;
  useEffect(() => {
    if (isFruitless) AmplitudeLogger.logEvent('address-search-unsuccessful', { queryLength: result.query.length });
  }, [isFruitless, result]);

  const submit = () => {
    if (isComplete) return onSubmit(buildAddress(fields, countryCode), noteSaved);
    setIsAsked(true);
    form.current?.validate();
  };
  const showsFields = result.status === 'inactive' && hasFields;
  const isFound = pickCount > 0 && showsFields;
  return (
    <CoreScrollView
      stickyHeaderIndices={canSearch ? STICKY : undefined}
      bottomActionsProps={
        showsFields
          ? {
              description: isAsked && !isComplete ? translate('Address.missing') : undefined,
              primaryButton: {
                text: translate('Address.confirm'),
                testID: 'next-button',
                faded: !isComplete,
                loading: isLoading,
                onPress: submit,
              },
            }
          : undefined
      }
    >
      <CoreView paddingHorizontal={DefaultScrollViewPadding}>
        <PageTitle description={showsFields ? undefined : translate('Address.description')}>
          {isFound ? translate('Address.check') : (title ?? translate('Address.title'))}
        </PageTitle>
      </CoreView>
      {canSearch && (
        <CoreView backgroundColor="mainBackground" paddingHorizontal={DefaultScrollViewPadding} paddingVertical={15}>
          <SearchBar
            query={search.query}
            onQueryChanged={(text) => {
              latestPick.current = undefined;
              search.onQueryChange(text);
            }}
            foundCount={result.status === 'success' && !search.isSearching ? result.data.length : undefined}
            isLoading={search.isSearching}
            placeholder={translate('UIControls.searchAddress')}
            textContentType="streetAddressLine1"
            testID="address-form-search-bar"
          />
        </CoreView>
      )}
      {showsFields ? (
        <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingTop={canSearch ? 0 : 20}>
          <AddressFormFields
            key={pickCount}
            ref={form}
            fields={fields}
            onFieldChange={(field: AddressField, text) => {
              latestPick.current = undefined;
              search.onQueryChange('');
              // A phone fills in several fields at once.
              change({ ...fieldsRef.current, [field]: text });
            }}
            rules={rules}
            states={addressLookupConfig.states}
            withoutStateField={withoutStateField}
          />
        </CoreView>
      ) : (
        <>
          {result.status === 'success' &&
            result.data.map((hit) => <AddressHitRow key={hit.id} hit={hit} pinSide="right" onPress={onHitPress} />)}
          {isFruitless && <SearchNoResults flex="unset" marginTop={40} />}
          {result.status === 'error' && (
            <CoreText.ContentLight textAlign="center" marginTop={60} marginHorizontal={DefaultScrollViewPadding} role="alert">
              {translate('Address.search-failed')}
            </CoreText.ContentLight>
          )}
          <EnterManuallyButton onPress={enterManually} />
        </>
      )}
    </CoreScrollView>
  );
}
