import { getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { filterFalsy } from '@/core/util/collections';
import { startDepositFlow } from '@/features/deposits/startDepositFlow';
import { getEquityTradingFreeFunds } from '@/features/trading/equityFreeFunds';
import { getTradeSuggestedDepositAmount } from '@/features/trading/equityTradeSelectors';
import { exchangeFundsScreen } from '@/features/wallets/exchangeFundsScreen';
import { getHasAllWallets, getHasSomeWalletWithPotBalance, getIsEligibleForWalletsStateless } from '@/features/wallets/walletsSlice';
import { getAccountCurrencyCode, getAccountType } from '@/store/customer/customer';

type WalletsRoot = Parameters<typeof getHasAllWallets>[0];

/** Also while nobody knows. */
const mayHaveOtherMoney = (currency = '') =>
  getIsEligibleForWalletsStateless() &&
  getReduxState((state: WalletsRoot) => !getHasAllWallets(state) || getHasSomeWalletWithPotBalance(state, [currency], 'invest'));

/** Offers the ways to the money that an investment lacks. */
export function handlePieInvestInsufficientFundsError({
  requiredAmount,
  sourceUI,
}: {
  requiredAmount: number;
  sourceUI: 'pie-invest';
}): void {
  const freeFunds = getEquityTradingFreeFunds() ?? 0;
  if (requiredAmount <= freeFunds) return;
  const currency = getAccountCurrencyCode();
  const amount = getTradeSuggestedDepositAmount(undefined, { orderCost: requiredAmount, freeFunds });
  showAlert({
    title: translate('InstrumentViewController.insufficientFunds'),
    forceVerticalButtons: true,
    buttons: filterFalsy([
      getAccountType() === 'LIVE' && {
        text: translate('label.deposit'),
        onPress: () =>
          startDepositFlow({
            ...{ sourceUI, currency, amount },
            onIsLoadingChange: (isLoading) => (isLoading ? startGlobalLoader : stopGlobalLoader)('with-mask'),
          }),
      },
      mayHaveOtherMoney(currency) && {
        text: translate('label.convert'),
        style: 'cancel' as const,
        onPress: () => void exchangeFundsScreen.open({ potType: 'invest', sourceUI, currencyCode: currency, toAmount: amount }),
      },
      { text: translate('UIControls.close'), style: 'cancel' as const },
    ]),
  });
}
