import type { WalletsByCurrency } from '@/core/schemas/wallets';
import { useFetchWalletsFromWebSocket, useWallets } from '@/features/wallets/walletHooks';

type Verdict = { shouldShowMoveCash: boolean; shouldShowDeposit: boolean };

/** One currency that holds enough suffices. */
export function getBalanceVerdict(wallets: WalletsByCurrency | null, required: Record<string, number> | null | undefined): Verdict {
  if (!required || !wallets) return { shouldShowMoveCash: false, shouldShowDeposit: false };
  const isEnough = (getBalance: (wallet: WalletsByCurrency[string]) => number) =>
    Object.values(wallets).some((wallet) => getBalance(wallet) >= (required[wallet.currencyCode] ?? Infinity));
  return {
    shouldShowMoveCash: !isEnough(({ spendingPot }) => spendingPot),
    // Rounded to hundredths: 0.1 and 0.2 are enough for 0.3.
    shouldShowDeposit: !isEnough(({ investPot, spendingPot }) => Math.round((investPot + spendingPot) * 100) / 100),
  };
}

/** Whether the payment needs money that lies in the other pot, or nowhere. */
export function useTransaction3dsHasRequiredBalancesInPots(required: Record<string, number> | null | undefined): Verdict {
  useFetchWalletsFromWebSocket();
  return getBalanceVerdict(useWallets().data, required);
}
