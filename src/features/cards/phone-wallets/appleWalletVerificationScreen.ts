import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { Card, CardWallet } from '../cardSchemas';

/** A phone's wallet asks whether the customer has added the card themselves. */
export const cardsAppleWalletVerificationScreen = registerScreen<{ card: Card; wallet: CardWallet; sourceUI: 'apple-wallet' }>({
  id: 'cardsAppleWalletVerification',
  header: { getLabel: (translate) => translate('cards.wallet-verification.title') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./AppleWalletVerificationScreenContent').then((module) => module.AppleWalletVerificationScreenContent)),
});
