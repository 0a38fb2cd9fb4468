import { type WebSocketStatus, getWebSocketLossAge } from '@/core/socket/connection';
import { repeatUntilDone } from '@/core/util/keepTrying';
import { ServerTime } from '@/core/util/serverTime';
import { createAccountStore } from '@/core/util/stores';
import { Time } from '@/core/util/time';
import { useGetAccountHasEverHadCard } from '@/features/wallets/hadCard';
import { refetchSpendingPotsTransfers, useGetSpendingPotsTransfersCurrencies } from '@/features/wallets/spendingPotsTransfers';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { useGetCardCreationLimits, useGetCardPinIsSet, useGetCards, useGetCardsLimits } from '../cardsEndpoints';
import { useGetCardsAllTransactions, useGetCardsCashbackTerms, useGetCardsUpdatedTransactions } from '../cardTransactionsEndpoints';
import { useGetRoundUpsCreatedTransactions, useGetRoundUpsSettings, useGetRoundUpsTransactions } from '../roundUpsEndpoints';
import { onCardTransactionReceived, onRoundUpTransactionReceived } from './reactions';

/** An event may have been on its way when the connection broke. */
const MARGIN = 30 * Time.SECOND;

type Outage = { since: number };
/** What happened since then is missing, until all of it has come. */
const useOutageStore = createAccountStore<{ outage?: Outage }>(() => ({}));

export async function onWebsocketStatusChanged(status: WebSocketStatus, previous: WebSocketStatus): Promise<void> {
  if (!getCustomerIsLoggedIn()) return;
  const { outage } = useOutageStore.getState();
  if (previous === 'connected') {
    const lostAt = ServerTime.now() - getWebSocketLossAge()();
    useOutageStore.setState({ outage: { since: Math.min(outage?.since ?? Infinity, lostAt - MARGIN) } });
    return;
  }
  if (status !== 'connected' || !outage) return;
  cardsHandleReconnected();
  roundUpsHandleReconnected();
  const since = new Date(outage.since).toISOString();
  // Lost again meanwhile: the next time begins where this one did.
  const isMissing = () => useOutageStore.getState().outage === outage;
  const catchUp = async () => {
    if (!isMissing()) return true;
    const outcomes = await Promise.all([transactionsHandleReconnected(since), roundUpsTransactionsHandleReconnected(since)]);
    if (!outcomes.every(Boolean)) return false;
    if (isMissing()) useOutageStore.setState({ outage: undefined });
    return true;
  };
  // No list that is kept would ask for it.
  if (!(await catchUp())) void repeatUntilDone(catchUp);
}

const all = () => true;

function cardsHandleReconnected(): void {
  useGetCards.invalidate({});
  useGetCardCreationLimits.invalidate({});
  useGetCardPinIsSet.invalidate(all);
  useGetCardsLimits.invalidate({});
  useGetCardsCashbackTerms.invalidate({});
  // No list of what has changed names a payment that is gone.
  useGetCardsAllTransactions.readAgain();
  if (!useGetAccountHasEverHadCard.getData({})) useGetAccountHasEverHadCard.invalidate({});
}

/** It would only come again. */
const isRefusal = ({ statusCode }: { statusCode: number | null }): boolean => statusCode !== null && statusCode < 500;

/** Whatever list is on display. Tells whether nothing is missing any more. */
async function transactionsHandleReconnected(updatedSince: string): Promise<boolean> {
  if (useGetAccountHasEverHadCard.getData({}) === false) return true;
  const result = await useGetCardsUpdatedTransactions.execute({ query: { updatedSince } });
  if (result.ok) result.data.forEach(onCardTransactionReceived);
  return result.ok || isRefusal(result.error);
}

function roundUpsHandleReconnected(): void {
  useGetRoundUpsSettings.invalidate({});
  useGetSpendingPotsTransfersCurrencies.invalidate({});
  refetchSpendingPotsTransfers();
}

async function roundUpsTransactionsHandleReconnected(createdSince: string): Promise<boolean> {
  for (const { id: settingsId } of useGetRoundUpsSettings.getData({}) ?? []) {
    if (!useGetRoundUpsTransactions.getEntities({ query: { settingsId } })) break;
    const result = await useGetRoundUpsCreatedTransactions.execute({ query: { settingsId, createdSince } });
    if (!result.ok) return isRefusal(result.error);
    // Each comes first.
    result.data.toSorted((one, other) => one.id - other.id).forEach(onRoundUpTransactionReceived);
  }
  return true;
}
