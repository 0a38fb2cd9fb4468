/*
 * Shows the crypto records that match the filters, in sections by day, under a header with their
 * summary. The store's filters become the body of the search, so a changed filter leads to another
 * search. The row, header and empty state are passed to the list as components, not elements, so
 * they take what they share from `ListContext` and have to be rendered inside its provider.
 */
import { createContext, memo, useContext, useMemo } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { useBoundScreenOpener, useIsDetached } from '@/core/layout/layoutContexts';
import { useGroupedByDateSectionHeaderText } from '@/core/ui/components/dateSections';
import { PaginatedEndpointSectionList } from '@/core/ui/components/PaginatedEndpointSectionList';
import { useSearchCryptoHistory } from '../cryptoHistoryEndpoints';
import { type CryptoHistoryFiltersState, countActiveFilters, toSearchBody } from '../filters/cryptoHistoryFilters';
import { HistoryEmptyState } from '../filters/HistoryEmptyState';
import type { CryptoHistoryRecord, HistorySummaryRow } from '../historyRecords';
import { HistoryRecordRow, HistoryTableWidth } from '../records/HistoryRecordRow';
import { HistoryTableHead } from '../records/HistoryTableHead';
import { RecordsSkeleton } from '../records/RecordsSkeleton';
import { cryptoHistoryRecordDetailsScreen } from './cryptoHistoryScreens';
import { ListHeader, clearFilters } from './ListHeader';

type Props = { filtersStore: CryptoHistoryFiltersState };

/**
 * Null is only the default outside the provider. The parts below read the context with `!`, so one
 * rendered elsewhere would throw.
 */
type ListContext = Props & { summary: readonly HistorySummaryRow[] | null | undefined; hasRecords: boolean; isTable: boolean };
const ListContext = createContext<ListContext | null>(null);

export function CryptoHistoryRecordsList({ filtersStore }: Props) {
  const endpoint = useSearchCryptoHistory({ body: toSearchBody(filtersStore) }, { keepPreviousPayloadData: true });
  // Goes by the container's width, so the same window may show a table in one layout and plain
  // rows in another.
  const isTable = useContainerDimensions().width >= HistoryTableWidth;
  // Only the first page's summary is used. It is undefined until that page is there.
  const summary = endpoint.firstPage?.header;
  const hasRecords = !!endpoint.data?.length;
  // Without `useMemo` each render would make a new object, and every row reading the context would
  // render again in spite of its `memo`.
  const context = useMemo(() => ({ filtersStore, summary, hasRecords, isTable }), [filtersStore, summary, hasRecords, isTable]);
  return (
    <ListContext.Provider value={context}>
      <PaginatedEndpointSectionList
        endpoint={endpoint}
        getSectionHeaderText={useGroupedByDateSectionHeaderText({ period: 'day', compareBy: 'date' })}
        ItemComponent={CryptoHistoryRecordItem}
        HeaderComponent={Header}
        LoadingStateComponent={RecordsSkeleton}
        EmptyStateComponent={Empty}
        onEndReachedThreshold={3}
        testID="crypto-history-records"
      />
    </ListContext.Provider>
  );
}

const CryptoHistoryRecordItem = memo(function CryptoHistoryRecordItem({ item }: { item: CryptoHistoryRecord }) {
  const { isTable } = useContext(ListContext)!;
  const isDetached = useIsDetached();
  // The whole record is sent along with the id, so the details screen has something to show before
  // its own request is answered.
  const open = useBoundScreenOpener(cryptoHistoryRecordDetailsScreen.open);
  return (
    <HistoryRecordRow
      record={item}
      isTable={isTable}
      isOpen={cryptoHistoryRecordDetailsScreen.useIsOpen({ id: item.id })}
      onPress={(record) => void open({ id: record.id, record }, { behaviour: isDetached ? 'reset' : 'push' })}
      testID={`crypto-history-record-${item.id}`}
    />
  );
});

function Header() {
  const { summary, filtersStore, hasRecords, isTable } = useContext(ListContext)!;
  // The button that clears the filters goes away with the header, which is why the empty state is
  // given a reset of its own.
  if (!hasRecords) return null;
  return (
    <>
      <ListHeader summary={summary} filtersStore={filtersStore} />
      {isTable && <HistoryTableHead />}
    </>
  );
}

function Empty() {
  const { filtersStore } = useContext(ListContext)!;
  return <HistoryEmptyState areFiltersActive={countActiveFilters(filtersStore) > 0} onResetFilters={() => clearFilters(filtersStore)} />;
}
