/*
 * Provides the cells, columns, button and empty state that tables of pending orders are put
 * together from. A column pairs a cell component with a sort function, and both usually read the
 * order through the same helper, so what is sorted agrees with what is seen. The order types don't
 * all have the same fields, which is why the helpers test for a field before they read it.
 */
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useConvertingFormatter } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { TradingDirectionBadge } from '@/core/ui/components/TradingDirectionBadge';
import { CoreRow } from '@/core/ui/CoreView';
import type { PressAction } from '@/core/ui/pressAction';
import { CoreTableColumnsSettingsButton } from '@/core/ui/table/CoreTableColumnsSettingsButton';
import { HomeAdvancedModeTableEmptyState } from '@/core/ui/table/HomeAdvancedModeTableEmptyState';
import type { CoreTableCellProps, CoreTableColumn, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { readMoment } from '@/core/util/calendarDate';
import {
  HomeAdvancedModeTableDash,
  SquareColumn,
  homeAdvanceModeTableInstrumentSortBy,
} from '@/features/instruments/homeAdvancedModeTableCells';
import { type useInstrumentQuantityFormatter, useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { NewPendingOrderButton } from '@/features/trading/NewPendingOrderButton';
import { type PendingOrder, extractPendingOrderDirection } from '@/store/account/pendingOrders';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { Cell, Figure, InstrumentLogo, InstrumentName } from './cells';
import { HomeAdvancedModeTableTabs } from './homeAdvancedModeTableTabs';

// Rows are the records of the store: one that nothing changed stays the same object, and isn't drawn again.

export type OrderCellProps<Order extends PendingOrder = PendingOrder> = CoreTableCellProps<CoreTableItemRow<Order>>;

export const OrderLogo = ({ row }: OrderCellProps) => <InstrumentLogo ticker={row.item.code} />;
export const OrderName = ({ row, ...place }: OrderCellProps) => <InstrumentName {...place} ticker={row.item.code} />;

export function OrderType({ row: { item }, ...place }: OrderCellProps) {
  const translate = useTranslate();
  // The outer Cell already pads the content, so the Figure inside drops its own padding.
  return (
    <Cell {...place}>
      <CoreRow gap={8}>
        <TradingDirectionBadge direction={extractPendingOrderDirection(item)} />
        <Figure paddingHorizontal={0}>{translate(`home.order-type.${item.type}`)}</Figure>
      </CoreRow>
    </Cell>
  );
}

export const Dash = ({ alignment }: Pick<OrderCellProps, 'alignment'>) => <HomeAdvancedModeTableDash alignment={alignment} />;

/**
 * The key rests on the order id, as one instrument can have several orders.
 */
export const getOrderKey = ({ orderId }: PendingOrder) => orderId;
export const getOrderTicker = ({ code }: PendingOrder) => code;

/**
 * Undefined for orders placed without a quantity; the cell then shows a dash.
 */
const getQuantity = (order: PendingOrder): number | undefined => ('quantity' in order ? order.quantity : undefined);

/**
 * A missing or null value counts as 0, so such orders sort together with those worth nothing.
 */
const getValue = (order: PendingOrder) => ('value' in order ? (order.value ?? 0) : 0);

function OrderValue({ row: { item }, ...place }: OrderCellProps) {
  const accountCurrency = useAccountCurrencyCode();
  // The order's own currency comes first; the account's is used for orders without that field.
  const format = useConvertingFormatter('currencyCode' in item ? item.currencyCode : accountCurrency, 'precision-2', []);
  const value = getValue(item);
  // Zero is falsy, so an order without a value shows a dash and not a formatted 0.
  return value ? <Figure {...place}>{format(value)}</Figure> : <Dash {...place} />;
}

/**
 * A targetPrice field settles the matter even when it is undefined. Otherwise the limit price goes
 * before the stop price: a limit of 10 with a stop of 9 gives 10, and a stop of 9 alone gives 9.
 * An order with none of them gives undefined.
 */
export function getTargetPrice(order: PendingOrder): number | undefined {
  if ('targetPrice' in order) return order.targetPrice;
  const [limit, stop] = ['limitPrice' in order ? order.limitPrice : undefined, 'stopPrice' in order ? order.stopPrice : undefined];
  return limit ?? stop ?? undefined;
}

export function TargetPrice({ row: { item }, ...place }: OrderCellProps) {
  const format = useInstrumentPriceFormatter(useInstrument(item.code));
  const price = getTargetPrice(item);
  // Leaves the cell empty when there is no price or the price is 0, unlike quantity and value,
  // which show a dash.
  return price ? <Figure {...place}>{format(price)}</Figure> : null;
}

export function CreationDate({ row, ...place }: OrderCellProps) {
  const format = useDateFormatter('01/01/1970, 00:00');
  // A creation time that can't be read gives a dash instead of reaching the formatter.
  const created = readMoment(row.item.created);
  return <Figure {...place}>{created ? format(created) : '-'}</Figure>;
}

/**
 * Spread into the number columns so that their digits line up on the right and they share the
 * width evenly. A column that needs another width must set it after the spread.
 */
export const figure = { alignment: 'flex-end', minWidth: 110, flex: 1 } as const;

/**
 * Group content is left out of the type, so a table that groups its rows has to add that itself.
 */
type Column = Omit<CoreTableColumn<PendingOrder>, 'GroupContentComponent'>;

/** What every table of orders begins and ends with. */
export const logoColumn: Column = {
  id: 'logo',
  ContentComponent: OrderLogo,
  ...SquareColumn,
  minWidth: 55,
  maxWidth: 55,
};
export const nameColumn: Column = {
  id: 'name',
  getTitle: (translate) => translate('UIControls.name') ?? '',
  ContentComponent: OrderName,
  // Sorts through the shared instrument helper, which is given the ticker and not the order.
  sortBy: ({ code }) => homeAdvanceModeTableInstrumentSortBy({ ticker: code }),
  minWidth: 160,
  flex: 3,
  alignment: 'flex-start',
  noHide: true,
};
/**
 * Takes the formatter as a hook, so that each table can bring its own. Call it once at module
 * level: each call makes a new cell component, and React would remount the cells if that changed
 * between renders.
 */
export const createQuantityColumn = (useFormatter: typeof useInstrumentQuantityFormatter): Column => ({
  id: 'quantity',
  getTitle: (translate) => translate('UIControls.quantityNoColon') ?? '',
  // A component in its own right, which is what allows it to call the hook it was given.
  ContentComponent: function Quantity({ row: { item }, ...place }) {
    const format = useFormatter(useInstrument(item.code));
    const quantity = getQuantity(item);
    return quantity ? <Figure {...place}>{format(quantity)}</Figure> : <Dash {...place} />;
  },
  sortBy: getQuantity,
  ...figure,
});
export const valueColumn: Column = {
  id: 'value',
  getTitle: (translate) => translate('UIControls.value') ?? '',
  ContentComponent: OrderValue,
  sortBy: getValue,
  ...figure,
};
/**
 * Cell and sorting share getTargetPrice, so an order with both a limit and a stop is sorted by its
 * limit.
 */
export const targetPriceColumn: Column = {
  id: 'target-price',
  getTitle: (translate) => translate('home.table.target-price') ?? '',
  ContentComponent: TargetPrice,
  sortBy: getTargetPrice,
  ...figure,
};
export const createdColumn: Column = {
  id: 'created',
  getTitle: (translate) => translate('home.table.created') ?? '',
  ContentComponent: CreationDate,
  // Sorts by the stored field itself, not by the formatted text, whose order would depend on the
  // date format.
  sortBy: ({ created }) => created,
  ...figure,
  minWidth: 160,
};
/**
 * Has no ContentComponent: the button for the column settings sits in the header.
 */
export const settingsColumn: Column = { id: 'settings', TitleComponent: CoreTableColumnsSettingsButton, ...SquareColumn };

export const HomeAdvancedModeTableCreatePendingOrderButton = ({ onPress }: { onPress: PressAction }) => (
  <NewPendingOrderButton
    size={28}
    containerSize={50}
    backgroundColorName="mainBackground"
    borderRadius={0}
    mainColorName="icon"
    circleColorName="brand"
    plusColorName="white"
    aria-label={useTranslate()('home.table.new-order')}
    onPress={onPress}
  />
);

export function PendingOrdersEmptyState({ onPress }: { onPress: PressAction }) {
  const translate = useTranslate();
  // Icon and size come from the tab's own entry, so the empty table and its tab keep the same
  // look.
  const { iconName, iconSize } = HomeAdvancedModeTableTabs['pending-orders'];
  return (
    <HomeAdvancedModeTableEmptyState
      iconName={iconName}
      iconSize={iconSize}
      text={translate('label.no-pending-orders')}
      buttonText={translate('label.make-order')}
      onButtonPress={onPress}
    />
  );
}
