import type { AccountSummary } from '@/core/schemas/accountSummaries';
import { limitedTradingFunctionalityFlyout } from '@/features/account-setup/limitedTradingFunctionalityFlyout';
import { useGetCustomerCloseOnlyReason } from '@/features/customer-details/closeOnlyReason';
import { handleAccountTradingDataUpdate, setAccountTradingData } from '@/store/account/accountTradingData';
import { getAccountTradingType } from '@/store/customer/customer';
import { setExceptionReaction } from '@/store/customer/handleError';
import { handleForbiddenActionForInactiveAccount } from '@/store/onboarding/readyToTrade';
// oxlint-disable-next-line house/money-by-intent -- it only hears of their answers
import { useCancelCryptoPendingOrder, useCreateCryptoQuantityOrder, useCreateCryptoValueOrder } from '../cryptoOrderEndpoints';
import {
  createEquityQuantityOrder,
  createEquityValueOrder,
  useCancelEquityQuantityPendingOrder,
  useCancelEquityValuePendingOrder,
} from '../equityOrderEndpoints';
import { handleInsufficientFreeForStocksBuy } from './orderAlerts';

let isStarted = false;

/** Called with each log-in, so that nobody waits for it before. What an order's answer tells of the account counts at once. */
export function startFollowingOrders(): void {
  if (isStarted) return;
  isStarted = true;
  const write = (summary: AccountSummary) => setAccountTradingData(summary);
  createEquityQuantityOrder.onDidExecute(({ account }) => write(account));
  createEquityValueOrder.onDidExecute(({ account }) => write(account));
  useCancelEquityQuantityPendingOrder.onDidExecute(write);
  useCancelEquityValuePendingOrder.onDidExecute(write);
  useCreateCryptoQuantityOrder.onDidExecute(handleAccountTradingDataUpdate);
  useCreateCryptoValueOrder.onDidExecute(handleAccountTradingDataUpdate);
  useCancelCryptoPendingOrder.onDidExecute((summary) => setAccountTradingData(summary));
  setExceptionReaction('InsufficientFreeForStocksBuy', handleInsufficientFreeForStocksBuy);
  setExceptionReaction('CustomerCloseOnly', () => {
    // It may have been another answer until now: next time they are told before they begin.
    useGetCustomerCloseOnlyReason.reset();
    void useGetCustomerCloseOnlyReason.execute({});
    void limitedTradingFunctionalityFlyout.open({ allowReducing: getAccountTradingType() !== 'CFD', forceRefetchReason: true });
  });
  setExceptionReaction('WrongReadyToTradeState', () => handleForbiddenActionForInactiveAccount('trade'));
}
