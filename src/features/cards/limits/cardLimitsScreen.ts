import type { SharedValue } from 'react-native-reanimated';
import { DefaultModalPresentationOptions, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

export type CardLimitsTab = 'TRANSACTIONS' | 'ATM_WITHDRAWALS' | 'MONEY_TRANSFERS';
export type CardLimitsParams = {
  sourceUI: string;
  activeTab?: CardLimitsTab;
  /** Set by the screen itself. */
  title?: { opacity: SharedValue<number> };
};

/** How much all cards together may spend, and have spent. */
export const cardLimitsScreen = registerScreen<CardLimitsParams>({
  id: 'cardLimits',
  header: {
    getLabel: (translate) => translate('cards.card-limits.title'),
    TitleComponent: lazy(() => import('./CardLimitsScreenTitle').then((module) => module.CardLimitsScreenTitle)),
  },
  // Its tabs fill whatever height they get.
  layouts: LayoutPresets.SingleColumn([], [], {
    ...DefaultModalPresentationOptions,
    then: { type: 'modal', staticHeight: true, maxHeight: 620 },
  }),
  content: lazy(() => import('./CardLimitsScreenContent').then((module) => module.CardLimitsScreenContent)),
});
