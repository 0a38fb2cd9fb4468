import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PotType } from '@/core/schemas/wallets';
import { CardsAmplitudeLogger } from './card-picture/cardLook';

export type MoveCashParams = { fromPot?: PotType; currencyCode?: string; sourceUI: string; amount?: number };

/** Moves cash between what is invested and what the card spends. */
export const spendingPotsMoveCashScreen = registerScreen<MoveCashParams>({
  id: 'spendingPotsMoveCash',
  header: { getTitle: (translate) => translate('label.move-cash') },
  layouts: LayoutPresets.ShortModal(['spendingPotsMoveCashSuccess'], { maxWidth: 420 }),
  content: lazy(() => import('./spending/pots/MoveCashScreenContent').then((module) => module.MoveCashScreenContent)),
});

export const spendingPotsMoveCashSuccessScreen = registerScreen<{ amount: number; fromPot: PotType; currencyCode: string }>({
  id: 'spendingPotsMoveCashSuccess',
  header: { getLabel: (translate) => translate('spending-pots.move-cash-success.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./spending/pots/MoveCashSuccessScreenContent').then((module) => module.MoveCashSuccessScreenContent)),
  onDidOpen: ({ amount, fromPot, currencyCode }) =>
    CardsAmplitudeLogger.logEvent('move-cash-success-open', { amount, fromPot, currencyCode }),
});
