import { Retry } from '@/core/ui/Retry';
import { CoreTable } from '@/core/ui/table/CoreTable';
import { CoreTableColumnsSettingsButton } from '@/core/ui/table/CoreTableColumnsSettingsButton';
import { CoreTableGroupToggle } from '@/core/ui/table/tableCells';
import type { CoreTableColumn, CoreTableGroupingConfig } from '@/core/ui/table/tableColumns';
import { AdvancedHomeTableRowHeight } from '@/features/home/homeAdvancedModeTableCells';
import { HomeAdvancedModeTableSkeleton } from '@/features/home/HomeAdvancedModeTableSkeleton';
import { getInstrumentNameForSorting } from '@/features/instruments/instrumentTexts';
import { useGetAllPriceAlerts } from './priceAlertEndpoints';
import { priceAlertKeyExtractor } from './priceAlertRules';
import type { PriceAlert } from './priceAlertSchemas';
import { priceAlertScreen } from './priceAlertScreen';
import {
  HomeAdvancedModePriceAlertsTableEmptyState,
  type PriceAlertsGroup,
  PriceAlertsTableCancelAllButton,
  PriceAlertsTableCancelButton,
  PriceAlertsTableCancelGroupButton,
  PriceAlertsTableChangePeriod,
  PriceAlertsTableCreateButton,
  PriceAlertsTableDirection,
  PriceAlertsTableGroupInstrument,
  PriceAlertsTableGroupRowWrapper,
  PriceAlertsTableInstrument,
  PriceAlertsTableOrderCreationDate,
  PriceAlertsTableRowWrapper,
  PriceAlertsTableTarget,
} from './priceAlertsTableCells';

const button = { minWidth: 50, maxWidth: 50, noDrag: true, noHide: true } as const;

const columns: readonly CoreTableColumn<PriceAlert, PriceAlertsGroup>[] = [
  { ...button, id: 'create', TitleComponent: PriceAlertsTableCreateButton, GroupContentComponent: CoreTableGroupToggle },
  {
    id: 'instrument',
    getTitle: (translate) => translate('price-alert.column.instrument'),
    ContentComponent: PriceAlertsTableInstrument,
    GroupContentComponent: PriceAlertsTableGroupInstrument,
    sortBy: ({ instrumentCode }) => getInstrumentNameForSorting(instrumentCode),
    minWidth: 180,
    flex: 2,
    alignment: 'flex-start',
    noHide: true,
  },
  {
    id: 'direction',
    getTitle: (translate) => translate('UIControls.directionNoColon'),
    ContentComponent: PriceAlertsTableDirection,
    sortByKey: 'direction',
    minWidth: 90,
    flex: 1,
  },
  {
    id: 'target',
    getTitle: (translate) => translate('price-alert.column.target'),
    ContentComponent: PriceAlertsTableTarget,
    minWidth: 110,
    flex: 1,
  },
  {
    id: 'changePeriod',
    getTitle: (translate) => translate('price-alert.column.period'),
    ContentComponent: PriceAlertsTableChangePeriod,
    minWidth: 130,
    flex: 1,
  },
  {
    id: 'timeCreated',
    getTitle: (translate) => translate('price-alert.column.created'),
    ContentComponent: PriceAlertsTableOrderCreationDate,
    sortByKey: 'timeCreated',
    minWidth: 140,
    flex: 1,
  },
  {
    ...button,
    id: 'cancel',
    TitleComponent: PriceAlertsTableCancelAllButton,
    ContentComponent: PriceAlertsTableCancelButton,
    GroupContentComponent: PriceAlertsTableCancelGroupButton,
  },
  { ...button, id: 'settings', TitleComponent: CoreTableColumnsSettingsButton },
];

const groupingConfig: CoreTableGroupingConfig<PriceAlert, PriceAlertsGroup> = {
  getGroupKey: ({ instrumentCode }) => instrumentCode,
  getGroup: (instrumentCode) => ({ instrumentCode }),
};

const edit = ({ id }: PriceAlert) => void priceAlertScreen.open({ mode: 'edit', id });

/** All that the account is told of, by instrument. */
export function HomeAdvancedModePriceAlertsTable() {
  const { data, error, isLoading, refresh } = useGetAllPriceAlerts({});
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
