import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import type { PotType } from '@/core/schemas/wallets';
import { notBuilt } from '@/core/util/notBuilt';

/** The cash of an account with all its currencies. */
export const potViewScreen = notBuiltScreen<{ sourceUI: string }>('potView');

type Options = { sourceUI: string; pot: PotType };

/** What a press on a wallet opens. */
export const useWalletsListActions = (_options: Options): { onWalletPress: (currencyCode: string) => void } => ({
  onWalletPress: () => notBuilt("a wallet's details"),
});
