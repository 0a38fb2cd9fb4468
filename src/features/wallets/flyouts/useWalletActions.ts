/*
 * Gathers the handlers and flags that a view needs to offer deposit, exchange and interest for one
 * currency. Each handler passes on the source name meant for its own flow, while opening and
 * loading are left to the hooks underneath.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import type { PotType } from '@/core/schemas/wallets';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { exchangeFundsScreen } from '../exchangeFundsScreen';
import { useOpenInterestOnCash } from '../openInterestOnCash';
import { getCanDepositToWallet } from '../wallets';
import { getIsEligibleForWallets } from '../walletsSlice';

type Options = {
  currencyCode: string;
  sourceUIs: { deposit: DepositSourceUI; exchangeFunds: string; interestOnCash?: string };
};

/** What can be done with the cash of one currency. */
export function useWalletActions({ currencyCode, sourceUIs }: Options) {
  const deposit = useStartDepositFlow();
  const exchange = exchangeFundsScreen.useOpen();
  const onInterestPress = useOpenInterestOnCash({ sourceUI: sourceUIs.interestOnCash ?? 'wallet-details', targetCurrency: currencyCode });
  return {
    onDepositFundsPress: () => deposit.start({ sourceUI: sourceUIs.deposit, currency: currencyCode }),
    isDepositFundsLoading: deposit.isLoading,
    onInterestPress,
    // Neither a side nor an amount is given. By the rules of `chooseCurrencies` such a call sells
    // from this wallet if it holds cash, and fills it if it is empty or negative.
    onExchangeFundsPress: (potType: PotType = 'invest') =>
      exchange.open({
        currencyCode,
        potType,
        sourceUI: sourceUIs.exchangeFunds,
      }),
    isExchangeFundsLoading: exchange.isLoading,
    canDepositToWallet: getCanDepositToWallet(currencyCode),
    shouldShowExchangeFunds: useReduxState(getIsEligibleForWallets),
  };
}
