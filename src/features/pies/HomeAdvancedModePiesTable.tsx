/*
 * Shows the account's pies as a table with sortable columns, where pressing a row leads to the
 * pie. The rows come from the pie store, while useFetchAllPies supplies the state of loading: a
 * skeleton stands in until there is data, and an error puts a retry view in place of the table.
 * Columns are defined once outside the component, so they stay the same objects between renders.
 */
import type { Pie } from '@/core/schemas/pies';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { Retry } from '@/core/ui/Retry';
import { CoreTable } from '@/core/ui/table/CoreTable';
import { CoreTableColumnsSettingsButton } from '@/core/ui/table/CoreTableColumnsSettingsButton';
import { HomeAdvancedModeTableSkeleton } from '@/core/ui/table/HomeAdvancedModeTableSkeleton';
import type { CoreTableColumn } from '@/core/ui/table/tableColumns';
import { AdvancedHomeTableRowHeight, SquareColumn } from '@/features/instruments/homeAdvancedModeTableCells';
import { useFetchAllPies } from './fetchPies';
import {
  Goal,
  HomeAdvancedModePiesTableEmptyState,
  Name,
  PieLogo,
  Result,
  ResultPercent,
  TableRowWrapper,
  Value,
} from './home-table/piesTableCells';
import { HomeAdvancedModePiesTableTabDetacher } from './home-table/PiesTableTabDetacher';
import { useNavigateToPie } from './navigateToPie';
import { calculatePieTotalValue } from './pieFacts';
import { useAllPiesSorted } from './pieStore';

/**
 * Shared by the columns of numbers, and spread first in each so that a column can override it. The
 * name column has a flex of 3 against 1 here, which gives it the larger part of the spare width.
 */
const figure = { alignment: 'flex-end', minWidth: 120, flex: 1 } as const;

const columns: readonly CoreTableColumn<Pie>[] = [
  { ...SquareColumn, id: 'logo', ContentComponent: PieLogo },
  {
    id: 'name',
    getTitle: (translate) => translate('UIControls.name'),
    ContentComponent: Name,
    // Lower case makes 'Apple' and 'apple' sort alike.
    sortBy: ({ settings }) => settings.name.toLowerCase(),
    minWidth: 180,
    flex: 3,
    alignment: 'flex-start',
    noHide: true,
  },
  {
    ...figure,
    id: 'value',
    getTitle: (translate) => translate('UIControls.value'),
    ContentComponent: Value,
    sortBy: calculatePieTotalValue,
  },
  {
    ...figure,
    id: 'goal',
    getTitle: (translate) => translate('pies.goal'),
    ContentComponent: Goal,
    sortBy: ({ settings }) => settings.goal,
  },
  {
    ...figure,
    id: 'result',
    getTitle: (translate) => translate('pies.column.result'),
    ContentComponent: Result,
    // The amount; the next column sorts by the coefficient instead, so the two can put the same
    // pies in a different order.
    sortBy: ({ result }) => result.priceAvgResult,
  },
  {
    ...figure,
    id: 'resultPercent',
    getTitle: (translate) => translate('pies.column.result-percent'),
    ContentComponent: ResultPercent,
    sortBy: ({ result }) => result.priceAvgResultCoef,
  },
  { ...SquareColumn, id: 'settings', TitleComponent: CoreTableColumnsSettingsButton },
];

/**
 * The table is given text as a key, while the pie's id is converted here; onRowPress still uses
 * the original id.
 */
const getKey = ({ id }: Pie): string => String(id);

/** The account's pies, in the table of the advanced home. */
export function HomeAdvancedModePiesTable() {
  const pies = useAllPiesSorted();
  const { isLoading, isLoadingWithNoData, error, refresh } = useFetchAllPies();
  const navigate = useNavigateToPie({ sourceUI: 'home-advanced-mode-pies-table-row' });
  // An error hides the table even if the store has pies. It has to stay below the hooks, which
  // must run on every render.
  if (error) return <Retry isLoading={isLoading} onRetry={refresh} />;
  return (
    <CoreAnimations.FadeInOut flex={1} condition={!isLoadingWithNoData} FalseComponent={HomeAdvancedModeTableSkeleton}>
      <CoreTable
        id="pies"
        columns={columns}
        rows={pies}
        rowHeight={AdvancedHomeTableRowHeight}
        rowKeyExtractor={getKey}
        onRowPress={({ id }) => navigate({ pieId: id })}
        RowWrapperComponent={TableRowWrapper}
        EmptyStateComponent={HomeAdvancedModePiesTableEmptyState}
      />
      <HomeAdvancedModePiesTableTabDetacher pies={pies} />
    </CoreAnimations.FadeInOut>
  );
}
