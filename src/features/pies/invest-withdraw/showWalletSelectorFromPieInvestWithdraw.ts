/*
 * Builds the settings of the currency flyout for a pie's order and opens it. Both modes start from
 * the same wallet groups, with the account's currency as the one allowed and the rest grouped
 * apart. Investing adds the spending pot, an exchange and, on live accounts, deposits; withdrawing
 * only shows the invest pot.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { translate } from '@/core/l10n/translate';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { startDepositFlow } from '@/features/deposits/startDepositFlow';
import { changeCurrencyFlyout } from '@/features/wallets/changeCurrencyFlyout';
import { getAccountCurrencyCode, getAccountType } from '@/store/customer/customer';
import type { PieInvestWithdrawMode } from './pieInvestWithdrawSlice';

type Params = { mode: PieInvestWithdrawMode; sourceUI: `pie-${PieInvestWithdrawMode}`; depositLogParams: object };

/** Shows a pie's money among the account's other wallets, which can be filled or converted there. */
export function showWalletSelectorFromPieInvestWithdraw({ mode, sourceUI, depositLogParams }: Params): void {
  const currencyCode = getAccountCurrencyCode();
  if (!currencyCode) return;
  // Closes the flyout before the deposit flow starts, so that the two don't lie on top of each
  // other.
  const deposit = (currency: string) => {
    changeCurrencyFlyout.closeAll();
    AmplitudeLogger.logEvent('trade-deposit-button-tap', { ...depositLogParams, currency, sourceUI });
    return startDepositFlow({
      sourceUI: 'pie-invest',
      currency,
      // Both functions get the same 'with-mask', so the loader that is stopped is the one that was
      // started.
      onIsLoadingChange: (isLoading) => (isLoading ? startGlobalLoader : stopGlobalLoader)('with-mask'),
    });
  };
  const wallets = {
    allowedCurrencies: [currencyCode],
    otherCurrenciesStrategy: 'group',
    otherCurrenciesGroupTitle: translate('label.other-balances'),
    otherCurrenciesGroupInfo: translate(`currency-selection.other.pie-${mode}.info`),
    sectionsWithHiddenRightButton: ['other'],
    tabBarMarginBottom: 20,
    allowedCurrenciesGroupTitle: translate(mode === 'invest' ? 'label.invest' : 'label.receive'),
  } as const;
  // The deposit button needs both investing and a live account; otherwise the spread of `false`
  // adds nothing.
  const investPot = {
    ...wallets,
    selectedCurrencyCode: currencyCode,
    ...(mode === 'invest' &&
      getAccountType() === 'LIVE' && { walletRightButtonConfig: { type: 'deposit', onDepositPress: deposit } as const }),
  };
  const common = { initialPotType: 'invest', loggingProps: { sourceUI }, includeLockedCash: true } as const;
  // With two pots to choose from, each has its wallet settings under its own key. With a fixed pot
  // the same settings are spread at the top level instead.
  void changeCurrencyFlyout.open(
    mode === 'invest'
      ? {
          ...common,
          canChangePot: true,
          investPotCurrencyWalletsProps: investPot,
          spendingPotCurrencyWalletsProps: { ...wallets, walletRightButtonConfig: { type: 'move-cash' } },
          exchangeFundsScreenParams: { sourceUI, currencyCode, isCurrencyCodeToCurrency: true },
        }
      : { ...common, canChangePot: false, ...investPot },
  );
}
