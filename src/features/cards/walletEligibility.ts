import { createAccountStore } from '@/core/util/stores';
import { Cards } from '@/platform/phoneWalletCards';
import { useGetCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import type { Card } from './cardSchemas';
import { useGetCards } from './cardsEndpoints';

type Wallet = 'APPLE' | 'GOOGLE';
type State = { walletsByCardId: Readonly<Record<number, Wallet | undefined>> };

/** The wallet of this phone that would take the card, as it was when last asked. */
export const useCardsWalletEligibilityStore = createAccountStore<State>(() => ({ walletsByCardId: {} }));

/** Cards that work, and aren't in that wallet. */
export async function checkWalletEligibility(card: Card): Promise<Wallet | undefined> {
  const wallet = await Cards.getWallet();
  if (!wallet || card.status !== 'ACTIVE' || card.type === 'SINGLE_USE') return undefined;
  const flags = await useGetCardsFeatureFlags.execute({});
  const isEnabled = flags.ok && (wallet === 'APPLE' ? flags.data?.areAppleWalletsEnabled : flags.data?.areGoogleWalletsEnabled);
  return isEnabled && !card.wallets.some(({ provider }) => provider === wallet) ? wallet : undefined;
}

/** For a phone whose wallet has changed. */
export async function checkWalletEligibilities(): Promise<void> {
  const cards = useGetCards.getData({}) ?? [];
  const entries = await Promise.all(cards.map(async (card) => [card.id, await checkWalletEligibility(card)] as const));
  useCardsWalletEligibilityStore.setState({ walletsByCardId: Object.fromEntries(entries) });
}
