import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getGlobalLoader, withLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import type { LayerSubject } from '@/core/layout/layers';
import { showAlert } from '@/core/ui/components/alerts';
import { useOneAtATime } from '@/core/util/hooks';
import { createExchangeBaseLoggingPropsForInstrument } from '@/features/instruments/exchangeLoggingProps';
import { getInstrumentBaseLoggingPropsForTicker, listInstrumentNames } from '@/features/instruments/instrumentsStore';
import { setAccountTradingData } from '@/store/account/accountTradingData';
import { getCfdPendingOrder, getPendingOrders } from '@/store/account/pendingOrders';
import { useCancelAllCfdPendingOrders, useCancelCfdPendingOrder, useCancelCfdPendingOrders } from './cfdOrderEndpoints';
import { handleCfdFailure } from './closeCfdPositions';
import { aboutOrder, tellOrderEnded } from './endedMeanwhile';
import { cancelOrders } from './pending-orders/cancelOrders';

type Order = { code: string; humanId: string };

const reportCancelled = ({ code, humanId }: Order, sourceUI: string) =>
  AmplitudeLogger.logEvent('cfd-po-cancel', {
    ...getInstrumentBaseLoggingPropsForTicker(code),
    ...createExchangeBaseLoggingPropsForInstrument(code),
    humanId,
    sourceUI,
  });

/** Cancels just these orders, in one request. */
export function useCancelChosenCfdOrders(sourceUI: string) {
  const { execute, isLoading } = useCancelCfdPendingOrders();
  const executeCancel = useOneAtATime(async (orderIds: readonly string[]) => {
    if (orderIds.length === 0) return;
    const orders = orderIds.flatMap((id) => getCfdPendingOrder(id) ?? []);
    const result = await cancelOrders(orders, () => execute({ body: { orderIds: [...orderIds] } }));
    if (!result) return;
    if (!result.ok) return handleCfdFailure(result.error);
    const failed = result.data?.failedToCancelOrderIds ?? [];
    for (const order of orders) if (!failed.includes(order.orderId)) reportCancelled(order, sourceUI);
    if (result.data) setAccountTradingData(result.data.account);
    if (failed.some(getCfdPendingOrder)) showAlert(translate('cfd.pending-orders.cancel-all.closure-unsuccessful') ?? '');
    // Of those that were gone already the service says the same.
    for (const order of orders) if (failed.includes(order.orderId) && !getCfdPendingOrder(order.orderId)) tellOrderEnded(order);
  });
  return { executeCancel, isLoading };
}

const confirm = (title: string, onConfirm: () => unknown, what: { message?: string; about?: LayerSubject } = {}) =>
  showAlert({
    title,
    ...what,
    buttons: [
      { text: translate('UIControls.cancel'), style: 'cancel' },
      { text: translate('UIControls.confirm'), style: 'destructive', onPress: onConfirm },
    ],
  });

/** All that the account has, once the customer has confirmed it. */
export const cancelAllCfdOrdersWithConfirmation = (): void =>
  confirm(translate('pending-orders.cancel-all.confirmation') ?? '', async () => {
    const orders = getPendingOrders({ sorted: false });
    const cancel = () => cancelOrders(orders, () => useCancelAllCfdPendingOrders.execute({}));
    const result = await withLoader(getGlobalLoader('with-mask'), cancel);
    if (!result) return;
    if (result.ok) AmplitudeLogger.logEvent('cfd-po-cancel-all');
    else handleCfdFailure(result.error);
  });

export function useCancelCfdPendingOrderWithAlertConfirmation(orderId: string, sourceUI: string) {
  const isOrderBeingProcessed = useCancelCfdPendingOrder.useIsLoading({ path: { id: orderId } });
  const cancelOrder = () => {
    const order = getCfdPendingOrder(orderId);
    const cancel = async () => {
      const result = await cancelOrders(order ? [order] : [], () => useCancelCfdPendingOrder.execute({ path: { id: orderId } }));
      if (!result) return;
      if (!result.ok) return handleCfdFailure(result.error);
      if (order) reportCancelled(order, sourceUI);
    };
    confirm(
      translate('pending-orders.cancel.confirmation') ?? '',
      cancel,
      order && { message: listInstrumentNames([order.code]), about: aboutOrder(order) },
    );
  };
  return { cancelOrder, isOrderBeingProcessed };
}
