/*
 * Shows the account's price alerts as a table grouped by instrument. The alerts come from
 * useGetAllPriceAlerts, and until they are there a skeleton or a retry stands in for the table.
 * The column list joins two kinds of cells: ContentComponent draws in the row of an alert,
 * GroupContentComponent in the row that heads an instrument. The grouping config ties the two
 * together through instrumentCode, and pressing an alert's row opens the alert screen in edit
 * mode.
 */
import { Retry } from '@/core/ui/Retry';
import { CoreTable } from '@/core/ui/table/CoreTable';
import { CoreTableColumnsSettingsButton } from '@/core/ui/table/CoreTableColumnsSettingsButton';
import { HomeAdvancedModeTableSkeleton } from '@/core/ui/table/HomeAdvancedModeTableSkeleton';
import type { CoreTableColumn, CoreTableGroupingConfig } from '@/core/ui/table/tableColumns';
import { AdvancedHomeTableRowHeight, SquareColumn } from '@/features/instruments/homeAdvancedModeTableCells';
import { getInstrumentNameForSorting } from '@/features/instruments/instrumentTexts';
import { priceAlertKeyExtractor } from './alert-list/priceAlertRules';
import {
  HomeAdvancedModePriceAlertsTableEmptyState,
  type PriceAlertsGroup,
  PriceAlertsTableCancelAllButton,
  PriceAlertsTableCancelButton,
  PriceAlertsTableCancelGroupButton,
  PriceAlertsTableChangePeriod,
  PriceAlertsTableCreateButton,
  PriceAlertsTableDirection,
  PriceAlertsTableGroupRowWrapper,
  PriceAlertsTableInstrument,
  PriceAlertsTableLogo,
  PriceAlertsTableNote,
  PriceAlertsTableOrderCreationDate,
  PriceAlertsTableRowWrapper,
  PriceAlertsTableTarget,
  PriceAlertsTableToggle,
} from './alert-list/priceAlertsTableCells';
import { useGetAllPriceAlerts } from './priceAlertEndpoints';
import type { PriceAlert } from './priceAlertSchemas';
import { priceAlertScreen } from './priceAlertScreen';

/**
 * Shared by the target, period and created columns. It is spread first, so a column can still
 * widen itself: the period takes 140 and the creation date 160 instead of 120.
 */
const figure = { alignment: 'flex-end', minWidth: 120, flex: 1 } as const;

const columns: readonly CoreTableColumn<PriceAlert, PriceAlertsGroup>[] = [
  { ...SquareColumn, id: 'toggle', GroupContentComponent: PriceAlertsTableToggle },
  { ...SquareColumn, id: 'logo', GroupContentComponent: PriceAlertsTableLogo },
  {
    id: 'name',
    getTitle: (translate) => translate('UIControls.name'),
    ContentComponent: PriceAlertsTableNote,
    GroupContentComponent: PriceAlertsTableInstrument,
    // Sorts by the instrument's name for sorting and not by its code, since the name is what the
    // group row shows.
    sortBy: ({ instrumentCode }) => getInstrumentNameForSorting(instrumentCode),
    minWidth: 180,
    flex: 3,
    alignment: 'flex-start',
    noHide: true,
  },
  {
    id: 'direction',
    // The cell may show a dash where a side means nothing for the instrument, while sorting still
    // goes by the alert's stored direction.
    getTitle: (translate) => translate('UIControls.directionNoColon'),
    ContentComponent: PriceAlertsTableDirection,
    sortByKey: 'direction',
    minWidth: 90,
    flex: 1,
  },
  { ...figure, id: 'target', getTitle: (translate) => translate('price-alert.column.target'), ContentComponent: PriceAlertsTableTarget },
  {
    ...figure,
    id: 'changePeriod',
    getTitle: (translate) => translate('price-alert.column.period'),
    ContentComponent: PriceAlertsTableChangePeriod,
    minWidth: 140,
  },
  {
    ...figure,
    id: 'timeCreated',
    getTitle: (translate) => translate('price-alert.column.created'),
    ContentComponent: PriceAlertsTableOrderCreationDate,
    sortByKey: 'timeCreated',
    minWidth: 160,
  },
  { ...SquareColumn, id: 'settings', TitleComponent: CoreTableColumnsSettingsButton },
  { ...SquareColumn, id: 'create', TitleComponent: PriceAlertsTableCreateButton },
  {
    ...SquareColumn,
    id: 'cancel',
    TitleComponent: PriceAlertsTableCancelAllButton,
    ContentComponent: PriceAlertsTableCancelButton,
    GroupContentComponent: PriceAlertsTableCancelGroupButton,
  },
];

/**
 * The key made from an alert is handed back to getGroup, so the group can be built from the code
 * alone. Alerts with the same instrumentCode fall under one heading.
 */
const groupingConfig: CoreTableGroupingConfig<PriceAlert, PriceAlertsGroup> = {
  getGroupKey: ({ instrumentCode }) => instrumentCode,
  getGroup: (instrumentCode) => ({ instrumentCode }),
};

/**
 * Defined outside the component, so the table gets the same function on each render. The promise
 * of the screen is dropped on purpose with void.
 */
const edit = ({ id }: PriceAlert) => void priceAlertScreen.open({ mode: 'edit', id });

/** All that the account is told of, by instrument. */
export function HomeAdvancedModePriceAlertsTable() {
  const { data, error, isLoading, refresh } = useGetAllPriceAlerts({});
  // An error counts only while there is no data. An empty list is data too, so it reaches the
  // table and its empty state and not the skeleton.
  if (!data) return error ? <Retry isLoading={isLoading} onRetry={refresh} /> : <HomeAdvancedModeTableSkeleton />;
  return (
    <CoreTable
      id="home-advanced-mode-price-alerts"
      columns={columns}
      rows={data}
      rowHeight={AdvancedHomeTableRowHeight}
      rowKeyExtractor={priceAlertKeyExtractor}
      groupingConfig={groupingConfig}
      onRowPress={edit}
      RowWrapperComponent={PriceAlertsTableRowWrapper}
      GroupRowWrapperComponent={PriceAlertsTableGroupRowWrapper}
      EmptyStateComponent={HomeAdvancedModePriceAlertsTableEmptyState}
    />
  );
}
