/*
 * Lets the customer search a list of countries and pick one. The query narrows the list through
 * useSearchableList, and the outcome feeds both the rows and the count given to the search bar. A
 * press on a row reports the code and closes the flyout.
 */
import { useCallback, useMemo } from 'react';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutFlatList } from '@/core/layout/flyouts/FlyoutScrollView';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '../CoreView';
import { getFooterBottomOffset } from '../getFooterBottomOffset';
import { ListItem } from '../ListItem';
import { DefaultScrollViewPadding } from '../scrollInsets';
import { SearchBar } from './SearchBar';
import { SearchNoResults } from './SearchNoResults';
import type { SelectCountryParams } from './selectCountryScreen';
import { useSearchableList } from './useSearchableList';

/**
 * Stands outside the component, so the list gets the same function at each render.
 */
const getId = ({ id }: { id: string }) => id;

export function SelectCountryScreenContent({
  countries,
  selectedCountryCode,
  onCountrySelect,
  close,
}: FlyoutContentProps<SelectCountryParams>) {
  const insets = useContainerSafeAreaInsets();
  const { searchResult, searchQuery, onSearchQueryChange } = useSearchableList(countries);
  // The present choice is in view at once.
  const items = useMemo(() => {
    const isSelected = ({ id }: { id: string }) => id === selectedCountryCode;
    // With B selected, A, B, C becomes B, A, C. Once there is a query, the order of the search
    // result stands, so the selected country doesn't push ahead of other matches.
    return searchQuery ? searchResult : [...searchResult.filter(isSelected), ...searchResult.filter((item) => !isSelected(item))];
  }, [searchResult, searchQuery, selectedCountryCode]);
  const select = useCallback(
    (code: string) => {
      // The choice is handed over before the flyout closes; if this throws, the flyout stays open.
      onCountrySelect(code);
      close();
    },
    [onCountrySelect, close],
  );
  // Changes with the selected code, which tells the list to draw its rows again and move the mark.
  const renderItem = useCallback(
    ({ item: { id, title } }: { item: { id: string; title: string } }) => (
      <ListItem.Master id={id} title={title} leftColumn selected={id === selectedCountryCode} bottomSeparator onPress={select} />
    ),
    [selectedCountryCode, select],
  );
  return (
    <>
      <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingBottom={10}>
        <SearchBar
          takesKeys
          query={searchQuery}
          onQueryChanged={onSearchQueryChange}
          foundCount={items.length}
          testID="select-country-search"
        />
      </CoreView>
      {items.length > 0 ? (
        <FlyoutFlatList
          role="radiogroup"
          data={items}
          renderItem={renderItem}
          keyExtractor={getId}
          initialNumToRender={15}
          contentContainerStyle={{ paddingBottom: getFooterBottomOffset(insets) }}
          style={{ flexGrow: 1 }}
        />
      ) : (
        <SearchNoResults />
      )}
    </>
  );
}
