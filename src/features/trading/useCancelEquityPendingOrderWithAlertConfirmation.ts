import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { listInstrumentNames } from '@/features/instruments/instrumentsStore';
import type { AssetPendingOrder } from '@/store/account/pendingOrders';
import { aboutOrder } from './endedMeanwhile';
import { useCancelEquityPendingOrder } from './pending-orders/useCancelEquityPendingOrder';

/** Cancels an order for shares or coins, once the customer has confirmed it. */
export function useCancelEquityPendingOrderWithAlertConfirmation(order: AssetPendingOrder, sourceUI: string) {
  const { cancel, isLoading } = useCancelEquityPendingOrder(order, sourceUI);
  const cancelOrder = () =>
    showAlert({
      title: translate('pending-orders.cancel.confirmation'),
      message: listInstrumentNames([order.code]),
      about: aboutOrder(order),
      buttons: [
        { text: translate('UIControls.cancel'), style: 'cancel' },
        { text: translate('UIControls.confirm'), style: 'destructive', onPress: cancel },
      ],
    });
  return { cancelOrder, isOrderBeingProcessed: isLoading };
}
