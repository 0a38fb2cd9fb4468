import { type ComponentType, useCallback, useMemo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { useColors } from '@/core/ui/theme';
import type { SearchPaginatedSection, SearchResultInstrument } from '../searchResults';
import { getSearchMatchConverters } from './createSearchMatchConverters';
import { LoadingRow, TradableInstrumentsFooter } from './resultRowContents';
import {
  type SearchResultRow,
  PagingContext,
  createSearchResultRows,
  getHasViewOnlySection,
  getSearchResultRowKey,
  usePaging,
} from './resultRows';
import { SearchResultsViewOnlySectionHeader } from './SearchResultsViewOnlySectionHeader';

type Props = {
  tradableResults: SearchPaginatedSection;
  viewOnlyResults: SearchPaginatedSection;
  ItemComponent: ComponentType<{ instrument: SearchResultInstrument; hideBottomSeparator?: boolean }>;
  contentContainerStyle?: StyleProp<ViewStyle>;
};

/** Both sections, one below the other. */
export function ResultRowsList({ tradableResults, viewOnlyResults, ItemComponent: Item, contentContainerStyle }: Props) {
  const colors = useColors();
  const rows = useMemo(
    () => createSearchResultRows({ tradableResults, viewOnlyResults }, getSearchMatchConverters(colors)),
    [tradableResults, viewOnlyResults, colors],
  );
  const renderRow = useCallback(
    ({ item }: { item: SearchResultRow }) => {
      if (item.type === 'instrument') return <Item instrument={item.data} hideBottomSeparator={item.isLast} />;
      if (item.type === 'view-only-section-header') return <SearchResultsViewOnlySectionHeader />;
      return item.type === 'loading' ? <LoadingRow /> : <TradableInstrumentsFooter />;
    },
    [Item],
  );
  return (
    <PagingContext.Provider value={usePaging(tradableResults)}>
      <CoreFlatList
        data={rows}
        renderItem={renderRow}
        keyExtractor={getSearchResultRowKey}
        getItemType={({ type }) => type}
        keyboardDismissMode="on-drag"
        onEndReached={(getHasViewOnlySection(viewOnlyResults) ? viewOnlyResults : tradableResults).loadMore}
        contentContainerStyle={contentContainerStyle}
      />
    </PagingContext.Provider>
  );
}
