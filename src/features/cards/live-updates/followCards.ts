import { addWebSocketStatusListener, getWebSocketStatus } from '@/core/socket/connection';
import { ServerTime } from '@/core/util/serverTime';
import { callAt } from '@/core/util/timers';
import { useDeletePie } from '@/features/pies/pieEndpoints';
import { setAppleWalletActiveCards } from '@/platform/phoneWalletCards';
import { getAccountTradingType, getAccountType } from '@/store/customer/customer';
import { useGetCards, useGetCardsLimits } from '../cardsEndpoints';
import { cardsWsClient } from '../cardsWsClient';
import { noteCardsThatPaid, noteDeliveredCards } from '../new-card/getIsWaitingForDelivery';
import { useGetRoundUpsSettings } from '../roundUpsEndpoints';
import { reactions } from './reactions';
import { onWebsocketStatusChanged } from './reconnect';
import { getStaleAfterTime } from './staleAfterTime';

/** A payment that waits asks its customer, whichever account they look at. */
const isAboutPayer = (event: string): boolean => event.startsWith('card-3ds-');

/** The connection is the customer's: in their other accounts, what it tells of cards, pots and pies would pass for that account's. */
const hasCards = (): boolean => getAccountType() === 'LIVE' && getAccountTradingType() === 'EQUITY';

/** Called once, with the first log-in. `challenge` came before this was there. */
export function followCards(challenge?: unknown): void {
  cardsWsClient.subscribe('*', ({ event, payload }) => {
    if (isAboutPayer(event) || hasCards()) void (reactions[event] as (payload: unknown) => unknown)(payload);
  });
  let status = getWebSocketStatus();
  addWebSocketStatusListener((next) => {
    const previous = status;
    status = next;
    if (next !== previous) void onWebsocketStatusChanged(next, previous);
  });
  // Change may have gone into it.
  useDeletePie.onDidExecute(() => useGetRoundUpsSettings.invalidate({}));

  useGetCards.onDataUpdated((cards) => {
    setAppleWalletActiveCards((cards ?? []).filter(({ status }) => status === 'ACTIVE'));
    noteDeliveredCards(cards ?? []);
    void noteCardsThatPaid(cards ?? []);
  });

  let stopWaiting = () => {};
  useGetCardsLimits.onDataUpdated((answer) => {
    stopWaiting();
    const now = ServerTime.now();
    const lasting = getStaleAfterTime(
      answer?.limits.map(({ resetTime }) => resetTime),
      now,
    );
    if (lasting !== 'never') stopWaiting = callAt(now + lasting, () => useGetCardsLimits.invalidate({}));
  });

  const early = cardsWsClient.events.incoming['card-3ds-challenge-v3'].schema.safeParse(challenge);
  if (early.success && early.data) void reactions['card-3ds-challenge-v3'](early.data);
}
