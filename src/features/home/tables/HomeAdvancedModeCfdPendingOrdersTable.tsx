import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { ItemCloseButton } from '@/core/ui/components/ItemCloseButton';
import { CoreTableGroupToggle, type CoreTableRowWrapperProps } from '@/core/ui/table/tableCells';
import type {
  CoreTableCellProps,
  CoreTableColumn,
  CoreTableColumnTitleProps,
  CoreTableGroupRow,
  CoreTableItemRow,
} from '@/core/ui/table/tableColumns';
import { getOppositeTradingDirection } from '@/core/util/tradingDirection';
import { useOpenCfdTradeWithSearch } from '@/features/cfd-trading/openCfdTradeWithSearch';
import { useOpenInAdvancedHome } from '@/features/charts/useOpenInAdvancedHome';
import {
  HeaderSquareButton,
  HomeAdvancedModeTableCurrentPrice,
  HomeAdvancedModeTableCurrentPriceEmptyState,
  SquareColumn,
} from '@/features/instruments/homeAdvancedModeTableCells';
import { useInstrumentQuantityWithUnitsFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrumentActionLabel } from '@/features/instruments/useInstrumentActionLabel';
import {
  cancelAllCfdOrdersWithConfirmation,
  useCancelCfdPendingOrderWithAlertConfirmation,
  useCancelChosenCfdOrders,
} from '@/features/trading/cancelCfdOrders';
import { useOrderTitle } from '@/features/trading/PendingOrderItem';
import { type PendingOrder, extractPendingOrderDirection, usePendingOrders } from '@/store/account/pendingOrders';
import { confirmCancelling } from '../close-all/closeAll';
import { AccountTable } from './AccountTable';
import { GroupLogo, GroupName } from './cells';
import { cfdPendingOrderItemContextMenu } from './cfdTableFlyouts';
import { InstrumentTableRow, type InstrumentTableRowProps } from './InstrumentTableRow';
import {
  HomeAdvancedModeTableCreatePendingOrderButton,
  type OrderCellProps,
  OrderType,
  PendingOrdersEmptyState,
  createQuantityColumn,
  createdColumn,
  figure,
  getOrderKey,
  getOrderTicker,
  nameColumn,
  settingsColumn,
  targetPriceColumn,
  valueColumn,
} from './pendingOrderCells';

const sourceUI = 'home-advanced-mode-table-item';

type Group = { ticker: string; direction: TradingDirection | undefined };
type GroupCellProps = CoreTableCellProps<CoreTableGroupRow<PendingOrder, Group>>;

/** Nothing when they point both ways. */
export function getPendingOrdersDirectionIfSame(orders: readonly PendingOrder[]): TradingDirection | undefined {
  const [first, ...others] = orders.map(extractPendingOrderDirection);
  return others.every((direction) => direction === first) ? first : undefined;
}

function GroupCurrentPrice({ row: { group }, alignment, paddingHorizontal }: GroupCellProps) {
  const place = { alignment, paddingHorizontal };
  if (!group.direction) return <HomeAdvancedModeTableCurrentPriceEmptyState {...place} />;
  // A position is priced by what closes it, an order by what it waits for: the other side.
  return (
    <HomeAdvancedModeTableCurrentPrice {...place} ticker={group.ticker} quoteDirection={getOppositeTradingDirection(group.direction)} />
  );
}

function CancelOrder({ row: { item } }: OrderCellProps) {
  const { cancelOrder, isOrderBeingProcessed } = useCancelCfdPendingOrderWithAlertConfirmation(item.orderId, sourceUI);
  const label = `${useInstrumentActionLabel(useTranslate()('home.table.cancel-order'), item.code)}, ${useOrderTitle(item)}`;
  return (
    <ItemCloseButton testID="trading-order-item-close-button" aria-label={label} loading={isOrderBeingProcessed} onPress={cancelOrder} />
  );
}

function CancelGroup({ row: { items, group } }: GroupCellProps) {
  const label = useInstrumentActionLabel(useTranslate()('home.table.cancel-all-orders'), group.ticker);
  const { executeCancel, isLoading } = useCancelChosenCfdOrders(sourceUI);
  return (
    <ItemCloseButton
      testID="cancel-instrument-orders"
      aria-label={label}
      loading={isLoading}
      onPress={() =>
        confirmCancelling(
          items.map(({ orderId }) => orderId),
          executeCancel,
        )
      }
    />
  );
}

export function CfdPendingOrdersCancelAllOrdersButton({ isTableEmpty }: CoreTableColumnTitleProps) {
  return (
    <HeaderSquareButton
      icon="close-all-type-table"
      disabled={isTableEmpty}
      aria-label={useTranslate()('home.table.cancel-all-orders')}
      onPress={cancelAllCfdOrdersWithConfirmation}
      testID="cancel-all-orders"
    />
  );
}

function CfdPendingOrdersTableCreateButton() {
  const open = useOpenCfdTradeWithSearch();
  return (
    <HomeAdvancedModeTableCreatePendingOrderButton
      onPress={() => open({ tab: 'ORDER', sourceUI: 'home-advanced-mode-table-cfd-pending-orders-header', isPendingOrder: true })}
    />
  );
}

function HomeAdvancedModeCfdPendingOrdersTableEmptyState() {
  const open = useOpenCfdTradeWithSearch();
  return (
    <PendingOrdersEmptyState
      onPress={() => open({ tab: 'ORDER', sourceUI: 'home-advanced-mode-table-cfd-pending-orders-empty-state', isPendingOrder: true })}
    />
  );
}

const columns: readonly CoreTableColumn<PendingOrder, Group>[] = [
  { id: 'toggle', GroupContentComponent: CoreTableGroupToggle, ...SquareColumn, minWidth: 45, maxWidth: 45 },
  { id: 'logo', GroupContentComponent: GroupLogo, ...SquareColumn },
  { ...nameColumn, ContentComponent: OrderType, GroupContentComponent: GroupName },
  createQuantityColumn(useInstrumentQuantityWithUnitsFormatter),
  // So that all of them stand beside a list at 1000 points.
  { ...valueColumn, minWidth: 90 },
  {
    id: 'price',
    getTitle: (translate) => translate('home.table.current-price') ?? '',
    GroupContentComponent: GroupCurrentPrice,
    ...figure,
    minWidth: 130,
  },
  targetPriceColumn,
  createdColumn,
  settingsColumn,
  { id: 'create', TitleComponent: CfdPendingOrdersTableCreateButton, ...SquareColumn },
  {
    id: 'cancel',
    TitleComponent: CfdPendingOrdersCancelAllOrdersButton,
    ContentComponent: CancelOrder,
    GroupContentComponent: CancelGroup,
    ...SquareColumn,
  },
];

const menuSourceUI = 'home-advanced-mode-pending-order-context-menu';
const sourceUIs = { trading: menuSourceUI, priceAlerts: menuSourceUI, addToWatchlist: menuSourceUI };

type WrapperProps = Omit<InstrumentTableRowProps, 'onMenu' | 'testID'> & { orderId?: string };

function Wrapper({ orderId, ...props }: WrapperProps) {
  const menu = cfdPendingOrderItemContextMenu.useOpen(() => ({ ticker: props.ticker, orderId, sourceUIs }));
  return <InstrumentTableRow {...props} onMenu={menu} testID="order-row" />;
}

const RowWrapper = ({ row, ...props }: CoreTableRowWrapperProps<CoreTableItemRow<PendingOrder>>) => (
  <Wrapper {...props} ticker={row.item.code} orderId={row.item.orderId} />
);

function GroupRowWrapper({ row, ...props }: CoreTableRowWrapperProps<CoreTableGroupRow<PendingOrder, Group>>) {
  const open = useOpenInAdvancedHome();
  return <Wrapper {...props} ticker={row.group.ticker} onPress={() => open(row.group.ticker)} />;
}

const grouping = {
  getGroupKey: ({ code }: PendingOrder) => code,
  getGroup: (ticker: string, orders: readonly PendingOrder[]): Group => ({ ticker, direction: getPendingOrdersDirectionIfSame(orders) }),
};

/** A CFD account's orders, by instrument. */
export const HomeAdvancedModeCfdPendingOrdersTable = () => (
  <AccountTable
    name="cfd-pending-orders"
    columns={columns}
    rows={usePendingOrders({ sorted: true })}
    rowKeyExtractor={getOrderKey}
    getTicker={getOrderTicker}
    groupingConfig={grouping}
    RowWrapperComponent={RowWrapper}
    GroupRowWrapperComponent={GroupRowWrapper}
    EmptyStateComponent={HomeAdvancedModeCfdPendingOrdersTableEmptyState}
  />
);
