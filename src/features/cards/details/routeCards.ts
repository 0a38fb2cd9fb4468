import { useCallback } from 'react';
import type { Card } from '../cardSchemas';
import { useGetCards } from '../cardsEndpoints';

/** In a route in place of an id: whichever single-use card is in use. */
export const SingleUseCardId = 'SINGLE_USE';
export type RouteCardId = number | typeof SingleUseCardId;

export const getRouteCardId = ({ id, type }: Pick<Card, 'id' | 'type'>): RouteCardId => (type === 'SINGLE_USE' ? SingleUseCardId : id);

export function getCardByRouteCardId(cards: readonly Card[], cardId: RouteCardId): Card | undefined {
  if (cardId !== SingleUseCardId) return cards.find(({ id }) => id === cardId);
  const singleUse = cards.filter(({ type }) => type === 'SINGLE_USE');
  return singleUse.find(({ status }) => status !== 'TERMINATED') ?? singleUse.at(-1);
}

function useCard(cardId: RouteCardId | undefined) {
  const select = useCallback(
    (cards: Card[]) => {
      const card = cardId === undefined ? null : getCardByRouteCardId(cards, cardId);
      if (card === undefined) throw new Error('Card not found');
      return card;
    },
    [cardId],
  );
  return useGetCards({}, { select });
}

/** An unknown card is an error. */
export const useGetCard = ({ path }: { path: { cardId: RouteCardId } }) => useCard(path.cardId);
/** Without an id neither a card nor an error. */
export const useGetCardOptional = ({ path }: { path: { cardId?: RouteCardId } }) => useCard(path.cardId);
