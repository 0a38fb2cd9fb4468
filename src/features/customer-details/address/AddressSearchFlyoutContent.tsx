/*
 * Lists the hits it was given and narrows them on the device as the customer types; it sends no
 * search of its own. A press on a row goes back to whoever opened the flyout. When nothing is left
 * to show, the way to typing the address by hand appears, and analytics hear of the first
 * filtering and of each time the list runs empty.
 */
import { useEffect, useRef, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { SearchBar } from '@/core/ui/components/SearchBar';
import { SearchNoResults } from '@/core/ui/components/SearchNoResults';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import type { AddressGroupParams } from './addressGroupFlyout';
import { AddressHitRow } from './AddressHitRow';
import { EnterManuallyButton } from './EnterManuallyButton';

export function AddressSearchFlyoutContent({ hits, onHitPress, onEnterManually, close }: FlyoutContentProps<AddressGroupParams>) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const [query, setQuery] = useState('');
  // A ref, not state: it only keeps the filter event to one for each opening, and changing it
  // needs no new render.
  const hasFiltered = useRef(false);
  // Groups stay: what is in them isn't known yet.
  const shown = hits.filter(({ type, value }) => type === 'address-group' || value.toLowerCase().includes(query.toLowerCase()));
  // Groups pass the filter whatever is typed, so this can become true only where the hits hold no
  // group.
  const isEmpty = shown.length === 0;
  // Runs when the list turns empty or fills again. If "abc" is the first text without a hit, the
  // event carries length 3 and "abcd" logs nothing more; after a text with hits, the next empty
  // list logs again.
  useEffect(() => {
    if (isEmpty) AmplitudeLogger.logEvent('address-search-unsuccessful', { queryLength: query.length });
    // oxlint-disable-next-line react/exhaustive-deps -- once, not for each letter more
  }, [isEmpty]);
  // Emptying the field is no use of the filter, so an empty text neither logs nor sets the mark.
  const filter = (text: string) => {
    if (text && !hasFiltered.current) AmplitudeLogger.logEvent('address-group-filter-used');
    hasFiltered.current ||= text !== '';
    setQuery(text);
  };
  return (
    <>
      <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingBottom={10}>
        <SearchBar
          takesKeys
          query={query}
          onQueryChanged={filter}
          foundCount={shown.length}
          placeholder={translate('SearchView.placeholder')}
          textContentType="streetAddressLine1"
          testID="address-form-group-search-bar"
        />
      </CoreView>
      <FlyoutScrollView contentContainerStyle={{ flexGrow: 1, paddingBottom: getFooterBottomOffset(insets) }}>
        {shown.map((hit) => (
          <AddressHitRow key={hit.id} hit={hit} pinSide="left" onPress={onHitPress} />
        ))}
        {isEmpty && (
          <CoreView paddingVertical={40}>
            <SearchNoResults flex="unset" />
            <EnterManuallyButton
              onPress={() => {
                // The flyout goes first, so that it doesn't lie over what the caller shows for
                // typing by hand.
                close();
                onEnterManually();
              }}
            />
          </CoreView>
        )}
      </FlyoutScrollView>
    </>
  );
}
