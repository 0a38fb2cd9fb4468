import { getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import { getAccountCurrencyCode, useAccountCurrencyCode } from '@/store/customer/customer';
import { getEquityTradeOrderCurrency } from './equityTradeSelectors';

/** In which the amounts of the open ticket are: the account's, where it says no other. */
export const getTradingCurrency = (): string | undefined => getReduxState(getEquityTradeOrderCurrency) ?? getAccountCurrencyCode();

export function useTradingCurrency(): string | undefined {
  const ofAccount = useAccountCurrencyCode();
  return useReduxState(getEquityTradeOrderCurrency) ?? ofAccount;
}
