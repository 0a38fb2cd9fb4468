import { z } from 'zod';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import { createAccountStore } from '@/core/util/stores';
import { maybeSwitchToLiveTradingAccount } from '@/store/session/switchToSupportedAccount';
import { useGetCards } from '../cardsEndpoints';
import { cardsAppleWalletVerificationScreen } from './appleWalletVerificationScreen';

const Params = z.object({ tokenReferenceId: z.string() });

/** The card whose verification is on display. */
const useVerificationStore = createAccountStore<{ activeCardId?: number }>(() => ({}));

/** A link that names no card of this account shows nothing. */
export async function handleVerifyAppleWalletUrl(params: Record<string, string>): Promise<void> {
  const link = Params.safeParse(params);
  if (!link.success) return;
  // Only that account has cards, whichever is on display.
  if (!(await maybeSwitchToLiveTradingAccount('EQUITY'))) return;
  // The wallet has taken the card just now: what was known before doesn't say so.
  const cards = await useGetCards.execute({}, { staleAfterMs: 0 });
  if (!cards.ok) return cards.error.handle();
  const { tokenReferenceId } = link.data;
  const isMeant = (wallet: { tokenReferenceId: string }) => wallet.tokenReferenceId === tokenReferenceId;
  const card = cards.data?.find(({ wallets }) => wallets.some(isMeant));
  const wallet = card?.wallets.find(isMeant);
  const { getState, setState } = useVerificationStore;
  if (!card || !wallet || getState().activeCardId === card.id) return;

  // Two links in a row open one screen.
  setState({ activeCardId: card.id });
  cardsAppleWalletVerificationScreen.closeAllModals();
  await delayUntilInteractionsFinished();
  const forget = () => {
    if (getState().activeCardId === card.id) setState({ activeCardId: undefined });
  };
  const result = await cardsAppleWalletVerificationScreen.open(
    { card, wallet, sourceUI: 'apple-wallet' },
    { strategy: 'modal', onModalDidClose: forget },
  );
  if (!result.ok) forget();
}
