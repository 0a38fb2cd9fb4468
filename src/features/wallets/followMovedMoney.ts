import { useExchangeFunds } from './exchangeEndpoints';
import { useGetInterestOnCashOverview } from './interestEndpoints';
import { refetchWallets } from './walletsEndpoint';

/** Whatever shows the balances of both currencies follows an exchange. */
export function followMovedMoney(): void {
  useExchangeFunds.onDidExecute((_answer, { body: { fromCurrency, toCurrency } }) => {
    refetchWallets(fromCurrency, toCurrency);
    useGetInterestOnCashOverview.invalidate(({ query }) => [fromCurrency, toCurrency].includes(query.currency));
  });
}
