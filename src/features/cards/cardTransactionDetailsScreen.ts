/*
 * Registers the screen with the details of one card transaction and ties its id to the header, the
 * layout and the content. The title and the content are loaded through lazy imports, so
 * registering the screen doesn't pull in their code. What the opener passes is kept apart from the
 * context, which carries the title's text and opacity.
 */
import type { SharedValue } from 'react-native-reanimated';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getCardsScreenIds } from './dashboard/cardsScreenIds';

export type CardTransactionDetailsParams = {
  transactionId: number;
  /** Its card opens above everything, and not in the same stack. */
  openCardInModal: boolean;
  sourceUI: string;
};
/** Shown in the header once it has scrolled out of the content. */
export type CardTransactionDetailsContext = { title?: { merchantName: string; opacity: SharedValue<number> } };

export const cardTransactionDetailsScreen = registerScreen<CardTransactionDetailsParams, CardTransactionDetailsContext>({
  id: 'cardTransactionDetails',
  header: {
    // Takes the translator as an argument, because no hook can be called while the module is being
    // registered.
    getLabel: (translate) => translate('cards.transaction-details.label'),
    TitleComponent: lazy(() =>
      import('./spending/transactions/CardTransactionDetailsScreenTitle').then((module) => module.CardTransactionDetailsScreenTitle),
    ),
  },
  layouts: LayoutPresets.SingleColumn(getCardsScreenIds({ withLeading: 'cardTransactionDetails' })),
  content: lazy(() =>
    import('./spending/transactions/CardTransactionDetailsScreenContent').then((module) => module.CardTransactionDetailsScreenContent),
  ),
});
