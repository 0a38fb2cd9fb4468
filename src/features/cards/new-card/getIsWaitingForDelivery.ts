import { CardsLocalStorage } from '@/features/wallets/cardsLocalStorage';
import type { Card, CardStatus } from '../cardSchemas';
import { useGetCards } from '../cardsEndpoints';
import { useGetCardsAllTransactions } from '../cardTransactionsEndpoints';

type Cards = readonly Pick<Card, 'id' | 'type' | 'status'>[];

const hasCome = (id: number): boolean => CardsLocalStorage.get('isDeliveredCardByCardId')[id] === true;
const noteDelivered = (cards: readonly { id: number }[]) =>
  void CardsLocalStorage.update('isDeliveredCardByCardId', ({ value }) => cards.forEach(({ id }) => (value[id] = true)));

/** What has been in use is in its owner's hands, also when the service freezes it later. */
export function noteDeliveredCards(cards: Cards): void {
  const delivered = cards.filter(({ id, type, status }) => type === 'PHYSICAL' && status === 'ACTIVE' && !hasCome(id));
  if (delivered.length > 0) noteDelivered(delivered);
}

/** On its way, or lying there unopened: the service holds it until the customer says that it has come. */
export const getIsWaitingForDelivery = ({ id, type, status, statusReason }: Card): boolean =>
  type === 'PHYSICAL' && status === 'FROZEN' && statusReason === 'SYSTEM' && !hasCome(id);

/** A new phone has never seen the card in use, but what it paid tells. */
export async function noteCardsThatPaid(cards: readonly Card[]): Promise<void> {
  for (const card of cards.filter(getIsWaitingForDelivery)) {
    const ofCard = { query: { cardIds: [card.id] } };
    await useGetCardsAllTransactions.prefetchFirstPage(ofCard);
    const payments = useGetCardsAllTransactions.getEntities(ofCard) ?? [];
    if (!payments.some(({ status }) => status !== 'DECLINED' && status !== 'UNKNOWN')) continue;
    noteDelivered([card]);
    // Draws them anew.
    useGetCards.updateData({}, (current) => [...current]);
  }
}

/** How a card looks: nobody has frozen the one that is on its way. */
export const getShownStatus = (card: Card): CardStatus => (getIsWaitingForDelivery(card) ? 'ACTIVE' : card.status);
