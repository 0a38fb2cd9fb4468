import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getCardsScreenIds } from '../../dashboard/cardsScreenIds';
import type { RouteCardId } from '../../details/routeCards';

/** What the cards have paid, or one of them. */
export const cardTransactionsScreen = registerScreen<{ cardId?: RouteCardId }>({
  id: 'cardTransactions',
  header: { getTitle: (translate) => translate('cards.transactions.title') },
  defaultParams: {},
  layouts: LayoutPresets.SingleColumn(getCardsScreenIds({ withLeading: 'cardTransactions' })),
  content: lazy(() => import('./CardTransactionsScreenContent').then((module) => module.CardTransactionsScreenContent)),
});
