import type { Wallet, WalletsByCurrency } from '@/core/schemas/wallets';
import { ceil, round } from '@/core/util/rounding';
import { useFetchWalletsFromWebSocket, useWallets } from '@/features/wallets/walletHooks';

type Verdict = { shouldShowMoveCash: boolean; shouldShowDeposit: boolean };

/** One currency that holds enough suffices. */
export function getBalanceVerdict(wallets: WalletsByCurrency | null, required: Record<string, number> | null | undefined): Verdict {
  if (!required || !wallets) return { shouldShowMoveCash: false, shouldShowDeposit: false };
  const isEnough = (getBalance: (wallet: WalletsByCurrency[string]) => number) =>
    Object.values(wallets).some((wallet) => getBalance(wallet) >= (required[wallet.currencyCode] ?? Infinity));
  const shouldShowMoveCash = !isEnough(({ spendingPot }) => spendingPot);
  return {
    shouldShowMoveCash,
    // Rounded to hundredths: 0.1 and 0.2 are enough for 0.3. What the other pot owes holds up no card that has enough.
    shouldShowDeposit: shouldShowMoveCash && !isEnough(({ investPot, spendingPot }) => Math.round((investPot + spendingPot) * 100) / 100),
  };
}

/** What the cards' pot still lacks. A converted price has more decimals than can be moved: rounded down, the payment would fail. */
export const getMissingBalance = (wallet: Pick<Wallet, 'spendingPot'> | undefined, required = 0): number =>
  Math.max(0, ceil(round(required - (wallet?.spendingPot ?? 0), 8), 2));

/** The wallet to bring money to: the one that its other pot can help, else that of the payment's own currency, else any that counts. */
export function findFundingCurrency(
  wallets: WalletsByCurrency | null,
  required: Record<string, number> | null | undefined,
  currencyCode: string,
): string | undefined {
  const codes = Object.keys(wallets ?? {}).filter((code) => required?.[code] !== undefined);
  const ordered = codes.toSorted((one, other) => Number(other === currencyCode) - Number(one === currencyCode));
  return ordered.find((code) => !getBalanceVerdict({ [code]: wallets![code]! }, required).shouldShowDeposit) ?? ordered[0];
}

/** Whether the payment needs money that lies in the other pot, or nowhere. */
export function useTransaction3dsHasRequiredBalancesInPots(required: Record<string, number> | null | undefined): Verdict {
  useFetchWalletsFromWebSocket();
  return getBalanceVerdict(useWallets().data, required);
}
