import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { logException } from '@/core/analytics/crashReporter';
import { readMoment } from '@/core/util/calendarDate';
import { PiesActions } from '@/features/pies/pieStore';
import { useGetAccountHasEverHadCard, useGetCustomerHasEverHadCard } from '@/features/wallets/hadCard';
import { useGetSpendingPotsTransfers, useGetSpendingPotsTransfersCurrencies } from '@/features/wallets/spendingPotsTransfers';
import { noteMovedMoney } from '@/store/account/movedMoney';
import type { Card, CardTransaction } from '../cardSchemas';
import { useGetCardCreationLimits, useGetCardPinIsSet, useGetCards, useGetCardsLimits } from '../cardsEndpoints';
import type { cardsWsClient } from '../cardsWsClient';
import {
  useGetCardTransaction,
  useGetCardTransactionsCurrencies,
  useGetCardsAllCashbacks,
  useGetCardsAllTransactions,
  useGetCardsCashbackSums,
  useGetCardsCashbackTerms,
} from '../cardTransactionsEndpoints';
import { on3dsChallengeFinalized, on3dsChallengeReceived } from '../confirm-payment/challenge';
import { useGetRoundUpsInvestment, useGetRoundUpsSettings, useGetRoundUpsTransactions } from '../roundUpsEndpoints';
import { putById } from './putById';

type Events = (typeof cardsWsClient)['events']['incoming'];
type Payload<Name extends keyof Events> = ReturnType<Events[Name]['schema']['parse']>;

/**
 * What each event changes in the answers that never go stale: nothing else keeps those true.
 *
 * | event | answers | what changes |
 * |---|---|---|
 * | card-created, card-updated | cards | the card takes its place, or comes last |
 * | | whether there ever was a card | true |
 * | | creation limits | stale after a new card and after one that has ended |
 * | card-reissued | cards | the old card is changed, the new one stands before it |
 * | | creation limits | stale |
 * | card-pin-set | PIN of that card | set |
 * | card-wallet-verified | cards | that place in a phone's wallet is active |
 * | cards-limit-updated | limits | the limit of that type takes its place |
 * | card-transaction | the payment, lists that admit it | takes its place, or the one that its time gives it |
 * | | limits | stale |
 * | | currencies, creation limits | stale after the first news of the payment |
 * | | cashback sums, list of cashbacks | stale when it brought any, or takes it back |
 * | card-transaction-partially-updated | the payment, all lists | what it put into a pie |
 * | card-transaction-deleted | the payment, all lists | gone |
 * | | limits, currencies | stale |
 * | card-cashback-terms-updated | cashback terms | the rates; stale, since their text names one too |
 * | card-round-up-transaction | investments of its settings | takes its place, or comes first |
 * | | sums of its settings | stale |
 * | card-round-up-settings-created | settings, pies | takes its place, or comes last; its pie is known |
 * | card-round-up-settings-updated | settings, pies | what the event names; its pie is known |
 * | spending-pots-transfer | transfers of its currency and of all | takes its place, or comes first |
 * | | currencies of transfers | stale after a new one |
 * | card-3ds-challenge-v3 | none | asks the customer, or asks no more |
 * | card-3ds-challenge-finalized | none | says what became of a payment |
 */
export const reactions: { [Name in keyof Events]: (payload: Payload<Name>) => unknown } = {
  'card-created': onCardUpdated,
  'card-updated': onCardUpdated,
  'card-reissued': onCardReissued,
  'card-pin-set': ({ cardId }) => useGetCardPinIsSet.setData({ path: { cardId } }, { isSet: true }),
  'card-wallet-verified': onCardWalletVerified,
  'cards-limit-updated': onCardsLimitUpdated,
  'card-transaction': onCardTransactionReceived,
  'card-transaction-partially-updated': onCardTransactionPartialUpdateReceived,
  'card-transaction-deleted': onCardTransactionDeleted,
  'card-cashback-terms-updated': onCashbackTermsUpdated,
  'card-round-up-transaction': onRoundUpTransactionReceived,
  'card-round-up-settings-created': onRoundUpsSettingsCreated,
  'card-round-up-settings-updated': onRoundUpsSettingsUpdated,
  'spending-pots-transfer': onSpendingPotsTransferReceived,
  'card-3ds-challenge-v3': on3dsChallengeReceived,
  'card-3ds-challenge-finalized': on3dsChallengeFinalized,
};

function onCardUpdated(card: Card): void {
  useGetAccountHasEverHadCard.setData({}, true);
  useGetCustomerHasEverHadCard.setData({}, true);
  let isNew = false;
  useGetCards.updateData({}, (cards) => void (isNew = putById(cards!, card, 'last')));
  if (isNew || card.status === 'TERMINATED') useGetCardCreationLimits.invalidate({});
}

function onCardReissued({ oldCard, newCard }: Payload<'card-reissued'>): void {
  useGetCards.updateData({}, (cards) => {
    const place = cards!.findIndex(({ id }) => id === oldCard.id);
    if (place < 0) {
      const data = { oldCardId: oldCard.id, newCardId: newCard.id };
      return logException(new Error('Received card reissued event for a card that does not exist'), { team: 'cards', data });
    }
    cards![place] = oldCard;
    const newPlace = cards!.findIndex(({ id }) => id === newCard.id);
    if (newPlace < 0) cards!.splice(place, 0, newCard);
    else cards![newPlace] = newCard;
  });
  useGetCardCreationLimits.invalidate({});
}

function onCardWalletVerified({ cardId, tokenReferenceId }: Payload<'card-wallet-verified'>): void {
  useGetCards.updateData({}, (cards) => {
    const card = cards!.find(({ id }) => id === cardId);
    const wallet = card?.wallets.find((candidate) => candidate.tokenReferenceId === tokenReferenceId);
    if (wallet) wallet.status = 'ACTIVE';
  });
}

function onCardsLimitUpdated(limit: Payload<'cards-limit-updated'>): void {
  useGetCardsLimits.updateData({}, (answer) => {
    const place = answer!.limits.findIndex(({ type }) => type === limit.type);
    answer!.limits.splice(place < 0 ? answer!.limits.length : place, 1, limit);
  });
}

const getTime = ({ timeCreated }: CardTransaction) => readMoment(timeCreated)?.getTime() ?? 0;
const byTime = (one: CardTransaction, other: CardTransaction) => getTime(other) - getTime(one) || other.id - one.id;

export function onCardTransactionReceived(transaction: CardTransaction): void {
  const { id, cardId, currencyCode, cashback } = transaction;
  AmplitudeLogger.logEvent('cards-transaction-received', { transactionId: id });
  const path = { transactionId: id };
  const known = useGetCardTransaction.getData({ path });
  useGetCardsLimits.invalidate({});
  useGetCardTransaction.setData({ path }, transaction);
  if (!known) {
    useGetCardTransactionsCurrencies.invalidate({});
    useGetCardCreationLimits.invalidate({});
  }
  // A refund takes it back.
  if (cashback || known?.cashback) {
    useGetCardsCashbackSums.invalidate({});
    useGetCardsAllCashbacks.invalidate(() => true);
    const all = { query: {} };
    if (useGetCardsAllCashbacks.getEntities(all)) void useGetCardsAllCashbacks.prefetchFirstPage(all);
  }
  useGetCardsAllTransactions.updateEntities(
    ({ query: { cardIds, currencyCodes } }) =>
      (!cardIds || cardIds.includes(cardId)) && (!currencyCodes || currencyCodes.includes(currencyCode)),
    (transactions, isComplete) => {
      const place = transactions.findIndex((other) => other.id === id);
      if (place >= 0) return void (transactions[place] = transaction);
      const last = transactions.at(-1);
      // Further pages aren't there yet: it comes with its own.
      if (!isComplete && last && byTime(transaction, last) > 0) return;
      transactions.push(transaction);
      transactions.sort(byTime);
    },
  );
}

function onCardTransactionPartialUpdateReceived({ id, roundUp }: Payload<'card-transaction-partially-updated'>): void {
  useGetCardTransaction.updateData({ path: { transactionId: id } }, (transaction) => void (transaction!.roundUp = roundUp));
  useGetCardsAllTransactions.updateEntity(id, (transaction) => void (transaction.roundUp = roundUp));
}

function onCardTransactionDeleted({ transactionId }: Payload<'card-transaction-deleted'>): void {
  useGetCardsAllTransactions.deleteEntity(transactionId);
  useGetCardTransaction.reset({ path: { transactionId } });
  useGetCardsLimits.invalidate({});
  useGetCardTransactionsCurrencies.invalidate({});
}

function onCashbackTermsUpdated({ coefficients }: Payload<'card-cashback-terms-updated'>): void {
  useGetCardsCashbackTerms.updateData({}, (terms) => void (terms!.coefficients = coefficients));
  useGetCardsCashbackTerms.invalidate({});
}

export function onRoundUpTransactionReceived(transaction: Payload<'card-round-up-transaction'>): void {
  const { settingsId } = transaction;
  useGetRoundUpsInvestment.invalidate(({ query }) => query.settingsId === settingsId);
  useGetRoundUpsTransactions.updateEntities(
    ({ query }) => query.settingsId === settingsId,
    (transactions) => void putById(transactions, transaction, 'first'),
  );
}

function onRoundUpsSettingsCreated({ pie, ...settings }: Payload<'card-round-up-settings-created'>): void {
  if (pie) PiesActions.setPie(pie);
  useGetRoundUpsSettings.updateData({}, (list) => void putById(list!, settings, 'last'));
}

function onRoundUpsSettingsUpdated({ id, pie, ...changes }: Payload<'card-round-up-settings-updated'>): void {
  if (pie) PiesActions.setPie(pie);
  const named = Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined));
  useGetRoundUpsSettings.updateData({}, (list) => {
    const settings = list!.find((candidate) => candidate.id === id);
    if (settings) Object.assign(settings, named);
  });
}

function onSpendingPotsTransferReceived(transfer: Payload<'spending-pots-transfer'>): void {
  let isNew = false;
  useGetSpendingPotsTransfers.updateEntities(
    ({ query: { currencyCode } }) => !currencyCode || currencyCode === transfer.currencyCode,
    (transfers) => void (isNew = putById(transfers, transfer, 'first') || isNew),
  );
  if (isNew) useGetSpendingPotsTransfersCurrencies.invalidate({});
  noteMovedMoney({ currencies: [transfer.currencyCode] });
}
