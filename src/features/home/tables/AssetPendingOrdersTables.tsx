import { dispatch } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ItemCloseButton } from '@/core/ui/components/ItemCloseButton';
import { Icon } from '@/core/ui/Icon';
import type { CoreTableRowWrapperProps } from '@/core/ui/table/tableCells';
import type { CoreTableColumn, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { SquareColumn } from '@/features/instruments/homeAdvancedModeTableCells';
import { useInstrumentQuantityFormatter, useInstrumentQuantityWithShortNameFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useInstrumentActionLabel } from '@/features/instruments/useInstrumentActionLabel';
import { equityTradeSlice } from '@/features/trading/equityTradeSlice';
import { useOpenCryptoTradeWithSearch } from '@/features/trading/openTradeWithSearch';
import { useOrderTitle } from '@/features/trading/PendingOrderItem';
import { getTradingSessionIcon } from '@/features/trading/tradingSessionIcon';
import { useCancelEquityPendingOrderWithAlertConfirmation } from '@/features/trading/useCancelEquityPendingOrderWithAlertConfirmation';
import {
  type AssetPendingOrder,
  type PendingOrder,
  extractAssetPendingOrderOrigin,
  extractPendingOrderTradingSessionType,
  isAssetPendingOrder,
  isEquityPendingOrder,
  useManualPendingOrders,
} from '@/store/account/pendingOrders';
import { AccountTable } from './AccountTable';
import { Cell } from './cells';
import { equityPendingOrderItemContextMenu } from './equityInvestmentItemContextMenu';
import { InstrumentTableRow } from './InstrumentTableRow';
import {
  Dash,
  HomeAdvancedModeTableCreatePendingOrderButton,
  type OrderCellProps,
  OrderType,
  PendingOrdersEmptyState,
  createQuantityColumn,
  createdColumn,
  figure,
  getOrderKey,
  getOrderTicker,
  logoColumn,
  nameColumn,
  settingsColumn,
  targetPriceColumn,
  valueColumn,
} from './pendingOrderCells';

const headerSourceUI = 'home-advanced-mode-table-equity-pending-orders-header';
const emptySourceUI = 'home-advanced-mode-table-equity-pending-orders-empty-state';

function TradingSession({ row: { item }, ...place }: OrderCellProps) {
  const instrument = useInstrument(item.code);
  const icon = isEquityPendingOrder(item) ? getTradingSessionIcon(extractPendingOrderTradingSessionType(item, instrument)) : undefined;
  if (!icon) return <Dash {...place} />;
  return (
    <Cell {...place}>
      <Icon name={icon.name} size={icon.size} containerSize={32} color="icon" />
    </Cell>
  );
}

function DeleteOrder({ order }: { order: AssetPendingOrder }) {
  const { cancelOrder, isOrderBeingProcessed } = useCancelEquityPendingOrderWithAlertConfirmation(order, 'home-advanced-mode-table-item');
  const label = `${useInstrumentActionLabel(useTranslate()('home.table.cancel-order'), order.code)}, ${useOrderTitle(order)}`;
  return (
    <ItemCloseButton testID="trading-order-item-close-button" aria-label={label} loading={isOrderBeingProcessed} onPress={cancelOrder} />
  );
}

/** What the customer didn't order isn't theirs to cancel. */
const DeleteClosableOrderButton = ({ row: { item } }: OrderCellProps) =>
  isAssetPendingOrder(item) && extractAssetPendingOrderOrigin(item) === 'user-created' && <DeleteOrder order={item} />;

const openEquityTrade = (sourceUI: string) => () => dispatch(equityTradeSlice.actions.openWithSearch({ sourceUI }));

const EquityPendingOrdersTableCreateButton = () => (
  <HomeAdvancedModeTableCreatePendingOrderButton onPress={openEquityTrade(headerSourceUI)} />
);
const HomeAdvancedModeEquityPendingOrdersTableEmptyState = () => <PendingOrdersEmptyState onPress={openEquityTrade(emptySourceUI)} />;

function CryptoPendingOrdersTableCreateButton() {
  const open = useOpenCryptoTradeWithSearch();
  return <HomeAdvancedModeTableCreatePendingOrderButton onPress={() => open({ sourceUI: headerSourceUI })} />;
}
function HomeAdvancedModeCryptoPendingOrdersTableEmptyState() {
  const open = useOpenCryptoTradeWithSearch();
  return <PendingOrdersEmptyState onPress={() => open({ sourceUI: emptySourceUI })} />;
}

const typeColumn: CoreTableColumn<PendingOrder> = {
  id: 'type',
  getTitle: (translate) => translate('home.table.order-type') ?? '',
  ContentComponent: OrderType,
  sortBy: ({ type }) => type,
  ...figure,
  minWidth: 160,
};

const equityColumns: readonly CoreTableColumn<PendingOrder>[] = [
  logoColumn,
  nameColumn,
  typeColumn,
  createQuantityColumn(useInstrumentQuantityFormatter),
  valueColumn,
  targetPriceColumn,
  {
    id: 'session',
    getTitle: (translate) => translate('home.table.session') ?? '',
    ContentComponent: TradingSession,
    ...figure,
    minWidth: 90,
  },
  createdColumn,
  settingsColumn,
  { id: 'delete', TitleComponent: EquityPendingOrdersTableCreateButton, ContentComponent: DeleteClosableOrderButton, ...SquareColumn },
];

const cryptoColumns: readonly CoreTableColumn<PendingOrder>[] = [
  logoColumn,
  nameColumn,
  typeColumn,
  createQuantityColumn(useInstrumentQuantityWithShortNameFormatter),
  valueColumn,
  targetPriceColumn,
  createdColumn,
  settingsColumn,
  { id: 'delete', TitleComponent: CryptoPendingOrdersTableCreateButton, ContentComponent: DeleteClosableOrderButton, ...SquareColumn },
];

const menuSourceUI = 'home-advanced-mode-pending-order-context-menu';
const sourceUIs = { trading: menuSourceUI, priceAlerts: menuSourceUI, addToWatchlist: menuSourceUI };

function RowWrapper({ row, ...props }: CoreTableRowWrapperProps<CoreTableItemRow<PendingOrder>>) {
  const ticker = row.item.code;
  const menu = equityPendingOrderItemContextMenu.useOpen(() => ({ ticker, sourceUIs }));
  return <InstrumentTableRow {...props} ticker={ticker} onMenu={menu} testID="order-row" />;
}

type TableProps = { name: string; columns: readonly CoreTableColumn<PendingOrder>[]; EmptyState: () => React.ReactNode };

const Table = ({ name, columns, EmptyState }: TableProps) => (
  <AccountTable
    name={name}
    columns={columns}
    rows={useManualPendingOrders({ sorted: true })}
    rowKeyExtractor={getOrderKey}
    getTicker={getOrderTicker}
    RowWrapperComponent={RowWrapper}
    EmptyStateComponent={EmptyState}
  />
);

export const HomeAdvancedModeEquityPendingOrdersTable = () => (
  <Table name="equity-pending-orders" columns={equityColumns} EmptyState={HomeAdvancedModeEquityPendingOrdersTableEmptyState} />
);
export const HomeAdvancedModeCryptoPendingOrdersTable = () => (
  <Table name="crypto-pending-orders" columns={cryptoColumns} EmptyState={HomeAdvancedModeCryptoPendingOrdersTableEmptyState} />
);
