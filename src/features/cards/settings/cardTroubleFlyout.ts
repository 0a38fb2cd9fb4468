import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { CardTransaction } from '../cardSchemas';

/** For whoever has lost a card, or doesn't know a payment. */
export const cardTroubleFlyout = registerFlyout<{ cardId: number; payment?: CardTransaction }>({
  id: 'cardTrouble',
  header: { getTitle: (translate, { payment }) => translate(payment ? 'cards.trouble.payment' : 'cards.get-help') },
  content: lazy(() => import('./CardTroubleFlyoutContent').then((module) => module.CardTroubleFlyoutContent)),
});
