import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { OwnCardLimitType, CardTransaction } from '../cardSchemas';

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

/** What can be done with the address of a shop. */
export const addressActionsFlyout = registerFlyout<{ address: string; showOpenInExternalApp: boolean }>({
  id: 'cardsAddressActions',
  header: { getTitle: (translate) => translate('label.address') },
  content: lazy(() => import('../spending/transactions/AddressActionsFlyoutContent').then((module) => module.AddressActionsFlyoutContent)),
});

/** For whoever has lost a card, or doesn't know a payment. */
export const cardTroubleFlyout = registerFlyout<{ cardId: number; payment?: CardTransaction }>({
  id: 'cardTrouble',
  header: { getTitle: (translate, { payment }) => translate(payment ? 'cards.trouble.payment' : 'cards.get-help') },
  content: lazy(() => import('../settings/CardTroubleFlyoutContent').then((module) => module.CardTroubleFlyoutContent)),
});

/** How much the card may spend. */
export const changeCardLimitFlyout = registerFlyout<{ type: OwnCardLimitType }>({
  id: 'changeCardLimit',
  header: { getTitle: (translate, { type }) => translate(`cards.limit.change.${type}`) },
  content: lazy(() => import('../limits/ChangeCardLimitFlyoutContent').then((module) => module.ChangeCardLimitFlyoutContent)),
});
