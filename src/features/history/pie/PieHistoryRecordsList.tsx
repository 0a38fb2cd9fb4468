/*
 * Lists a pie's events page by page under a heading for each day, narrowed by the filters in the
 * shared store. A change of filter gives the search a new body. The pie id travels to the rows by
 * context, because the list hands its item component only the event.
 */
import { createContext, useContext } from 'react';
import type { PieId } from '@/core/schemas/pies';
import { useGroupedByDateSectionHeaderText } from '@/core/ui/components/dateSections';
import { PaginatedEndpointSectionList } from '@/core/ui/components/PaginatedEndpointSectionList';
import { HistoryEmptyState } from '../filters/HistoryEmptyState';
import { PieHistoryFiltersActions, usePieHistoryFiltersSelector } from '../filters/pieHistoryFilters';
import { type PieHistoryEvent, useSearchPieHistory } from '../pieHistoryEndpoints';
import { PieHistoryEventItem } from './PieHistoryEventItem';
import { PieHistorySkeletons } from './PieHistorySkeletons';

/**
 * The 0 merely satisfies the type: rows are rendered inside the provider below, which sets the
 * real id.
 */
const PieContext = createContext<PieId>(0);

export function PieHistoryRecordsList({ pieId }: { pieId: PieId }) {
  const types = usePieHistoryFiltersSelector('typesFilter');
  const period = usePieHistoryFiltersSelector('datesFilter');
  // An empty list would match nothing.
  const body = { types: types?.length ? [...types] : undefined, periodStart: period?.startDate, periodEnd: period?.endDate };
  return (
    <PieContext.Provider value={pieId}>
      <PaginatedEndpointSectionList
        endpoint={useSearchPieHistory({ path: { pieId }, body })}
        getSectionHeaderText={useGroupedByDateSectionHeaderText({ period: 'day', compareBy: 'date' })}
        ItemComponent={Item}
        LoadingStateComponent={PieHistorySkeletons}
        EmptyStateComponent={Empty}
        onEndReachedThreshold={3}
        testID="pie-history-events"
      />
    </PieContext.Provider>
  );
}

/**
 * Declared outside the component to stay the same type between renders; one made inside would be
 * new each time, and React would mount the rows afresh.
 */
const Item = ({ item }: { item: PieHistoryEvent }) => <PieHistoryEventItem event={item} pieId={useContext(PieContext)} />;

/**
 * Says whether the filters may be why there is nothing, and offers to clear them. An empty list of
 * types counts as no filter, just as in the search's body.
 */
function Empty() {
  const types = usePieHistoryFiltersSelector('typesFilter');
  const period = usePieHistoryFiltersSelector('datesFilter');
  return (
    <HistoryEmptyState
      areFiltersActive={!!types?.length || !!period}
      onResetFilters={async () => PieHistoryFiltersActions.resetAllFilters()}
    />
  );
}
