import { getReduxState } from '@/core/centralStore/centralStore';
import { getIsEligibleForWalletsStateless, getWalletsByCurrency } from '@/features/wallets/walletsSlice';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { getAccountCurrencyCode } from '@/store/customer/customer';

/** What shares can be bought for, by currency. Where an account holds several, each wallet pays for itself. */
export function getEquityFreeFundsByCurrency(): Record<string, number> {
  const [currency, funds] = [getAccountCurrencyCode(), getEquityInvestPotFreeFunds()];
  const wallets = getIsEligibleForWalletsStateless() ? Object.values(getReduxState(getWalletsByCurrency)) : [];
  return {
    ...(currency && funds !== undefined && { [currency]: funds }),
    ...Object.fromEntries(wallets.map(({ currencyCode, investPot }) => [currencyCode, investPot])),
  };
}

/** Without a currency, in the account's own. */
export const getEquityTradingFreeFunds = (currency = getAccountCurrencyCode()): number | undefined =>
  getEquityFreeFundsByCurrency()[currency ?? ''];
