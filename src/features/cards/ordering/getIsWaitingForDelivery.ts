import { CardsLocalStorage } from '@/features/wallets/cardsLocalStorage';
import type { Card, CardStatus } from '../cardSchemas';

type Cards = readonly Pick<Card, 'id' | 'type' | 'status'>[];

const hasCome = (id: number): boolean => CardsLocalStorage.get('isDeliveredCardByCardId')[id] === true;

/** What has been in use is in its owner's hands, also when the service freezes it later. */
export function noteDeliveredCards(cards: Cards): void {
  const delivered = cards.filter(({ id, type, status }) => type === 'PHYSICAL' && status === 'ACTIVE' && !hasCome(id));
  if (delivered.length === 0) return;
  void CardsLocalStorage.update('isDeliveredCardByCardId', ({ value }) => delivered.forEach(({ id }) => (value[id] = true)));
}

/** On its way, or lying there unopened: the service holds it until the customer says that it has come. */
export const getIsWaitingForDelivery = ({ id, type, status, statusReason }: Card): boolean =>
  type === 'PHYSICAL' && status === 'FROZEN' && statusReason === 'SYSTEM' && !hasCome(id);

/** How a card looks: nobody has frozen the one that is on its way. */
export const getShownStatus = (card: Card): CardStatus => (getIsWaitingForDelivery(card) ? 'ACTIVE' : card.status);
