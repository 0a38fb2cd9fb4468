import type { Feature } from '@/core/centralStore/feature';
import '../cardsCashbackDetailsScreen';
import '../cardsCashbacksScreen';
import '../cardTransactionDetailsScreen';
import '../cardTransactionsScreen';
import '../emptyScreen';
import '../spendingPotsMoveCashScreen';
import '../spendingPotsTransfersScreens';

/** The money side of the cards, as part of their feature. */
export const spending = { workflows: [], start() {} } satisfies Feature;
