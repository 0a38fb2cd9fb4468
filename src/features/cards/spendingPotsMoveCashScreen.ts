import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import type { PotType } from '@/core/schemas/wallets';

/** Moves cash between what is invested and what the card spends. */
export const spendingPotsMoveCashScreen = notBuiltScreen<{ fromPot: PotType; currencyCode?: string; sourceUI: string; amount?: number }>(
  'spendingPotsMoveCash',
);
