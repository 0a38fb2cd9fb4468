/*
 * Joins the two result sections into one flat list of typed rows and draws each row by its type,
 * with the instrument rows left to a component from the caller. The tradable section's paging is
 * offered to the rows through a context, while reaching the end of the list asks the section that
 * stands last for more.
 */
import { type ComponentType, useCallback } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { dismissKeyboardOnDrag } from '@/platform/keyboard';
import type { SearchPaginatedSection, SearchResultInstrument } from './foundInstruments';
import { LoadingRow, TradableInstrumentsFooter } from './resultRowContents';
import {
  type SearchResultRow,
  PagingContext,
  getHasViewOnlySection,
  getSearchResultRowKey,
  usePaging,
  useSearchResultRows,
} from './resultRows';
import { SearchResultsViewOnlySectionHeader } from './SearchResultsViewOnlySectionHeader';

type Props = {
  tradableResults: SearchPaginatedSection;
  viewOnlyResults: SearchPaginatedSection;
  ItemComponent: ComponentType<{ instrument: SearchResultInstrument; hideBottomSeparator?: boolean }>;
  contentContainerStyle?: StyleProp<ViewStyle>;
};

/** A screenful, rather than two, then a few more. */
const FirstRowsAtOnce = { initialDrawBatchSize: 9 };

/** Both sections, one below the other. */
export function ResultRowsList({ tradableResults, viewOnlyResults, ItemComponent: Item, contentContainerStyle }: Props) {
  const rows = useSearchResultRows({ tradableResults, viewOnlyResults });
  // Depends on `Item` alone, so callers should pass a component declared at module level; one made
  // during a render would give the list a new function each time.
  const renderRow = useCallback(
    ({ item }: { item: SearchResultRow }) => {
      if (item.type === 'instrument') return <Item instrument={item.data} hideBottomSeparator={item.isLast} />;
      if (item.type === 'view-only-section-header') return <SearchResultsViewOnlySectionHeader />;
      // The footer is what remains after the other three types, so a new row type needs its own
      // branch above.
      return item.type === 'loading' ? <LoadingRow /> : <TradableInstrumentsFooter />;
    },
    [Item],
  );
  // Once there is a view-only section, the tradable rows no longer stand at the end, so scrolling
  // there can't be what loads more of them.
  return (
    <PagingContext.Provider value={usePaging(tradableResults)}>
      <CoreFlatList
        data={rows}
        searchedBy={tradableResults.query}
        renderItem={renderRow}
        keyExtractor={getSearchResultRowKey}
        getItemType={({ type }) => type}
        {...dismissKeyboardOnDrag}
        onEndReached={(getHasViewOnlySection(viewOnlyResults) ? viewOnlyResults : tradableResults).loadMore}
        contentContainerStyle={contentContainerStyle}
        overrideProps={FirstRowsAtOnce}
      />
    </PagingContext.Provider>
  );
}
