import { useState } from 'react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { useConvertingFormatter } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsFocusedWithDeferredUnfocus, withShouldUpdateTradingOrderItemCheck } from '@/core/layout/updateWhileFocused';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { showToast } from '@/core/ui/components/showToast';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { Icon } from '@/core/ui/Icon';
import { Loader } from '@/core/ui/Loader';
import { PressableCardTitle } from '@/core/ui/PressableCard';
import { openCfdTradeScreen } from '@/features/cfd-trading/openCfdTradeScreen';
import type { ExchangesRoot } from '@/features/instruments/exchangesSlice';
import { useInstrumentCategoryBasedQuantityFormatter, useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { getInstrument, useInstrument } from '@/features/instruments/instrumentsStore';
import { getIsMarketClosedForInstrument } from '@/features/instruments/marketStatus';
import {
  type AssetPendingOrder,
  type CfdPendingOrder,
  type PendingOrder,
  extractAssetPendingOrderOrigin,
  extractIsAssetPendingOrderBeingProcessed,
  extractPendingOrderAmounts,
  extractPendingOrderDirection,
  isAssetPendingOrder,
  usePendingOrder,
} from '@/store/account/pendingOrders';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { useCancelCfdPendingOrderWithAlertConfirmation } from './cancelCfdOrders';
import { aboutOrder } from './endedMeanwhile';
import { CfdDirectionIcon } from './pending-orders/CfdDirectionIcon';
import { type TradingOrderItemProps, TradingOrderItemContainer } from './pending-orders/TradingOrderItemContainer';
import { useCancelEquityPendingOrder } from './pending-orders/useCancelEquityPendingOrder';

type Props = TradingOrderItemProps & { orderId: string; openInstrumentFromShortcut?: (ticker: string) => void };

/** One order that waits for its price, whatever its kind. */
export function PendingOrderItem({ orderId, ...props }: Props) {
  const order = usePendingOrder(orderId);
  const focused = useIsFocusedWithDeferredUnfocus(true);
  return order && <Content {...props} order={order} focused={focused} />;
}

type ContentProps = Omit<Props, 'orderId'> & { order: PendingOrder; focused: boolean };

const Content = withShouldUpdateTradingOrderItemCheck(function PendingOrderItemContent({
  order,
  focused: _focused,
  ...props
}: ContentProps) {
  return isAssetPendingOrder(order) ? <AssetOrderItem {...props} order={order} /> : <CfdOrderItem {...props} order={order} />;
});

/** What a press explains of an order that the customer can't cancel now. */
function explainOrder(order: AssetPendingOrder): void {
  const runsInAllSessions = 'enabledExtendedMarketHours' in order && order.enabledExtendedMarketHours;
  const isClosed = getReduxState((state: ExchangesRoot) =>
    getIsMarketClosedForInstrument(state, getInstrument(order.code), runsInAllSessions),
  );
  const key = {
    'user-created': order.status === 'UNCONFIRMED' && isClosed ? 'Tooltip.equityOrder.processing' : `PendingOrder.status.${order.status}`,
    pie: 'Tooltip.equityOrder.autoInvest',
    promo: isClosed ? 'Tooltip.equityOrder.processing' : 'Tooltip.equityOrder.freeShare',
  }[extractAssetPendingOrderOrigin(order)];
  const text = translate(key);
  if (text) showToast(text);
}

function AssetOrderItem({ order, sourceUI, ...props }: TradingOrderItemProps & { order: AssetPendingOrder }) {
  const translateText = useTranslate();
  const title = useOrderTitle(order);
  const [asksToConfirm, setAsksToConfirm] = useState(false);
  const { cancel, isLoading } = useCancelEquityPendingOrder(order, `pending-order-item-${sourceUI}`);
  const isProcessed = extractIsAssetPendingOrderBeingProcessed(order, isLoading);
  const isOwn = extractAssetPendingOrderOrigin(order) === 'user-created';
  const canCancel = isOwn && !isProcessed;
  const press = () => (canCancel ? setAsksToConfirm(!asksToConfirm) : explainOrder(order));
  // Whoever hears the press would take the order for cancelled.
  const unfolds = canCancel ? { 'aria-expanded': asksToConfirm } : undefined;
  return (
    <TradingOrderItemContainer
      {...props}
      asksToConfirm={asksToConfirm}
      confirmButtonText={translateText('pending-orders.cancel.button')}
      terminateOrder={() => void cancel()}
      isTerminating={isLoading}
      bottomSeparatorMarginLeft={67}
      onPress={press}
    >
      <DirectionIcon order={order} />
      <PressableCardTitle flex={1} {...unfolds}>
        <OrderTitle order={order} />
        <OrderTypeDescription order={order} />
        <FilledPart order={order} />
      </PressableCardTitle>
      {canCancel && (
        <CoreButton.Icon
          icon="close-size-medium"
          iconSize={14}
          iconColor="altIcon"
          marginRight={10}
          aria-label={`${translateText('pending-orders.cancel.button')}: ${title}`}
          {...unfolds}
          onPress={press}
        />
      )}
      {isOwn && isProcessed && !isLoading && <Loader flex="unset" width={40} marginRight={10} indicatorSize="small" />}
    </TradingOrderItemContainer>
  );
}

function CfdOrderItem({
  order,
  sourceUI,
  openInstrumentFromShortcut,
  ...props
}: TradingOrderItemProps & { order: CfdPendingOrder; openInstrumentFromShortcut?: (ticker: string) => void }) {
  const translateText = useTranslate();
  const title = useOrderTitle(order);
  const { cancelOrder, isOrderBeingProcessed } = useCancelCfdPendingOrderWithAlertConfirmation(
    order.orderId,
    `pending-order-item-${sourceUI}`,
  );
  const openShortcuts = () => {
    const shortcuts = [
      // On the instrument's own page there is no other to open.
      ...(openInstrumentFromShortcut
        ? [{ key: 'Shortcut.viewInstrument', run: () => openInstrumentFromShortcut(order.code) } as const]
        : []),
      {
        key: 'Shortcut.modifyOrder',
        run: () => openCfdTradeScreen({ mode: 'modify-pending-order', existingPendingOrderId: order.orderId, sourceUI }),
      },
      { key: 'PendingDetailsViewController.cancel', run: cancelOrder },
      { key: 'UIControls.cancel', run: () => {} },
    ] as const;
    openActionSheet({
      options: {
        options: shortcuts.map(({ key }) => translate(key) ?? ''),
        cancelButtonIndex: shortcuts.length - 1,
        destructiveButtonIndex: shortcuts.length - 2,
      },
      about: aboutOrder(order),
      callback: (index) => shortcuts[index]?.run(),
    });
  };
  return (
    <TradingOrderItemContainer {...props} bottomSeparatorMarginLeft={67} onPress={openShortcuts}>
      <CfdDirectionIcon direction={extractPendingOrderDirection(order)} color="altIcon" />
      <PressableCardTitle flex={1}>
        <OrderTitle order={order} />
        <OrderTypeDescriptionRow kind={order.type.endsWith('STOP') ? 'stop' : 'limit'} price={order.targetPrice} ticker={order.code} />
      </PressableCardTitle>
      <CoreButton.Icon
        icon="close-size-medium"
        iconSize={14}
        iconColor="altIcon"
        marginRight={10}
        aria-label={`${translateText('PendingDetailsViewController.cancel')}: ${title}`}
        loading={isOrderBeingProcessed}
        onPress={cancelOrder}
      />
    </TradingOrderItemContainer>
  );
}

function DirectionIcon({ order }: { order: AssetPendingOrder }) {
  const isSell = extractPendingOrderDirection(order) === 'sell';
  const isFree = order.free;
  const name = isFree
    ? 'actions-utilities-gift-circle-fill-multi'
    : isSell
      ? 'actions-utilities-status-negative-circled-filled'
      : 'actions-utilities-plus-circle-fill-multi';
  // Which way money goes is no result.
  return <Icon name={name} size={isFree ? 30 : 24} containerSize={32} color="altIcon" marginLeft={20} marginRight={15} />;
}

function useAmountFormatter(order: PendingOrder): (amount: number) => string {
  const formatQuantity = useInstrumentCategoryBasedQuantityFormatter(useInstrument(order.code));
  const accountCurrency = useAccountCurrencyCode();
  const currency = 'currencyCode' in order ? order.currencyCode : accountCurrency;
  const formatValue = useConvertingFormatter(currency, 'monetary-precision', []);
  return order.isValueOrder ? formatValue : formatQuantity;
}

export function useOrderTitle(order: PendingOrder): string {
  const translateText = useTranslate();
  const amount = useAmountFormatter(order)(extractPendingOrderAmounts(order).amount);
  return translateText(`pending-orders.${extractPendingOrderDirection(order)}`, { amount }) ?? '';
}

const OrderTitle = ({ order }: { order: PendingOrder }) => (
  <CoreText.ContentRegular plain monospacedDigits lineHeight="compact" numberOfLines={1} adjustsFontSizeToFit>
    {useOrderTitle(order)}
  </CoreText.ContentRegular>
);

function FilledPart({ order }: { order: AssetPendingOrder }) {
  const translateText = useTranslate();
  const format = useAmountFormatter(order);
  const { filled } = extractPendingOrderAmounts(order);
  if (!filled) return null;
  return (
    <CoreText.DescriptionLight plain monospacedDigits lineHeight="compact">
      {translateText('pending-orders.filled', { amount: format(filled) })}
    </CoreText.DescriptionLight>
  );
}

type LineKind = 'market' | 'limit' | 'stop';

function OrderTypeDescription({ order }: { order: AssetPendingOrder }) {
  const translateText = useTranslate();
  const origin = extractAssetPendingOrderOrigin(order);
  if (origin !== 'user-created') {
    const isPie = origin === 'pie';
    return (
      <CoreText.DescriptionLight lineHeight="compact" color={isPie ? 'text2' : 'overnight'}>
        {translateText(isPie ? 'pending-order.type.pie' : 'UIControls.freeShare')}
      </CoreText.DescriptionLight>
    );
  }
  const type = order.category === 'equity-by-value' && order.type !== 'UNKNOWN' ? 'MARKET' : order.type;
  const { limitPrice, stopPrice } = { limitPrice: undefined, stopPrice: undefined, ...order } as Record<
    'limitPrice' | 'stopPrice',
    number | null | undefined
  >;
  const lines: [LineKind, number | null | undefined][] = [];
  if (type === 'MARKET') lines.push(['market', undefined]);
  if (type === 'STOP' || type === 'STOP_LIMIT') lines.push(['stop', stopPrice]);
  if (type === 'LIMIT' || type === 'STOP_LIMIT') lines.push(['limit', limitPrice]);
  return lines.map(([kind, price]) => <OrderTypeDescriptionRow key={kind} kind={kind} price={price} ticker={order.code} />);
}

function OrderTypeDescriptionRow({ kind, price, ticker }: { kind: LineKind; price: number | null | undefined; ticker: string }) {
  const translateText = useTranslate();
  const format = useInstrumentPriceFormatter(useInstrument(ticker));
  const text = translateText(`OrderType.${kind}`);
  return (
    <CoreText.DescriptionLight plain monospacedDigits lineHeight="compact" color="text2" testID={`pending-order-${kind}`}>
      {price == null ? text : `${text} @ ${format(price)}`}
    </CoreText.DescriptionLight>
  );
}
