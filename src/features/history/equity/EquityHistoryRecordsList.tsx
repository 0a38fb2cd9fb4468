import { type ReactNode, createContext, memo, useContext, useMemo, useState } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { PaginatedEndpointSectionList } from '@/core/ui/components/PaginatedEndpointSectionList';
import { CoreView } from '@/core/ui/CoreView';
import { repeat } from '@/core/ui/repeat';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useEventCallback } from '@/core/util/hooks';
import { useGetEquityHistoryForAccountAndType } from '../equityHistoryEndpoints';
import { type HistorySummaryRow, recordTypeToHeadersCountMap } from '../historyRecords';
import { HistoryTableWidth } from '../records/HistoryRecordRow';
import { HistoryTableHead } from '../records/HistoryTableHead';
import { RecordsSkeleton } from '../records/RecordsSkeleton';
import { EquityHistoryRecordItem, type OpenRecordDetails } from './EquityHistoryRecordItem';
import { EquityHistoryRecordsListHeaderItem, SummaryRowPlaceholder } from './EquityHistoryRecordsListHeaderItem';
import { type HistoryItem, joinInterest } from './joinInterest';
import { useHistorySections } from './useHistorySections';

type Props = {
  recordType: string;
  /** The ticker of the only instrument that it is about. */
  instrumentCurrencyCode?: string;
  openRecordDetails: OpenRecordDetails;
  /** Where all of the interest is; without it each day's has a row of its own. */
  openInterest?: () => void;
  /** It waits for this: the records don't come while the screen still moves. */
  isHistoryScreenOpened: boolean;
  sourceUI?: string;
};

type ListContext = Pick<Props, 'openRecordDetails' | 'recordType'> & {
  openInterest: () => void;
  summary: readonly HistorySummaryRow[];
  isOfOneType: boolean;
  isTable: boolean;
  sourceUI: string;
};
const ListContext = createContext<ListContext | null>(null);

export function EquityHistoryRecordsList({
  recordType,
  instrumentCurrencyCode,
  openRecordDetails,
  openInterest,
  isHistoryScreenOpened,
  sourceUI = 'history',
}: Props) {
  const [wasOpened, setWasOpened] = useState(isHistoryScreenOpened);
  if (isHistoryScreenOpened && !wasOpened) setWasOpened(true);
  const endpoint = useGetEquityHistoryForAccountAndType(
    wasOpened ? { path: { type: recordType }, query: { instrumentCode: instrumentCurrencyCode } } : null,
  );
  const { data, firstPage, hasNextPage } = endpoint;
  const isOfOneType = recordType !== 'all';
  const isTable = useContainerDimensions().width >= HistoryTableWidth;
  const joins = openInterest !== undefined && !isOfOneType;
  const items = useMemo((): HistoryItem[] | null => data && (joins ? joinInterest(data, !hasNextPage) : data), [data, joins, hasNextPage]);
  const open = useEventCallback(openRecordDetails);
  const showInterest = useEventCallback(() => openInterest?.());
  const summary = firstPage?.header;
  const context = useMemo(
    (): ListContext => ({
      recordType,
      openRecordDetails: open,
      openInterest: showInterest,
      summary: summary ?? [],
      isOfOneType,
      isTable,
      sourceUI,
    }),
    [recordType, open, showInterest, summary, isOfOneType, isTable, sourceUI],
  );
  return (
    <ListContext.Provider value={context}>
      <PaginatedEndpointSectionList
        endpoint={{ ...endpoint, data: items }}
        getSectionHeaderText={useHistorySections(isOfOneType ? 'month' : 'day')}
        ItemComponent={Item}
        HeaderComponent={Header}
        LoadingStateComponent={Placeholder}
        EmptyStateComponent={Empty}
        onEndReachedThreshold={3}
        testID="history-records"
      />
    </ListContext.Provider>
  );
}

const Item = memo(function Item({ item }: { item: HistoryItem }) {
  const { openRecordDetails, openInterest, isOfOneType, isTable, sourceUI } = useContext(ListContext)!;
  return (
    <EquityHistoryRecordItem
      item={item}
      withDate={isOfOneType}
      withoutBadge={isOfOneType}
      isTable={isTable}
      openRecordDetails={openRecordDetails}
      openInterest={openInterest}
      sourceUI={sourceUI}
    />
  );
});

function Header() {
  const { summary, isTable } = useContext(ListContext)!;
  return (
    <>
      <Summary
        rows={summary.map((row, index) => (
          <EquityHistoryRecordsListHeaderItem key={index} data={row} />
        ))}
      />
      {isTable && <HistoryTableHead />}
    </>
  );
}

const Summary = ({ rows }: { rows: readonly ReactNode[] }) =>
  rows.length > 0 && (
    <CoreView paddingHorizontal={20}>
      {rows}
      <HorizontalSeparator marginTop={6} />
    </CoreView>
  );

function Placeholder() {
  const { recordType, isTable } = useContext(ListContext)!;
  return (
    <>
      <Summary rows={repeat(recordTypeToHeadersCountMap[recordType] ?? 0, <SummaryRowPlaceholder />)} />
      {isTable && <HistoryTableHead />}
      <RecordsSkeleton />
    </>
  );
}

const Empty = () => <EmptyState textKey="history.empty" />;
