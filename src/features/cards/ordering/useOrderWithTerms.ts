import { useState } from 'react';
import { useOneAtATime } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import type { Card } from '../cardSchemas';
import { useGetHasAcceptedCardsTerms } from '../cardsEndpoints';
import { cardsNewCardTermsScreen } from '../newCardScreens';
import { orderCard } from '../orderCard';

/** Orders a card once the customer has accepted its terms, be it right now. */
export function useOrderWithTerms(sourceUI: string, onOrdered: (card: Card) => unknown) {
  const [isLoading, setIsLoading] = useState(false);
  const order = useOneAtATime(async (wanted: Parameters<typeof orderCard>[0]) => {
    setIsLoading(true);
    const session = getSessionStamp();
    try {
      const terms = await useGetHasAcceptedCardsTerms.execute({});
      if (!terms.ok) return terms.error.handle();
      if (!isCurrentSession(session)) return;
      const send = async () => {
        const card = await orderCard(wanted);
        if (card) await onOrdered(card);
      };
      if (terms.data?.hasAccepted) await send();
      else await cardsNewCardTermsScreen.open({ cardType: wanted.type, sourceUI, onConfirm: send });
    } finally {
      setIsLoading(false);
    }
  });
  return { order, isLoading };
}
