import type { SharedValue } from 'react-native-reanimated';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { Card } from '../cardSchemas';
import { getCardsScreenIds } from '../dashboard/cardsScreenIds';
import type { RouteCardId } from './routeCards';

export type CardDetailsParams = { cardId: RouteCardId; sourceUI: string };
export type CardDetailsContext = { card?: Card; headerOpacity?: SharedValue<number> };

/** One card, with its secrets behind an authorisation. */
export const cardDetailsScreen = registerScreen<CardDetailsParams, CardDetailsContext>({
  id: 'cardDetails',
  header: {
    getLabel: (translate) => translate('cards.card'),
    TitleComponent: lazy(() => import('./CardDetailsScreenTitle').then((module) => module.CardDetailsScreenTitle)),
    buttons: [lazy(() => import('../limits/CardLimitsButton').then((module) => module.CardLimitsButton))],
  },
  layouts: LayoutPresets.SingleColumn(getCardsScreenIds({ withLeading: 'cardDetails' })),
  content: lazy(() => import('./CardDetailsScreenContent').then((module) => module.CardDetailsScreenContent)),
});
