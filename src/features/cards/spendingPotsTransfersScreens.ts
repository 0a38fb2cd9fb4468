import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { SpendingPotsTransfer } from '@/features/wallets/spendingPotsTransfers';

/** All cash that went from one pot to the other. */
export const spendingPotsTransfersHistoryScreen = registerScreen({
  id: 'spendingPotsTransfersHistory',
  header: { getTitle: (translate) => translate('spending-pots.pot-transfers-history') },
  layouts: LayoutPresets.SingleColumn(['spendingPotsTransfersHistoryDetails']),
  content: lazy(() => import('./spending/pots/TransfersHistoryScreenContent').then((module) => module.TransfersHistoryScreenContent)),
});

export const spendingPotsTransfersHistoryDetailsScreen = registerScreen<{ transfer: SpendingPotsTransfer }>({
  id: 'spendingPotsTransfersHistoryDetails',
  header: { getLabel: (translate) => translate('spending-pots.transfer') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./spending/pots/TransferDetailsScreenContent').then((module) => module.TransferDetailsScreenContent)),
});
