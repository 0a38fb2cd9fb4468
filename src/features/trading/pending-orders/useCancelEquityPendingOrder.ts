import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useEventCallback } from '@/core/util/hooks';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import type { AssetPendingOrder } from '@/store/account/pendingOrders';
import { useCancelCryptoPendingOrder } from '../cryptoOrderEndpoints';
import { useCancelEquityQuantityPendingOrder, useCancelEquityValuePendingOrder } from '../equityOrderEndpoints';
import { cancelOrders } from './cancelOrders';

const endpoints = {
  'equity-by-quantity': useCancelEquityQuantityPendingOrder,
  'equity-by-value': useCancelEquityValuePendingOrder,
  'crypto-by-quantity': useCancelCryptoPendingOrder,
  'crypto-by-value': useCancelCryptoPendingOrder,
};

/** Cancels an order for shares or coins, at the endpoint of its kind. */
export function useCancelEquityPendingOrder(
  order: AssetPendingOrder,
  sourceUI: string,
): { cancel: () => Promise<void>; isLoading: boolean } {
  const payload = { path: { id: order.orderId } };
  const isLoading = endpoints[order.category].useIsLoading(payload);
  const cancel = useEventCallback(async () => {
    AmplitudeLogger.logEvent('pending-order-cancel', { sourceUI, ticker: order.code });
    const result = await cancelOrders([order], async () => endpoints[order.category].execute(payload));
    // Its answer has changed the account already.
    if (!result || result.ok) return;
    // It may be gone, or what is on display older than the refusal: an order that was filled can't be cancelled.
    void fetchAccountTradingData();
    result.error.handle();
  });
  return { cancel, isLoading };
}
