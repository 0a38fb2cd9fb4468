import { useCreateSpendingPotsTransfer } from '@/features/cards/spendingPotsTransfers';
import { useExchangeFunds } from './exchangeEndpoints';
import { useGetInterestOnCashOverview } from './interestEndpoints';
import { refetchWallets } from './walletsEndpoint';

/** Whatever else shows what the cash in these currencies earns. */
export const refreshInterestOn = (...currencies: string[]): void =>
  useGetInterestOnCashOverview.invalidate(({ query }) => currencies.includes(query.currency));

/** Whatever shows the balances of both currencies follows an exchange. */
export function followMovedMoney(): void {
  useExchangeFunds.onDidExecute((_answer, { body: { fromCurrency, toCurrency } }) => {
    refetchWallets(fromCurrency, toCurrency);
    refreshInterestOn(fromCurrency, toCurrency);
  });
  useCreateSpendingPotsTransfer.onDidExecute((_answer, { body: { currencyCode } }) => refetchWallets(currencyCode));
}
