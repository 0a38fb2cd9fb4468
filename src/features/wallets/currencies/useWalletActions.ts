import { useReduxState } from '@/core/centralStore/centralStore';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { exchangeFundsScreen } from '../exchangeFundsScreen';
import { useOpenInterestOnCash } from '../openInterestOnCash';
import type { WalletDetails } from '../potScreens';
import { getCanDepositToWallet } from '../wallets';
import { getIsEligibleForWallets } from '../walletsSlice';

/** What can be done with the cash of one currency. */
export function useWalletActions({ sourceUI, walletCurrencyCode: currencyCode, potType }: WalletDetails) {
  const deposit = useStartDepositFlow();
  const exchange = exchangeFundsScreen.useOpen({ sourceUI, currencyCode, potType });
  return {
    onDepositFundsPress: () => deposit.start({ sourceUI: 'wallet-details', currency: currencyCode }),
    isDepositFundsLoading: deposit.isLoading,
    onInterestPress: useOpenInterestOnCash({ sourceUI: 'wallet-details', targetCurrency: currencyCode }),
    onExchangeFundsPress: () => exchange.open(),
    isExchangeFundsLoading: exchange.isLoading,
    canDepositToWallet: getCanDepositToWallet(currencyCode),
    shouldShowExchangeFunds: useReduxState(getIsEligibleForWallets),
  };
}
