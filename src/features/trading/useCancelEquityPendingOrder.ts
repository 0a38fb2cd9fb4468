import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useEventCallback } from '@/core/util/hooks';
import { notBuilt } from '@/core/util/notBuilt';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import type { AssetPendingOrder } from '@/store/account/pendingOrders';
import { useCancelEquityQuantityPendingOrder, useCancelEquityValuePendingOrder } from './equityOrderEndpoints';

/** Cancels an order for shares or coins, at the endpoint of its kind. */
export function useCancelEquityPendingOrder(
  order: AssetPendingOrder,
  sourceUI: string,
): { cancel: () => Promise<void>; isLoading: boolean } {
  const payload = { path: { id: order.orderId } };
  const isLoadingQuantity = useCancelEquityQuantityPendingOrder.useIsLoading(payload);
  const isLoadingValue = useCancelEquityValuePendingOrder.useIsLoading(payload);
  const cancel = useEventCallback(async () => {
    AmplitudeLogger.logEvent('pending-order-cancel', { sourceUI, ticker: order.code });
    if (order.category === 'crypto-by-quantity' || order.category === 'crypto-by-value') return notBuilt('cancelling an order for coins');
    const session = getSessionStamp();
    const endpoint = order.category === 'equity-by-value' ? useCancelEquityValuePendingOrder : useCancelEquityQuantityPendingOrder;
    const result = await endpoint.execute(payload);
    if (!isCurrentSession(session)) return;
    // Its answer has changed the account already.
    if (result.ok) return;
    // Nobody knows yet whether it is gone.
    if (isOutcomeUnknown(result.error)) void fetchAccountTradingData();
    result.error.handle();
  });
  return { cancel, isLoading: isLoadingQuantity || isLoadingValue };
}
