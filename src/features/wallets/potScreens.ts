import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import type { PotType } from '@/core/schemas/wallets';
import { notBuilt } from '@/core/util/notBuilt';

type WalletDetails = { sourceUI: string; walletCurrencyCode: string; potType: PotType };
export const walletDetailsFlyout = { open: (_wallet: WalletDetails) => notBuilt("a wallet's details", Promise.resolve(false)) };

/** The cash of an account with all its currencies. */
export const potViewScreen = notBuiltScreen<{ initialPotType?: PotType; sourceUI: string }>('potView');

type Options = { sourceUI: string; pot: PotType };

/** What a press on a wallet opens. */
export const useWalletsListActions = ({ sourceUI, pot }: Options): { onWalletPress: (currencyCode: string) => void } => ({
  onWalletPress: (walletCurrencyCode) => void walletDetailsFlyout.open({ sourceUI, walletCurrencyCode, potType: pot }),
});
