/*
 * Puts the spending side of the cards in place: the imports run the screen modules, and start
 * hooks the rest into instruments, pies and deposits. Those parts load only when first needed.
 */
import type { Feature } from '@/core/centralStore/feature';
import { lazy } from '@/core/layout/lazy';
import { depositArch } from '@/features/deposits/depositArch';
import { registerInstrumentSections } from '@/features/instruments/instrumentSections';
import { setPieEnd } from '@/features/pies/pieEnd';
import '../cardsCashbackDetailsScreen';
import './cashback/cardsCashbacksScreen';
import '../cardTransactionDetailsScreen';
import './transactions/cardTransactionsScreen';
import '../dashboard/emptyScreen';
import './pots/moveCashPromo';
import '../spendingPotsMoveCashScreen';
import '../spendingPotsTransfersScreens';
import './cashback/cashbackCampaignScreens';
import './round-ups/roundUpsScreens';
import '../roundUpsTransactionDetailsScreen';

/** The money side of the cards, as part of their feature. */
export const spending = {
  start() {
    registerInstrumentSections({
      spendAndInvest: lazy(() =>
        import('./round-ups/InstrumentSpendAndInvestSection').then((module) => module.InstrumentSpendAndInvestSection),
      ),
    });
    setPieEnd(async (pieId) => (await import('./round-ups/roundUpsEnd')).getRoundUpsEnd(pieId));
    // Later events get the module that is already loaded, so its count of deposits carries on from
    // one event to the next and can tell which is the latest.
    depositArch.on('depositClosed', async (deposit) => (await import('./pots/offerMovingCash')).onDepositClosed(deposit));
  },
} satisfies Feature;
