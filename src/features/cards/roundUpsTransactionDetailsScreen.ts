import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import type { RoundUpsTransactionWithPie } from './spending/round-ups/useGetRoundUpsTransactionsWithPies';

export type TransactionDetailsParams = { type: RoundUpsSettingsType; transaction: RoundUpsTransactionWithPie };

/** One investment, and the payment that it came from. */
export const spareChangeInvestingTransactionDetailsScreen = registerScreen<TransactionDetailsParams>({
  id: 'spareChangeInvestingTransactionDetails',
  header: { getLabel: (translate) => translate('cards.round-ups.investment') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./spending/round-ups/RoundUpsTransactionDetailsScreenContent').then((module) => module.RoundUpsTransactionDetailsScreenContent),
  ),
});
