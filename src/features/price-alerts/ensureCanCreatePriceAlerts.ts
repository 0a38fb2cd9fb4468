import { getIsAccountEligibleToTrade } from '@/core/api/interceptors';
import { getAccountTradingType } from '@/store/customer/customer';
import { ensureIsCustomerReadyToTrade } from '@/store/onboarding/readyToTrade';

/** Whether this account may have price alerts. With the option it leads the customer to what is missing. */
export function ensureCanCreatePriceAlerts({ showAccountProgressIfNecessary = false } = {}): boolean {
  if (!getIsAccountEligibleToTrade()) return false;
  const tradingType = getAccountTradingType();
  if (tradingType === 'CFD' || tradingType === 'CRYPTO') return true;
  return showAccountProgressIfNecessary ? ensureIsCustomerReadyToTrade('price-alert') : ensureIsCustomerReadyToTrade('price-alert', null);
}
