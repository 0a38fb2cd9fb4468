/*
 * Registers a single-column screen whose header button and body are both picked out of one module.
 * That module is reached only through dynamic import, so registering the screen does not load it.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getCardsScreenIds } from '../../dashboard/cardsScreenIds';

/**
 * Shared by the button and the content, so both name the same module, which is evaluated once.
 */
const load = () => import('./CardsCashbacksScreenContent');

/** What came back for what was spent. */
export const cardsCashbacksScreen = registerScreen({
  id: 'cardsCashbacks',
  header: {
    getTitle: (translate) => translate('cards.cashback.title'),
    buttons: [lazy(() => load().then((module) => module.CashbackLimitButton))],
  },
  defaultParams: {},
  layouts: LayoutPresets.SingleColumn(getCardsScreenIds({ withLeading: 'cardsCashbacks' })),
  content: lazy(() => load().then((module) => module.CardsCashbacksScreenContent)),
});
