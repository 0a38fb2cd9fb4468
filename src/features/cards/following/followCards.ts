import { addWebSocketStatusListener, getWebSocketStatus } from '@/core/socket/connection';
import { useDeletePie } from '@/features/pies/pieEndpoints';
import { setAppleWalletActiveCards } from '@/platform/phoneWalletCards';
import { useGetCards } from '../cardsEndpoints';
import { cardsWsClient } from '../cardsWsClient';
import { noteDeliveredCards } from '../getIsWaitingForDelivery';
import { useGetRoundUpsSettings } from '../roundUpsEndpoints';
import { reactions } from './reactions';
import { onWebsocketStatusChanged } from './reconnect';

/** Called once, with the first log-in. `challenge` came before this was there. */
export function followCards(challenge?: unknown): void {
  cardsWsClient.subscribe('*', ({ event, payload }) => void (reactions[event] as (payload: unknown) => unknown)(payload));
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
  });

  const early = cardsWsClient.events.incoming['card-3ds-challenge-v3'].schema.safeParse(challenge);
  if (early.success && early.data) void reactions['card-3ds-challenge-v3'](early.data);
}
