/*
 * Registers the cash screen and the flyout for a single wallet, both logged when they open, and
 * supplies the press actions for lists of wallets. Those actions tie the two features together: a
 * press on a wallet opens the flyout for the list's pot, and the exchange button opens the
 * exchange screen for that same pot. The contents of the screen and the flyout are loaded lazily.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PotType } from '@/core/schemas/wallets';
import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { exchangeFundsScreen } from './exchangeFundsScreen';
import { PotViewInfoButton } from './pots/PotViewInfoButton';

export type PotViewParams = { initialPotType?: PotType; sourceUI: string };

/** The cash of an account with all its currencies. */
export const potViewScreen = registerScreen<PotViewParams>({
  id: 'potView',
  header: { getTitle: (translate) => translate('label.cash'), buttons: [PotViewInfoButton] },
  layouts: LayoutPresets.SingleColumn(['spendingPotsTransfersHistory', 'spendingPotsTransfersHistoryDetails']),
  defaultParams: { initialPotType: 'invest', sourceUI: 'portfolio-cash-section' },
  content: lazy(() => import('./pots/PotViewScreenContent').then((module) => module.PotViewScreenContent)),
  // The pot is optional, so the default is applied again here: opening with only a sourceUI is
  // logged with the pot 'invest'.
  onDidOpen: ({ initialPotType = 'invest', sourceUI }) => AmplitudeLogger.logEvent('pot-view-opened', { pot: initialPotType, sourceUI }),
});

export type WalletDetails = { sourceUI: string; walletCurrencyCode: string; potType: PotType };

export const walletDetailsFlyout = registerFlyout<WalletDetails>({
  id: 'walletDetails',
  header: {
    // USD becomes 'USD - US dollar'. If the name comes back empty, the filter drops it and the
    // code stands alone without a dash.
    getTitle: (translate, { walletCurrencyCode: code }) => [code, translate(`Currency.${code}.prettyName`)].filter(Boolean).join(' - '),
  },
  content: lazy(() => import('./currencies/WalletDetailsFlyoutContent').then((module) => module.WalletDetailsFlyoutContent)),
  // The event calls the currency currencyCode, unlike the parameter, so the fields are listed one
  // by one and not passed on whole.
  onDidOpen: ({ sourceUI, walletCurrencyCode, potType }) =>
    AmplitudeLogger.logEvent('wallet-details-open', { sourceUI, currencyCode: walletCurrencyCode, potType }),
});

/** What can be done in a list of wallets. */
export function useWalletsListActions({ sourceUI, pot }: { sourceUI: string; pot: PotType }) {
  const { open, isLoading } = exchangeFundsScreen.useOpen({ sourceUI, potType: pot });
  return {
    onWalletPress(walletCurrencyCode: string) {
      // Without a connection the flyout isn't opened at all.
      if (ensureHasNetworkConnection()) void walletDetailsFlyout.open({ sourceUI, walletCurrencyCode, potType: pot });
    },
    // Wrapped so that the press event isn't handed to open as an argument.
    onExchangeFundsPress: () => open(),
    isExchangeFundsLoading: isLoading,
  };
}
