import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** For whoever can't have a card yet, customer or not. */
export const cardsWaitlistFlyout = registerFlyout({
  id: 'cardsWaitlist',
  header: {},
  shouldAvoidKeyboard: true,
  getLabel: (translate) => translate('cards.waitlist.title'),
  content: lazy(() => import('./CardsWaitlistFlyoutContent').then((module) => module.CardsWaitlistFlyoutContent)),
});

export const cardsWaitlistSuccessFlyout = registerFlyout<{ onDidClose?: (wantsAccount: boolean) => void }>({
  id: 'cardsWaitlistSuccess',
  content: lazy(() => import('./CardsWaitlistSuccessFlyoutContent').then((module) => module.CardsWaitlistSuccessFlyoutContent)),
});
