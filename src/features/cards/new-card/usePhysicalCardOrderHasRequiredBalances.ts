/*
 * Finds out whether the wallets hold enough for a physical card, separately for the invest and the
 * spending pot. The hook sees to it that wallets are fetched and passes the current ones to
 * getHasRequiredBalances, which does the reckoning without React.
 */
import type { Wallet } from '@/core/schemas/wallets';
import { useFetchWalletsFromWebSocket, useWallets } from '@/features/wallets/walletHooks';
import type { CardCreationCosts } from '../cardSchemas';

type Required = Pick<CardCreationCosts, 'currencyCode' | 'requiredBalances'>;
type InPots = { invest: boolean; spending: boolean };
type Answer = {
  hasRequiredBalanceInMainCurrency: InPots;
  hasRequiredBalanceInAnyCurrency: InPots;
  /** Of the order's own currency, where that has enough. */
  payingWallet?: Wallet;
};

/**
 * An exact amount is enough. A missing wallet, or a currency without a required amount, counts as
 * not enough.
 */
const hasBalanceInWallet = (wallet: Wallet | undefined, amount: number | undefined): InPots => ({
  invest: wallet !== undefined && amount !== undefined && wallet.investPot >= amount,
  spending: wallet !== undefined && amount !== undefined && wallet.spendingPot >= amount,
});

/** Amounts aren't converted: each wallet is held against what its own currency asks for. */
export function getHasRequiredBalances({ currencyCode, requiredBalances }: Required, wallets: Record<string, Wallet> | null): Answer {
  const yes = { invest: true, spending: true };
  // Nobody is held up before the wallets are there.
  if (!wallets) return { hasRequiredBalanceInMainCurrency: yes, hasRequiredBalanceInAnyCurrency: yes };
  // If USD asks for 11, a USD wallet with 12 in its spending pot and 0 in its invest pot gives
  // spending true and invest false.
  const getPots = (wallet: Wallet) => hasBalanceInWallet(wallet, requiredBalances[wallet.currencyCode]);
  const own = wallets[currencyCode];
  // The two answers drawn from this may come from different wallets, one with enough to invest and
  // another with enough to spend.
  const each = Object.values(wallets).map(getPots);
  // The order's own wallet is put first, so it wins when either of its pots is enough; otherwise
  // the first other wallet that has enough pays. With none, payingWallet is undefined.
  return {
    hasRequiredBalanceInMainCurrency: hasBalanceInWallet(own, requiredBalances[currencyCode]),
    hasRequiredBalanceInAnyCurrency: { invest: each.some(({ invest }) => invest), spending: each.some(({ spending }) => spending) },
    payingWallet: [...(own ? [own] : []), ...Object.values(wallets)].find((wallet) => Object.values(getPots(wallet)).includes(true)),
  };
}

export function usePhysicalCardOrderHasRequiredBalances(required: Required): Answer {
  useFetchWalletsFromWebSocket();
  return getHasRequiredBalances(required, useWallets().data);
}
